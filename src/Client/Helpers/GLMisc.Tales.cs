namespace Kazro.Client.Helpers;

// The rows of the side stories, by city and tale.
public static partial class GLMisc
{
    /// <summary>City to tale to its rows by ascending id; cities and tales as they first come in the table.</summary>
    public static OrderedDictionary<int, OrderedDictionary<int, List<GameData_TaleStory>>> DictTaleStory { get; } = [];

    static void IndexTales()
    {
        DictTaleStory.Clear();
        Singleton<DataHub>.Get().GetDataList(out List<GameData_TaleStory> rows);
        foreach (IGrouping<int, GameData_TaleStory> tale in rows.GroupBy(static row => row.taleID).ToArray())
        {
            // Only one row of a tale need say where it is told.
            int city = tale.FirstOrDefault(static row => row.cityId > 0)?.cityId ?? 0;
            string name = tale.FirstOrDefault(static row => row.cityName.Length > 0)?.cityName ?? "";
            foreach (GameData_TaleStory row in tale)
            {
                if (row.cityId == 0) row.cityId = city;
                if (row.cityName.Length == 0) row.cityName = name;
            }
        }
        foreach (GameData_TaleStory row in rows)
        {
            if (!DictTaleStory.TryGetValue(row.cityId, out OrderedDictionary<int, List<GameData_TaleStory>>? tales))
                DictTaleStory.Add(row.cityId, tales = []);
            if (!tales.TryGetValue(row.taleID, out List<GameData_TaleStory>? steps)) tales.Add(row.taleID, steps = []);
            int after = steps.FindIndex(step => step.ID > row.ID);
            steps.Insert(after < 0 ? steps.Count : after, row);
        }
    }
}
