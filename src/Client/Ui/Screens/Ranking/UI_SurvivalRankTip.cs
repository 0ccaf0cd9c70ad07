namespace Kazro.Client.Ui;

/// <summary>Who has climbed highest, and how fast. Each column is one label.</summary>
public sealed class UI_SurvivalRankTip : UIBase
{
    const int _MAX_RANK_NUMBER = 100;
    const string MedalInk = "0e1626";

    public Label uiLabel_rankNo, uiLabel_rankName, uiLabel_rankLayer, uiLabel_rankTime;
    public Label uiLabel_myNo, uiLabel_myName, uiLabel_myLayer, uiLabel_myTime;
    public SceneObject uiObj_unplaced;
    /// <summary>What lies behind a line of the columns, and behind the first three places.</summary>
    public SceneObject[] uiArrObj_line = [], uiArrObj_medal = [];

    /// <summary>
    /// The best hundred by place. The player's own row may end the server's list after a gap: that isn't one of them.
    /// </summary>
    public static List<ProtoData_Survival__rank> Top(IEnumerable<ProtoData_Survival__rank?> rows, int player)
    {
        List<ProtoData_Survival__rank> top =
            [.. rows.OfType<ProtoData_Survival__rank>().Take(_MAX_RANK_NUMBER).OrderBy(static row => row.pos)];
        if (top is [.., var last] && last.user_id == player && last.pos != (top.Count > 1 ? top[^2].pos + 1 : 0))
            top.Remove(last);
        return top;
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_SurvivalRankTip__SetContent)cmd_SetContent);
    protected override void callBack_Release_B(int in_index) => closeMe();

    public void CB_clickBg() => closeMe();

    void cmd_SetContent(int in_activityId) => Singleton<SurvivalPlayManager>.Get().Proto_rank(in_activityId, refresh);

    void refresh()
    {
        if (this == null || Singleton<SurvivalPlayManager>.Get().ArrRank is not { } rows) return;
        int player = Singleton<PlayerManager>.Get().Master.UserID;
        List<ProtoData_Survival__rank> top = Top(rows, player);
        ProtoData_Survival__rank? own = rows.LastOrDefault(row => row?.user_id == player);
        uiObj_unplaced.Active = own is null;
        for (int i = 0; i < uiArrObj_line.Length; i++) uiArrObj_line[i].Active = i < top.Count;
        for (int i = 0; i < uiArrObj_medal.Length; i++) uiArrObj_medal[i].Active = i < top.Count;
        Column(uiLabel_rankNo, uiLabel_myNo, static row => $"{row.pos + 1}");
        uiLabel_rankNo.Text = string.Join('\n',
            top.Select((row, i) => i < uiArrObj_medal.Length ? $"[{MedalInk}]{row.pos + 1}[-]" : $"{row.pos + 1}"));
        Column(uiLabel_rankName, uiLabel_myName, static row => StrangerText.Plain(row.name));
        Column(uiLabel_rankLayer, uiLabel_myLayer, static row => LevelLooks.Text("Code_UI_SurvivalRankTip__layer", row.lvl));
        Column(uiLabel_rankTime, uiLabel_myTime, static row => GLMisc.FormTimeStringInHour(row.cost));

        void Column(Label all, Label mine, Func<ProtoData_Survival__rank, string> text)
        {
            all.Text = string.Join('\n', top.Select(text));
            mine.Text = own is null ? "" : text(own);
        }
    }
}
