namespace Kazro.Client.Ui;

/// <summary>The result of a rank exam.</summary>
public class UI_ClearanceLevelResult : Component
{
    /// <summary>Whether a value passes the exam.</summary>
    public static bool IsCompleteLocalJudge(int in_value, int in_goal, EnumClearanceChallengeType in_ccType)
    {
        string op = OperatorOf(in_ccType);
        return op.Contains(in_value == in_goal ? '=' : in_value < in_goal ? '<' : '>');
    }

    static string OperatorOf(EnumClearanceChallengeType type)
    {
        if (type is EnumClearanceChallengeType.BreakArmor or EnumClearanceChallengeType.UseQTE) return ">=";
        int starType = ClearanceSystem.TypeConvert((int)type, true);
        Singleton<DataHub>.Get().GetDataList(out List<GameData_LevelStar> stars);
        return stars.Find(star => star.type == starType)?.op ?? "";
    }
}
