namespace Kazro.Client.Ui;

/// <summary>The titles of a leaderboard; the one that the player holds stands out.</summary>
public sealed class UICtrl_BattleRankTitleList() : RowList<UIComponent_RankTitle>(columns: 1, stepX: 0, stepY: 100)
{
    public void RefreshData(ProtoData_Rank__titledata[] titles, int heldPlace)
    {
        ClearComponent();
        ResetPanelPosition();
        foreach (ProtoData_Rank__titledata? title in titles)
            if (title is not null) AddRow(title.id)?.Init(title, heldPlace);
    }
}

public sealed class UIComponent_RankTitle : UIComponentBase
{
    /// <summary>Places up to this one, or to 0, have no end.</summary>
    const int Endless = 99_999;

    public SceneObject uiObj_Chose, uiObj_UnChose;
    public Sprite uiSprite_icon;
    public Label uiLabel_rank, uiLabel_value, uiLabel_description;

    public override void Reset() => uiSprite_icon.Source = null;

    public void Init(ProtoData_Rank__titledata in_title, int heldPlace)
    {
        (int begin, int end) = (in_title.begin, in_title.end);
        SetChose(begin <= heldPlace && heldPlace <= end);
        uiSprite_icon.Source = UI_Rank.TitleSprite(UI_Rank.Open?.GeiSortRewardIcon(in_title.sortid, in_title.id));
        if (begin == end) uiLabel_rank.Text = $"{begin}";
        else if (end is not 0 and < Endless) uiLabel_rank.Text = $"{begin} - {end}";
        else uiLabel_rank.Text = LevelLooks.Text("UI_Rank_later", begin);
        uiLabel_value.Text = begin == end ? $"{in_title.score}" : LevelLooks.Text("UI_Rank_titleValue__above", in_title.score);
        uiLabel_description.Text = (UI_Rank.RankType)in_title.sortid switch
        {
            UI_Rank.RankType.Combat => Localization.Get("UI_Rank_titleValue"),
            UI_Rank.RankType.Consume => Localization.Get("UI_Rank_titleDrink"),
            UI_Rank.RankType.Damage => Localization.Get("UI_Rank_titleDamage"),
            _ => "",
        };
    }

    public void SetChose(bool chosen)
    {
        uiObj_Chose.Active = chosen;
        uiObj_UnChose.Active = !chosen;
    }
}
