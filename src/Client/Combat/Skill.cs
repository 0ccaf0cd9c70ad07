namespace Kazro.Client.Combat;

/// <summary>A skill of a character, with the level that the player has given it.</summary>
public sealed class Skill(GameData_Skill data)
{
    public GameData_Skill? Data { get; } = data;
    public int RawLevel { get; private set; }
    public bool Unlock { get; private set; } = data.unlock != 0;

    public void Refresh(ProtoData_buddyInfoCharSkillData protoData)
    {
        RawLevel = protoData.lvl;
        Unlock = protoData.s != 0;
    }

    /// <summary>Raises the level; never lowers it.</summary>
    public void SetRawLevel(int newLevel) => RawLevel = Math.Max(RawLevel, newLevel);
}
