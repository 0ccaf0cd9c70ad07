namespace Kazro.Client.Combat;

/// <summary>One step of a skill.</summary>
public sealed class SkillAction(GameData_SkillAction data, Skill owner)
{
    public GameData_SkillAction Data => data;
    public Skill Owner => owner;

    /// <summary>What it causes by chance: the row of the skill's level, or else the first.</summary>
    public GameData_SkillAux? AuxData
    {
        get
        {
            DataHub tables = Singleton<DataHub>.Get();
            return tables.GetData<GameData_SkillAux>(data.auxID + owner.RawLevel)
                ?? tables.GetData<GameData_SkillAux>(data.auxID);
        }
    }

    /// <summary>The skill begins with it: only this step costs points and starts the cool-down.</summary>
    public bool Entry => owner.EntryAction == this;
    /// <summary>That of its skill.</summary>
    public SkillType Type => (SkillType)(owner.Data?.type ?? 0);
}
