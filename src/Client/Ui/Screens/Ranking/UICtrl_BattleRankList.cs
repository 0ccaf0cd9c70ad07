namespace Kazro.Client.Ui;

/// <summary>The best hundred of a leaderboard.</summary>
public sealed class UICtrl_BattleRankList()
    : WindowedList<UIComponent_BattleRank, ProtoData_Rank__rankdata>(pitch: 96, rows: 10, rowsInView: 7)
{
    const int _NUMBER_MAX_LINE = 100;

    int _type;

    public void RefreshData(ProtoData_Rank__rankdata[]? places, int in_type)
    {
        _type = in_type;
        ResetPanelPosition();
        Rebuild((places ?? []).Take(_NUMBER_MAX_LINE).Where(static place => place is not null));
    }

    protected override int IdOf(ProtoData_Rank__rankdata place) => place.sort;
    protected override void Fill(UIComponent_BattleRank row, ProtoData_Rank__rankdata place, int index) => row.Init(place, _type);
}

public sealed class UIComponent_BattleRank : TappedRow
{
    public Sprite uiSprite_Icon;
    public Label uiLable_Rank, uiLable_Name, uiLable_Value;

    int _userId;

    public void Init(ProtoData_Rank__rankdata? place, int in_type)
    {
        if (place is null || in_type < 1)
        {
            Debug.LogError("rank data error!");
            return;
        }
        _userId = place.userId;
        uiLable_Rank.Text = LevelLooks.Text("UI_Rank_rankTip", place.sort);
        uiLable_Name.Text = StrangerText.Plain(place.name);
        uiLable_Value.Text = GLMisc.GetRankValueStr(in_type, place.score);
        uiSprite_Icon.Source = UI_Rank.TitleSprite(UI_Rank.Open?.GetSortReward(in_type, place.sort)?.icon);
    }

    public void CB_ShowPlayerInfo()
    {
        if (_userId > 0) UIComponent_chat.ShowPlayerPopWindow(_userId);
        else UI_FloatText.Tell("UI_Rank_private");
    }

    public override void CB_Click() => CB_ShowPlayerInfo();
}
