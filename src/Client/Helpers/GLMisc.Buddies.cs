namespace Kazro.Client.Helpers;

// Levels of buddies, and buddies made for an occasion.
public static partial class GLMisc
{
    /// <summary>The level that a total experience gives.</summary>
    public static int GetBuddyLevel(int in_buddyId, int in_expTotal)
    {
        List<GameData_BuddyExp> rows = ExpOf(in_buddyId);
        for (int i = rows.Count - 1; i >= 0; i--)
            if (rows[i].exp <= in_expTotal) return i + 1;
        return 1;
    }

    /// <summary>The total experience that a level takes; 1 for a buddy without rows.</summary>
    public static int GetBuddyLevelExp(int in_buddyId, int in_level)
    {
        List<GameData_BuddyExp> rows = ExpOf(in_buddyId);
        return rows.Count == 0 ? 1 : rows[Math.Clamp(in_level, 1, rows.Count) - 1].exp;
    }

    /// <summary>The highest level that an awakening stage allows.</summary>
    public static int GetBuddyMaxLevel(Buddy? in_buddy, int in_awake)
    {
        int level = 1;
        foreach (GameData_BuddyExp row in in_buddy is null ? [] : ExpOf(in_buddy.ID))
        {
            if (row.awakenLevel > in_awake) break;
            level = row.level;
        }
        return level;
    }

    /// <summary>The shards that a buddy is made of.</summary>
    public static GameData_ItemEffect? GetItemEffectDataCanComposeBuddy(int in_buddyId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ItemEffect> effects);
        foreach (GameData_ItemEffect effect in effects)
            if (effect.type == ComposeBuddy && ToInt(effect.ext1) == in_buddyId) return effect;
        return null;
    }

    /// <summary>The buddy that shards make, and how many it takes; -1 -1 for other items.</summary>
    public static VecInt2 GetBuddyIdCanBeComposedByItemEffect(GameData_Item in_itemDara) =>
        in_itemDara.itemType == (int)EnumItemType.ShardBuddy && Singleton<DataHub>.Get().GetData<GameData_ItemEffect>(in_itemDara.ID) is { type: ComposeBuddy } effect
            ? new VecInt2(ToInt(effect.ext1), effect.value) : VecInt2.minusOne;

    /// <summary>Another player's buddy, made of what the server tells.</summary>
    public static Buddy? GetBuddyData(ProtoData_buddyInfo? buddyInfo, Player? player)
    {
        if (buddyInfo?.character_list is not { Length: > 0 } || Singleton<DataHub>.Get().GetData<GameData_Buddy>(buddyInfo.buddyid) is not { } row) return null;
        var buddy = new Buddy(row, player);
        buddy.Refresh(buddyInfo);
        return buddy;
    }

    /// <summary>A buddy that a level lends, as the tables have it. Who asks for it disposes it.</summary>
    public static Buddy? GetVirtualBuddyByBuddyID(int in_buddyId)
    {
        DataHub hub = Singleton<DataHub>.Get();
        if (hub.GetData<GameData_Buddy>(in_buddyId) is not { } row || hub.GetData<GameData_Character>(row.character[0]) is not { } character) return null;
        hub.GetDataList(out List<GameData_ModelAvatar> skins);
        var buddy = new Buddy(row, null) { IsVirtual = true };
        buddy.Refresh(new ProtoData_buddyInfo
        {
            buddyid = in_buddyId,
            sel_characterid = character.ID,
            character_list =
            [
                new ProtoData_buddyInfoCharData
                {
                    characterid = character.ID,
                    sel_skill = [.. character.skills],
                    skill = Array.ConvertAll(character.skills, skill => new ProtoData_buddyInfoCharSkillData { id = skill, s = 1 }),
                    skin_id = DefaultSkin(1, skin => skin.charId, character.ID),
                },
            ],
            skin_id = DefaultSkin(0, skin => skin.buddyId, in_buddyId),
        });
        return buddy;

        int DefaultSkin(int type, Func<GameData_ModelAvatar, string> wearers, int wearer) =>
            skins.Find(skin => skin.type == type && skin.defaultModel == 1 && ParseIntFromStr(wearers(skin), '|').Contains(wearer))?.ID ?? 0;
    }

    /// <summary>The team that a rank exam prescribes, also found at place 0 of the player's teams.</summary>
    public static Team? GetTeamByClearanceData(GameData_ClearanceChallenge data)
    {
        PlayerManager players = Singleton<PlayerManager>.Get();
        var buddies = new List<Buddy>();
        foreach (string text in data.buddyId)
        {
            string[] choice = text.Split('|');
            if (GetVirtualBuddyByBuddyID(ToInt(choice.Length > 1 && !players.IsMasterMale() ? choice[1] : choice[0])) is { } buddy) buddies.Add(buddy);
        }
        if (buddies.Count == 0) return null;
        var team = new Team();
        team.Init(0, buddies[0].ID, "", [.. buddies], null);
        players.Master.TeamSubSystem.SetTeamPool(team);
        return team;
    }

    /// <summary>The effect of items that a buddy can be made of.</summary>
    const int ComposeBuddy = 4;

    static List<GameData_BuddyExp> ExpOf(int buddyId) => _dictBuddyExp.TryGetValue(buddyId, out List<GameData_BuddyExp>? rows) ? rows : [];

    /// <summary>Shows the effects of an awakening on a model: "place:effect;place:effect", a place without an effect is cleared.</summary>
    public static void RefreshModelEffectByAwaken(CommonModel? cm, GameData_BuddyAwaken? data)
    {
        if (cm == null || data is null) return;
        foreach (string entry in data.effectName.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = entry.Split(':');
            cm!.ClearEffectsOnBindPoint(parts[0]);
            if (parts.Length > 1 && parts[1].Length > 0 && cm[parts[0]] is { } place && place.Object.Name == parts[0]) cm.PlayEffect(parts[1], place, false, -1);
        }
    }
}
