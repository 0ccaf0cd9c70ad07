namespace Kazro.Client.Players;

/// <summary>A playable unit of a player: one or more characters, and what the player has made of them.</summary>
public class Buddy : IDisposable
{
    public Buddy(GameData_Buddy data, Player? owner)
    {
        ID = data.ID;
        OwnerPlayer = owner;
        EquipWear = new EquipWear(this);
        Talent = new Talent(this);
    }

    public int ID { get; }
    public int Awaken { get; private set; } = 1;
    /// <summary>Total experience.</summary>
    public int Exp { get; set; }
    public int Level => 1;
    /// <summary>The skin; none without an owner.</summary>
    public ModelAvatar? Avatar { get; }
    /// <summary>The selected character, which is shown and fights.</summary>
    public Character? BindChar { get; }
    public Character[] Characters { get; } = [];
    public Character[] UnlockedChars { get; } = [];
    public Player? OwnerPlayer { get; }
    public EquipWear EquipWear { get; }
    public Talent Talent { get; }
    /// <summary>Lent by a level.</summary>
    public bool IsVirtual { get; set; }
    /// <summary>What equipment and talents give.</summary>
    public CharacterAttribute Attributes => new();

    public void Refresh(ProtoData_buddyInfo protoData) { }
    public Character? GetCharacterByID(int id) => null;
    public void SetAvatar(int id) { }
    public void UpdateAwakenLevel(int awakenLevel) => Awaken = awakenLevel;
    public SkillAttribute GetSkillAttribute(int in_skillId) => new();
    public void ProtoParse_talent(ProtoData_TalentGetList[]? in_talentList) { }
    /// <summary>What the level gives to those who wear certain cores now.</summary>
    public CharacterAttribute GetBonusAttribute(int levelID) => new();
    public void Dispose() { }
}
