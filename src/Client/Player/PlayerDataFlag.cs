namespace Kazro.Client.Players;

/// <summary>Kinds of a player's data, as bits of a request.</summary>
public static class PlayerDataFlag
{
    public const int BaseData = 1 << EnumRequestFlag.BaseData;
    public const int Buddy = 1 << EnumRequestFlag.Buddy;
    public const int Team = 1 << EnumRequestFlag.Team;
    public const int Talent = 1 << EnumRequestFlag.Talent;
    public const int BaseDataExt = 1 << EnumRequestFlag.BaseDataExt;
    public const int CompositeValue = 1 << EnumRequestFlag.CompositeValue;
    public const int EquipItem = 1 << EnumRequestFlag.EquipItem;

    /// <summary>Bit numbers of the kinds.</summary>
    public static class EnumRequestFlag
    {
        public const int BaseData = 0, Buddy = 1, Team = 3, Talent = 4, BaseDataExt = 7,
            CompositeValue = 8, EquipItem = 9, END = 10;
    }
}
