namespace Kazro.Client.Helpers;

// The player's buddies, their levels, and buddies made for an occasion.
public static partial class GLMisc
{
    /// <summary>The effect of items that a buddy can be made of.</summary>
    const int ComposeBuddy = 4;

    /// <summary>The signed-in player's buddy of that id.</summary>
    public static Buddy? GetBuddy(int in_buddyId) => Singleton<PlayerManager>.Get().Master.BuddySubSystem.GetBuddy(in_buddyId);
    public static Buddy? GetBuddyOfMine(int in_buddyId) => GetBuddy(in_buddyId);
    public static int GetMyBuddyLevel(int in_buddyId) => GetBuddy(in_buddyId)?.Level ?? 0;

    /// <summary>All characters that the signed-in player's buddies can be.</summary>
    public static List<int> GetCharactersId() =>
        [.. (Singleton<PlayerManager>.Get().Master.BuddySubSystem.Collection ?? []).SelectMany(buddy => buddy.Characters)
            .Select(character => character.Data?.ID ?? 0).Where(id => id != 0)];

    public static GameData_Buddy? GetBuddyDataOfCharacterId(int in_charId) =>
        in_charId < 1 ? null : Rows<GameData_Buddy>().Find(row => row.character.Contains(in_charId));

    public static GameData_CharacterLevel? GetCharacterLevelData(int in_charId, int in_lv) =>
        _dictCharLvCsv.GetValueOrDefault((in_charId, in_lv));

    /// <summary>The level that a total experience gives.</summary>
    public static int GetBuddyLevel(int in_buddyId, int in_expTotal)
    {
        List<GameData_BuddyExp> rows = _dictBuddyExp.Of(in_buddyId) ?? [];
        for (int i = rows.Count - 1; i >= 0; i--)
            if (rows[i].exp <= in_expTotal) return i + 1;
        return 1;
    }

    /// <summary>The total experience that a level takes; 1 for a buddy without rows.</summary>
    public static int GetBuddyLevelExp(int in_buddyId, int in_level) =>
        _dictBuddyExp.Of(in_buddyId) is { } rows ? rows[Math.Clamp(in_level, 1, rows.Count) - 1].exp : 1;

    /// <summary>The total experience that the last level takes.</summary>
    public static int GetBuddyAllExp(int in_buddyId) => _dictBuddyExp.Of(in_buddyId)?.Max(row => row.exp) ?? 0;

    /// <summary>The highest level that an awakening stage allows.</summary>
    public static int GetBuddyMaxLevel(Buddy? in_buddy, int in_awake)
    {
        int level = 1;
        foreach (GameData_BuddyExp row in _dictBuddyExp.Of(in_buddy?.ID ?? 0) ?? [])
        {
            if (row.awakenLevel > in_awake) break;
            level = row.level;
        }
        return level;
    }

    /// <summary>The shards that a buddy is made of.</summary>
    public static GameData_ItemEffect? GetItemEffectDataCanComposeBuddy(int in_buddyId) =>
        Rows<GameData_ItemEffect>().Find(effect => effect.type == ComposeBuddy && ToInt(effect.ext1) == in_buddyId);

    /// <summary>The buddy that shards make, and how many it takes; -1 -1 for other items.</summary>
    public static VecInt2 GetBuddyIdCanBeComposedByItemEffect(GameData_Item in_itemDara) =>
        in_itemDara.itemType == (int)EnumItemType.ShardBuddy
            && Row<GameData_ItemEffect>(in_itemDara.ID) is { type: ComposeBuddy } effect
            ? new VecInt2(ToInt(effect.ext1), effect.value)
            : VecInt2.minusOne;

    /// <summary>Another player's buddy, made of what the server tells.</summary>
    public static Buddy? GetBuddyData(ProtoData_buddyInfo? buddyInfo, Player? player)
    {
        if (buddyInfo?.character_list is not { Length: > 0 } || Row<GameData_Buddy>(buddyInfo.buddyid) is not { } row)
            return null;
        var buddy = new Buddy(row, player);
        buddy.Refresh(buddyInfo);
        return buddy;
    }

    /// <summary>A buddy that a level lends, as the tables have it. Who asks for it disposes it.</summary>
    public static Buddy? GetVirtualBuddyByBuddyID(int in_buddyId)
    {
        if (Row<GameData_Buddy>(in_buddyId) is not { } row || Row<GameData_Character>(row.character[0]) is not { } character)
            return null;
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
                    skill = Array.ConvertAll(character.skills,
                        skill => new ProtoData_buddyInfoCharSkillData { id = skill, s = 1 }),
                    skin_id = FirstDefault(_dictLiAvatars.Of(character.ID)),
                },
            ],
            skin_id = FirstDefault(_dictBiaoAvatars.Of(in_buddyId)),
        });
        return buddy;

        static int FirstDefault(List<GameData_ModelAvatar>? skins) => skins?.Find(skin => skin.defaultModel == 1)?.ID ?? 0;
    }

    /// <summary>The team that a rank exam prescribes, also found at place 0 of the player's teams.</summary>
    public static Team? GetTeamByClearanceData(GameData_ClearanceChallenge data)
    {
        PlayerManager players = Singleton<PlayerManager>.Get();
        var buddies = new List<Buddy>();
        foreach (string text in data.buddyId)
        {
            string[] choice = text.Split('|');
            if (GetVirtualBuddyByBuddyID(ToInt(choice.Length > 1 && !players.IsMasterMale()
                ? choice[1]
                : choice[0])) is { } buddy)
            {
                buddies.Add(buddy);
            }
        }
        if (buddies.Count == 0) return null;
        var team = new Team();
        team.Init(0, buddies[0].ID, "", [.. buddies], null);
        players.Master.TeamSubSystem.SetTeamPool(team);
        return team;
    }

    /// <summary>
    /// The three seats of another player's current team, none where nobody sits; an empty array when he has told no team.
    /// </summary>
    public static Buddy?[] GetSomeoneCurrentTeam(ProtoData_TeamList? teamList, ProtoData_buddyInfo[]? buddyList, Player? player)
    {
        if (teamList?.list is not { } teams || buddyList is not { Length: > 0 } || teamList.curTeamId < 0
            || teamList.curTeamId >= teams.Length)
        {
            return [];
        }
        int[] seats = teams[teamList.curTeamId].arr ?? [];
        return [.. Enumerable.Range(0, Team.Seats)
            .Select(seat => seat < seats.Length
                ? GetBuddyData(buddyList.LastOrDefault(info => info.buddyid == seats[seat]), player)
                : null)];
    }
}
