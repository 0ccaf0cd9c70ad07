namespace Kazro.Client.Ui;

// The entrance of the chosen level.
public sealed partial class UI_Chapter
{
    const int LABEL_TITLE_WIDTH = 42, LABEL_TRAIT_OFFSET_X = 12;

    public Label uiLabel_title, uiLabel_name, uiLabel_desc, uiLabel_mutip;
    public Sprite uiSprite_titleBg, uiSprite_place;
    public Transform uiTrans_traits;
    public Sprite[] uiArrSprite_trait = [], uiArrSprite_starPrize = [];
    public Label[] uiArrLabel_star = [], uiArrLabel_starPrize = [];
    public SceneObject[] uiArrObj_starDone = [], uiArrObj_starPrize = [], uiArrObj_rewardTitle = [];
    public SceneObject uiObj_btnGain, uiObj_btnStart, uiObj_btnSweep, uiObj_burn;
    public UICtrl_ChapterRewardList uiCtrl_rewardList;
    public UICtrl_BurnButton[] uiArrCtrl_burn = [];
    public TeamHeads uiScript_heads;
    public EntryCost uiScript_cost;

    int _maxMutip = 1, _nowMutip = 1, _rnkLv_2x = 1, _rnkLv_4x = 1;
    Buddy?[]? _buddyList;

    /// <summary>How many times the cost is paid, and the reward given.</summary>
    public int Mutip => _nowMutip;

    public GameData_Level? NowLevel => LevelAt(_nowLevelSlotIdx);
    static int Rank => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level;

    public void CB_team()
    {
        if (NowLevel is not { } level) return;
        saveLevelChoose();
        UI_Team.Open(level.ID, CallBack_refreshTeamHead);
    }

    public void CB_enterLevel()
    {
        if (NowLevel is not { } level) return;
        saveLevelChoose();
        UI_Team.EnterLevel(level.ID, _buddyList, null, ActivityType.End, null, 1, false);
    }

    public void CB_sweep()
    {
        if (NowLevel is { } level) UI_Sweep.TryOpen(level.ID, _buddyList, null);
    }

    public void CB_gain()
    {
        if (NowLevel is { } level) UI_DungeonGain.Open(level.ID);
    }

    public void CB_showBurn()
    {
        Callback_setBurnMutip(_nowMutip);
        uiObj_burn.Active = true;
    }

    public void CB_hideBurn()
    {
        refreshBurnMutip();
        uiObj_burn.Active = false;
    }

    public void Callback_setBurnMutip(int in_mutip)
    {
        _nowMutip = in_mutip;
        foreach (UICtrl_BurnButton button in uiArrCtrl_burn) button.Callback_refresh(in_mutip);
    }

    public void CallBack_refreshTeamHead(Buddy?[]? in_buddyList)
    {
        if (!this.IsAlive() || !IsVisible) return;
        _buddyList = in_buddyList;
        if (NowLevel is { } level) uiScript_heads.Show(level.ID, in_buddyList);
        refreshBurnMutip();
    }

    void InitEntrance()
    {
        GLMisc.SetButtonEnable(uiObj_btnStart, false, false);
        uiObj_btnSweep.Active = uiObj_burn.Active = false;
        uiScript_cost.uiScript_tip.Reset();
    }

    void ReadMultipliers()
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceLevel> ranks);
        if (ranks.Find(static row => row.ID == Rank) is { } own) _maxMutip = Math.Max(1, own.burnLimit);
        _rnkLv_2x = FirstWith(2);
        _rnkLv_4x = FirstWith(4);

        int FirstWith(int limit) => ranks.Where(row => row.burnLimit == limit).MinBy(static row => row.ID)?.ID ?? 1;
    }

    void ShowEntrance(int slot)
    {
        _nowLevelSlotIdx = slot;
        SetPanel(EntrancePanel);
        if (NowLevel is { } level) RefreshEntrance(level);
    }

    void RefreshEntrance(GameData_Level level)
    {
        uiObj_btnGain.Active = LevelLooks.HasGain(level.ID);
        (uiLabel_title.Text, uiLabel_name.Text) = level.NameParts;
        uiLabel_desc.Text = LevelLooks.Lines(level.desc);
        uiSprite_place.Source = UIAtlasMgr.UI_Chapter.GetSprite(level.icon);
        uiSprite_titleBg.Width = uiLabel_title.Width + LABEL_TITLE_WIDTH;
        GLMisc.SetLocalX(uiTrans_traits,
            uiSprite_titleBg.Transform.LocalPosition.X + uiSprite_titleBg.Width + LABEL_TRAIT_OFFSET_X);
        LevelLooks.ShowTraits(uiArrSprite_trait, level);
        LevelLooks.ShowOne(uiArrObj_rewardTitle, level.rewardTitleType);
        CallBack_refreshTeamHead(UI_Team.GetNowLevelTeam(level.ID));
        uiCtrl_rewardList.ResetPanelPosition();
        uiCtrl_rewardList.RefreshData(OfferedRewardList.EntriesOf(level, _buddyList ?? []));
        GLMisc.SetButtonEnable(uiObj_btnStart, true, false);
        setStarData(level);
        uiArrCtrl_burn[0].Init(1, 1);
        uiArrCtrl_burn[1].Init(2, _rnkLv_2x);
        if (_maxMutip > 2) uiArrCtrl_burn[2].Init(_maxMutip, Rank);
        else uiArrCtrl_burn[2].Init(4, _rnkLv_4x);
        uiObj_btnSweep.Active = level.canSweep != 0;
    }

    void setStarData(GameData_Level level)
    {
        for (int i = 0; i < MAX_STAR_BASIS; i++)
        {
            if (level.StarAt(i) is not { } star) continue;
            uiArrLabel_star[i].Text = GLMisc.GetLevelStarDesc(star);
            uiArrObj_starDone[i].Active = level.HasEarned(star);
            uiArrObj_starPrize[i].Active = !level.HasEarned(star);
            (int item, string? count) = LevelLooks.StarPrize(star);
            LevelLooks.ShowItem(uiArrSprite_starPrize[i], item);
            if (count is not null) uiArrLabel_starPrize[i].Text = count;
        }
    }

    void refreshBurnMutip()
    {
        if (NowLevel is not { } level) return;
        uiLabel_mutip.Text = _nowMutip + Localization.Get("UI_Chapter_v2__mutip");
        uiScript_cost.Show(level, _buddyList, _nowMutip);
    }
}
