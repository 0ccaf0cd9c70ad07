namespace Kazro.Client.Ui;

public enum EnumRankType { Tale, Activity }

/// <summary>A ranking of any length: of completed tales, or of the damage done to a boss.</summary>
public sealed class UICtrl_RankList()
    : WindowedList<UIComponent_taleRankSlot, UICtrl_RankList.ProtoData_RankBar>(Pitch, rows: 10, RowsInView)
{
    public const int Pitch = 76;
    const int RowsInView = 5;

    /// <summary>A place, of either kind of ranking.</summary>
    public sealed record ProtoData_RankBar(int user_id, string user_name, int rank, int lvl = 0, int offTime = 0, int harmHp = 0,
        int date = 0, int count = 0);

    [Optional] public SceneObject? uiObj_nobody;

    EnumRankType _rankType;

    public void RefreshData(ProtoData_Tale_RankData[]? ranks, ProtoData_Tale_UserData[]? players)
    {
        ILookup<int, ProtoData_Tale_UserData> users = (players ?? []).ToLookup(static user => user.user_id);
        ProtoData_Tale_UserData nobody = new()
        {
            user_id = -1,
            lvl = -1,
            offTime = -1,
            user_name = Localization.Get("UI_TaleStory_v2__anon"),
        };
        Show(EnumRankType.Tale,
            from entry in ranks
                ?? []
            where entry is not null
            let user = users[entry.user_id].FirstOrDefault(nobody)
            select new ProtoData_RankBar(
                    entry.user_id, user.user_name, entry.rank, user.lvl, user.offTime, 0, entry.date, entry.count));
    }

    public void RefreshData(IEnumerable<ProtoData_Activity_WorldBoss__getRank>? ranks) =>
        Show(EnumRankType.Activity, (ranks ?? [])
            .Select(static entry => new ProtoData_RankBar(entry.userId, entry.userName, entry.rank, harmHp: entry.harmHp)));

    void Show(EnumRankType type, IEnumerable<ProtoData_RankBar> bars)
    {
        _rankType = type;
        ResetPanelPosition();
        Rebuild(bars);
        uiObj_nobody?.Active = GetCount() == 0;
    }

    protected override int IdOf(ProtoData_RankBar bar) => bar.rank;

    protected override void Fill(UIComponent_taleRankSlot row, ProtoData_RankBar bar, int index) =>
        row.Init(bar, _rankType, index + 1 == GetCount());
}
