namespace Kazro.Client.Ui;

/// <summary>What a room's dungeon may give, under a title that can name the kind.</summary>
public sealed class UICtrl_GVETeam_rewardList : OfferedRewardList
{
    const int _NUMBER_PER_LINE = 3, _TITLE_BG_WIDTH_NOTYPE = 112, _TITLE_BG_WIDTH_TYPE = 238;
    const string _TITLE_TYPE_TEXT = "UI_Level_v2__levelRewardType";

    public Sprite uiSprite_line, uiSprite_cornor, uiSprite_titleBg;
    public Label uiLabel_type;

    public void RefreshData(int titleType, List<List<int>>? in_listItem)
    {
        initTitleType(titleType);
        RefreshData(in_listItem);
    }

    protected override Vector2 PlaceOf(int index) =>
        new(114 + 237 * (index % _NUMBER_PER_LINE), -155 - 277 * (index / _NUMBER_PER_LINE));

    void initTitleType(int kind)
    {
        uiSprite_line.Object.Active = uiSprite_cornor.Object.Active = uiLabel_type.Object.Active = kind >= 1;
        uiSprite_titleBg.Width = kind >= 1 ? _TITLE_BG_WIDTH_TYPE : _TITLE_BG_WIDTH_NOTYPE;
        if (kind < 1) return;
        uiLabel_type.Text = Localization.Get(_TITLE_TYPE_TEXT + kind);
        uiLabel_type.Color = uiSprite_line.Color = uiSprite_cornor.Color = GLMisc.GetRewardTypeColor(kind);
    }
}
