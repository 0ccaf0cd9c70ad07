namespace Kazro.Client.Ui;

/// <summary>A leaderboard: its best players, its titles, and where the player stands.</summary>
public sealed class UI_Rank_combat : Component
{
    const int NoTitle = -1;

    public UICtrl_BattleRankList uiCtrl_BattleRankList;
    public UICtrl_BattleRankTitleList uiCtrl_BattleRankTitleList;
    public Sprite uiSprite_curTitle;
    public Label uiLabel_btnTitle, uiLabel_curRank, uiLable_batValue, uiLabel_notTitleTip;
    public SceneObject uiObj_rank, uiObj_notrank, uiBtn_useTitle;

    readonly SingleRequest _use = new();
    int _curTitleID = NoTitle, _type;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    bool IsUseTitle => _curTitleID != NoTitle && Master.TitleID == _curTitleID;

    public void Init(ProtoData_Rank__rankdata[] places, ProtoData_Rank__titledata[] titles, ProtoData_Rank__userdata own,
        ProtoData_Rank__userTitleList[]? titlesHeld, int in_type)
    {
        _type = in_type;
        int heldPlace = titlesHeld?.LastOrDefault(held => held?.type == in_type)?.sort ?? -1;
        uiCtrl_BattleRankList.RefreshData(places, in_type);
        uiCtrl_BattleRankTitleList.RefreshData(titles, heldPlace);
        uiLabel_notTitleTip.Object.Active = titles.Length == 0;
        GLMisc.SetButtonEnable(uiBtn_useTitle, titles.Length > 0 && heldPlace >= 1, false);
        _curTitleID = UI_Rank.Open?.GetSortReward(in_type, heldPlace)?.ID ?? NoTitle;
        ShowCaption();
        bool hasScore = own.score > 0;
        uiLabel_curRank.Text = hasScore ? LevelLooks.Text("UI_Rank_rankTip", own.sort) : "";
        uiLable_batValue.Text = hasScore ? GLMisc.GetRankValueStr(in_type, own.score) : "";
        uiSprite_curTitle.Source = hasScore ? UI_Rank.TitleSprite(UI_Rank.Open?.GetSortReward(in_type, own.sort)?.icon) : null;
        uiObj_rank.Active = own.sort > 0;
        uiObj_notrank.Active = own.sort < 1;
    }

    public void CB_UseTitle()
    {
        (int type, int worn) = IsUseTitle ? (NoTitle, NoTitle) : (_type, _curTitleID);
        _use.Send<Proto_Rank__useTitle>(Proto_Rank__useTitle.GetUrl(), _ =>
        {
            Master.TitleID = worn;
            if (this != null) ShowCaption();
        }, type);
    }

    public void CB_ShowIntro() => UI_PopConfirm_helpText.Explain("Code_UI_RankHelpTip__title", "Code_UI_RankHelpTip__intro");

    void ShowCaption() =>
        uiLabel_btnTitle.Text = Localization.Get(IsUseTitle ? "UI_Rank_btnTitle__UnUse" : "UI_Rank_btnTitle__Use");
}
