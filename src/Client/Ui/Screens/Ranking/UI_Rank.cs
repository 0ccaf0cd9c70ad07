namespace Kazro.Client.Ui;

/// <summary>The leaderboards, a tab for each.</summary>
public sealed class UI_Rank : UIBase
{
    public enum RankType { Combat = 1, Consume = 2, Damage = 3 }

    public UICtrl_RankTabsList uiCtrl_RankTabsList;
    public UI_Rank_combat uiRank_Combat;

    ILookup<int, GameData_SortReward> DicRewardData;
    int _nowType = -1;

    /// <summary>Rows ask it for their titles.</summary>
    public static UI_Rank? Open => UIMgr.GetUI<UI_Rank>(Name_UI.UI_Rank);

    public override void Init()
    {
        base.Init();
        Singleton<DataHub>.Get().GetDataList(out List<GameData_SortReward> titles);
        DicRewardData = titles.ToLookup(static title => title.sortid);
        if (ClientCsvCacheSystem.GetAll_rank() is not [var first, ..] boards) return;
        uiCtrl_RankTabsList.RefreshData(boards);
        CallBack_chooseType(first.type);
    }

    public void CallBack_chooseType(int in_type)
    {
        if (in_type == _nowType) return;
        uiCtrl_RankTabsList.ChoseTab(_nowType = in_type);
        if (Enum.IsDefined((RankType)in_type))
            ServerRequest.Send<Proto_Rank__data>(Proto_Rank__data.GetUrl(), body => ShowBoard(body, in_type), in_type);
        else uiRank_Combat.Object.Active = false;
    }

    /// <summary>The title that a place on a board gives.</summary>
    public GameData_SortReward? GetSortReward(int sortid, int place) =>
        DicRewardData[sortid].FirstOrDefault(title => title.rank_range_begin <= place && place <= title.rank_range_end);

    public string GeiSortRewardIcon(int sortid, int in_id) =>
        DicRewardData[sortid].FirstOrDefault(title => title.ID == in_id)?.icon ?? "";

    /// <summary>None for no name.</summary>
    public static AtlasSprite? TitleSprite(string? icon) =>
        string.IsNullOrEmpty(icon) ? null : UIAtlasMgr.UI_Rank.GetSprite(icon);

    void ShowBoard(Proto_Rank__data body, int type)
    {
        if (this == null || body is not { DATA: { } own, SORT_LIST: { } places, SEG_LIST: { } titles }) return;
        uiRank_Combat.Object.Active = true;
        uiRank_Combat.Init(places, titles, own, body.TITLE_LIST, type);
    }
}
