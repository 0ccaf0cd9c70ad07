namespace Kazro.Client.Ui;

/// <summary>
/// The ladder of ranks: a line for each group of those whose names begin alike. Only the player's has its colours.
/// </summary>
public sealed class UI_ClearanceLevelTip : UIBase
{
    public Label uiLabel_levelName, uiLabel_levelDesc;
    public Label[] uiArrLabel_level = [], uiArrLabel_name = [];

    public void CB_clickBg() => closeMe();

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        if (RankLooks.Row(RankLooks.Rank.Level) is not { } own) return;
        uiLabel_levelName.Text = own.name;
        uiLabel_levelDesc.Text = own.desc.Split('|') is [_, var about] ? about : "";
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceLevel> rows);
        var groups = rows.Where(static row => row.ID > 0).OrderBy(static row => row.ID)
            .GroupBy(static row => row.name.FirstOrDefault());
        foreach (var (group, level, name) in groups.Zip(uiArrLabel_level, uiArrLabel_name))
        {
            bool isOwn = group.Contains(own);
            string[] parts = (isOwn ? own : group.First()).desc.Split('|');
            string words = parts.ElementAtOrDefault(1) ?? "";
            level.Text = Grey(isOwn ? parts[0] : GLMisc.StripOutColorString(parts[0]));
            name.Text = isOwn ? words : Grey(words);
        }

        static string Grey(string text) => $"[8A8A8A]{text}[-]";
    }
}
