namespace Kazro.Client.Progress;

public enum EnumTaleStatus { None, Processing, Completed }

public enum EnumTaleType { Type1 = 1, Type2, Type3, Type4, Type5, END }

/// <summary>The side stories. How far they are is told by the player's task steps alone.</summary>
public sealed class TaleManager : IDisposable
{
    /// <summary>Pictures of the five types in the tale atlas.</summary>
    public const string NAME_TYPE_ICON_1 = "故事1", NAME_TYPE_ICON_2 = "故事2", NAME_TYPE_ICON_3 = "故事3", NAME_TYPE_ICON_4 = "故事4",
        NAME_TYPE_ICON_5 = "故事5";

    readonly Dictionary<int, List<GameData_TaleStory>> _taleDict = [];

    static List<GameData_TaleStory> Rows
    {
        get
        {
            Singleton<DataHub>.Get().GetDataList(out List<GameData_TaleStory> rows);
            return rows;
        }
    }

    /// <summary>One row of each type, in the order of types.</summary>
    public List<GameData_TaleStory> GetTypeList()
    {
        List<GameData_TaleStory> types = [];
        foreach (GameData_TaleStory row in Rows)
            if (row.type == types.Count + 1) types.Add(row);
        return types;
    }

    /// <summary>The first row of each tale of a type.</summary>
    public List<GameData_TaleStory> GetTaleListByType(EnumTaleType in_type) =>
        [.. Rows.Where(row => row.type == (int)in_type).DistinctBy(static row => row.taleID)];

    /// <summary>One row of each city that has a name.</summary>
    public List<GameData_TaleStory> GetCityList()
    {
        List<GameData_TaleStory> cities = [];
        foreach (OrderedDictionary<int, List<GameData_TaleStory>> tales in GLMisc.DictTaleStory.Values)
            if (tales.Values.SelectMany(static steps => steps)
                .FirstOrDefault(static row => row.cityId != 0 && row.cityName.Length > 0) is { } city)
            {
                cities.Add(city);
            }
        return cities;
    }

    public List<GameData_TaleStory> GetCityTypeTaleList(int in_cityId, EnumTaleType in_type) =>
        GLMisc.DictTaleStory.TryGetValue(in_cityId, out OrderedDictionary<int, List<GameData_TaleStory>>? tales)
            ? [.. tales.Values.Select(static steps => steps[0]).Where(first => first.type == (int)in_type)] : [];

    public GameData_TaleStory? GetTaleDataOfStepID(int in_stepId) => Rows.Find(row => row.stepID == in_stepId);

    /// <summary>The rows of a tale in order: a shared list, not to be changed.</summary>
    public List<GameData_TaleStory> GetTaleSteps(int in_taleId)
    {
        if (_taleDict.TryGetValue(in_taleId, out List<GameData_TaleStory>? known)) return known;
        foreach (OrderedDictionary<int, List<GameData_TaleStory>> tales in GLMisc.DictTaleStory.Values)
            if (tales.TryGetValue(in_taleId, out List<GameData_TaleStory>? steps)) return _taleDict[in_taleId] = steps;
        return [];
    }

    /// <param name="in_considerAsCompleteStepId">A step that counts as done already, -1 for none.</param>
    public EnumTaleStatus GetTaleStatus(int in_taleId, int in_considerAsCompleteStepId)
    {
        bool all = true, any = false;
        foreach (GameData_TaleStory row in GetTaleSteps(in_taleId))
        {
            EnumTaskStepStatus status = row.stepID == in_considerAsCompleteStepId
                ? EnumTaskStepStatus.Completed
                : StatusOf(row.stepID);
            if (status == EnumTaskStepStatus.Processing) return EnumTaleStatus.Processing;
            all &= status == EnumTaskStepStatus.Completed;
            any |= status == EnumTaskStepStatus.Completed;
        }
        return all ? EnumTaleStatus.Completed : any ? EnumTaleStatus.Processing : EnumTaleStatus.None;
    }

    internal static EnumTaskStepStatus StatusOf(int stepId) =>
        (EnumTaskStepStatus)Singleton<TaskManager>.Get().GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(stepId));

    public void GetTotalStatus(out int ot_all, out int ot_complete)
    {
        int[] tales = [.. Rows.Select(static row => row.taleID).Distinct()];
        ot_all = tales.Length;
        ot_complete = tales.Count(tale => GetTaleStatus(tale, -1) == EnumTaleStatus.Completed);
    }

    public void GetCityTypeStatus(EnumTaleType in_type, out int ot_all, out int ot_complete,
        out int ot_processing, out int ot_lock)
    {
        List<EnumTaleStatus> tales = GetTaleListByType(in_type).ConvertAll(tale => GetTaleStatus(tale.taleID, -1));
        ot_all = tales.Count;
        ot_complete = tales.Count(static status => status == EnumTaleStatus.Completed);
        ot_processing = tales.Count(static status => status == EnumTaleStatus.Processing);
        ot_lock = tales.Count(static status => status == EnumTaleStatus.None);
    }

    public bool IsRewardReceived(int in_taleId) =>
        GetTaleSteps(in_taleId) is [.., var last] && StatusOf(last.stepID) == EnumTaskStepStatus.Completed
            && StatusOf(last.rewardStepId) == EnumTaskStepStatus.Completed;

    public bool IsTaleCompleteWhileTaleStepComplete(int in_stepId) =>
        GetTaleDataOfStepID(in_stepId) is { } row && GetTaleStatus(row.taleID, in_stepId) == EnumTaleStatus.Completed;

    public void Dispose() { }
}
