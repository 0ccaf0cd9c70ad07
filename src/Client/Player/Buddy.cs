namespace Kazro.Client.Players;

/// <summary>A playable unit of a player: one or more characters, and what the player has made of them.</summary>
public class Buddy : IDisposable
{
    /// <summary>Kind of level bonuses that ask for cores.</summary>
    const int CoreGain = 3;

    readonly GameData_Buddy _data;
    int _exp;
    /// <summary>The server has told of it: from then on a change is one, also from no experience at all.</summary>
    bool _isKnown;

    public Buddy(GameData_Buddy data, Player? owner)
    {
        _data = data;
        OwnerPlayer = owner;
        EquipWear = new EquipWear(this);
        Talent = new Talent(this);
        if (owner is not null) Avatar = new ModelAvatar(this);

        CharacterTag tag = CharacterTag.Zero.Add(TagEnum.Player);
        if (owner?.IsMaster() == true) tag.Add(TagEnum.Master);
        CharacterManager manager = Singleton<CharacterManager>.Get();
        Characters = [.. data.character.Select(id => manager.CreateCharacter(id, this, tag)).OfType<Character>()];
        BindChar = Characters.FirstOrDefault();
    }

    public int ID => _data.ID;
    public int Awaken { get; private set; } = 1;
    public int Level => GLMisc.GetBuddyLevel(ID, _exp);
    /// <summary>The skin; none without an owner.</summary>
    public ModelAvatar? Avatar { get; private set; }
    /// <summary>The selected character, which is shown and fights.</summary>
    public Character? BindChar { get; private set; }
    public Character[] Characters { get; private set; }
    public Character[] UnlockedChars { get; private set; } = [];
    public Player? OwnerPlayer { get; }
    public EquipWear EquipWear { get; }
    public Talent Talent { get; }
    /// <summary>Lent by a level.</summary>
    public bool IsVirtual { get; set; }

    /// <summary>Total experience, as far as the awakening stage lets it grow.</summary>
    public int Exp
    {
        get => _exp;
        set
        {
            int before = _exp, levelBefore = Level;
            _exp = Math.Min(value, GLMisc.GetBuddyLevelExp(ID, GLMisc.GetBuddyMaxLevel(this, Awaken)));
            if (_exp == before || !_isKnown) return;  // what the server tells first is no change
            Signals.Find<Signal_Buddy__ExpChange>()?.Invoke(ID, _exp);
            int level = Level;
            if (level <= levelBefore) return;
            Signals.Find<Signal_Buddy__LevelChange>()?.Invoke(ID, levelBefore, level);
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
            if (GLMisc.InCity()) CompositeValueNotify.UpdateValue();
        }
    }

    /// <summary>What equipment and talents give, as a new set.</summary>
    public CharacterAttribute Attributes
    {
        get
        {
            var sum = new CharacterAttribute();
            AddAttributes(sum);
            return sum;
        }
    }

    /// <summary>The same, added into a set.</summary>
    public void AddAttributes(CharacterAttribute sum)
    {
        EquipWear.AddAttributes(sum);
        Talent.AddAttribute(sum);
    }

    public void Refresh(ProtoData_buddyInfo protoData)
    {
        Awaken = protoData.awaken;  // first: it limits the experience
        Exp = protoData.exp;
        _isKnown = true;
        var unlocked = new List<Character>();
        foreach (ProtoData_buddyInfoCharData charData in protoData.character_list ?? [])
        {
            if (GetCharacterByID(charData.characterid) is not { } character) continue;
            character.SetCharacterData(charData);
            unlocked.Add(character);
        }
        UnlockedChars = [.. unlocked];
        EquipWear.Refresh(protoData);
        BindChar = GetCharacterByID(protoData.sel_characterid);
        SetAvatar(protoData.skin_id);
    }

    public Character? GetCharacterByID(int id) => Array.Find(Characters, character => character.Data?.ID == id);

    public void SetAvatar(int id) => Avatar?.SetAvatarID(id);

    public void UpdateAwakenLevel(int awakenLevel) => Awaken = awakenLevel;

    /// <summary>What awakening and talents change about a skill.</summary>
    public SkillAttribute GetSkillAttribute(int in_skillId)
    {
        var sum = new SkillAttribute();
        if (GLMisc.GetAwakenData(ID, Awaken) is { } stage) sum.Refresh(in_skillId, stage);
        return sum.Sum(Talent.GetSkillAttribute(in_skillId));
    }

    public void ProtoParse_talent(ProtoData_TalentGetList[]? in_talentList)
    {
        foreach (ProtoData_TalentGetList talents in in_talentList ?? [])
            if (talents.buddy_id == ID) Talent.RefreshData(talents.talent_data);
    }

    /// <summary>What the level gives to those who wear certain cores now.</summary>
    public CharacterAttribute GetBonusAttribute(int levelID)
    {
        var sum = new CharacterAttribute();
        int attackCore = GLMisc.GetItem(OwnerPlayer, EquipWear.CoreAttack)?.cItemId ?? 0;
        int lifeCore = GLMisc.GetItem(OwnerPlayer, EquipWear.CoreLife)?.cItemId ?? 0;
        if (attackCore == 0 && lifeCore == 0) return sum;
        foreach (CSV_DungeonGain gain in GLMisc.GetNowTimeGainsOfLevel(levelID) ?? [])
        {
            if (gain.strikeType != CoreGain || gain.strikeId.StartsWith('|')) continue;
            foreach (string core in gain.strikeId.Split('|'))
                if (int.TryParse(core, out int id) && id != 0 && (id == attackCore || id == lifeCore)) AddGain(gain);
        }
        return sum;

        void AddGain(CSV_DungeonGain gain)
        {
            foreach (string pair in gain.attrIncrease.Split('|'))
                if (pair.Split(' ') is [var key, var value] && int.TryParse(key, out int slot)
                    && int.TryParse(value, out int number) && slot is >= 0 and < (int)CharacterAttribKey.Max)
                {
                    sum.Set((CharacterAttribKey)slot, sum.Get((CharacterAttribKey)slot) + number);
                }
        }
    }

    public void Dispose()
    {
        foreach (Character character in Characters)
        {
            if (!character.IsAlive()) continue;
            Misc.SetLayer(character.Object, Layers.Character0);  // its model goes back to a pool: not on a preview's layer
            character.Term();
        }
        Characters = [];
        UnlockedChars = [];
        BindChar = null;
        Avatar = null;
    }
}
