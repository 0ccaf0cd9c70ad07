namespace Kazro.Client.Ui;

/// <summary>The goals of the first week.</summary>
public class UI_TaskEveryDay_page7Day : Component
{
    /// <summary>Rows of a task type by ascending value.</summary>
    public static List<GameData_TaskType> GetTaskTypeOfType(int in_taskType)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_TaskType> rows);
        return [.. rows.Where(row => row.taskType == in_taskType).OrderBy(row => row.value)];
    }
}
