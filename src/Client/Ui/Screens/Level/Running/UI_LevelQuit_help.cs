namespace Kazro.Client.Ui;

/// <summary>
/// Help in a running level: its tip, the team's skills, its map, the dungeons of a run, its goals. Pages without content are left
/// out.
/// </summary>
public sealed class UI_LevelQuit_help : PausingScreen
{
    const string _VIDEO_PATH = "Video/";
    const int _BTNPAGE_START_POSY = 0, _BTNPAGE_OFFSET_Y = -106;
    const int TipPage = 0, SkillPage = 1, MapPage = 2, DungeonPage = 3, GoalPage = 4;

    public List<UICtrl_SingleSelectButton> arrCtrl_btnPageList = [];
    public SceneObject[] uiArrObj_page = [];
    public Label uiLabel_tipTitle, uiLabel_tip, uiLabel_signs, uiLabel_dungeon;
    public Telescreen uiScript_video;
    public UICtrl_SingleSelectButton[] uiArrCtrl_character = [];
    public UICtrl_SkillTutorialList uiCtrl_skillList;
    public TextureWidget uiTexture_map;
    public Transform uiTrans_signs;
    public UICtrl_GroupRisk_designList uiCtrl_designList;
    public SceneObject uiObj_left, uiObj_right, uiObj_switchTick, uiObj_btnRetry;
    public UIComponent_LevelGoal[] uiArrScript_goal = [];

    readonly Character?[] _characterList = new Character?[Team.Seats];
    int _nowPage, _nowCharacterIndex;
    int _page3_dungeonId = 1, _page3_maxDungeon = 1, _page3_isLevelShow;

    static GroupRiskPlayManager GroupRisk => Singleton<GroupRiskPlayManager>.Get();

    /// <summary>Opens it on the page of a run's dungeons.</summary>
    public static void OpenAtDungeon(int dungeon)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelQuit_help);
        UIMgr.CmdUI_delay<UICmd_UI_LevelQuit_help__setContent>(0, () =>
        {
            UI_LevelQuit_help? help = UIMgr.GetUI<UI_LevelQuit_help>(Name_UI.UI_LevelQuit_help);
            help?.Callback_selectPage(DungeonPage);
            help?.Callback_selectPage3Dungeon(dungeon);
            UIMgr.LetHandsRest();  // it comes amid the fight, and a press on it may end the run
        }).Send();
    }

    public override void Init()
    {
        base.Init();
        uiObj_btnRetry.Active = CanRetry;
        _nowPage = TipPage;
        for (int i = 0; i < arrCtrl_btnPageList.Count; i++)
            arrCtrl_btnPageList[i].Init(Callback_selectPage, i, "", "", UICtrl_SingleSelectButton.Selected);
        Signals.Find<Signal_Setting__MainVolMute>()?.Invoke(true);
    }

    public override void Term()
    {
        base.Term();
        Signals.Find<Signal_Setting__MainVolMute>()?.Invoke(false);
    }

    /// <summary>The first page when that one was left out.</summary>
    public void Callback_selectPage(int in_idx)
    {
        _nowPage = arrCtrl_btnPageList.Exists(button => button.Index == in_idx) ? in_idx : arrCtrl_btnPageList[0].Index;
        foreach (UICtrl_SingleSelectButton button in arrCtrl_btnPageList) button.Select(button.Index == _nowPage);
        refresh();
    }

    public void Callback_selectCharacter(int in_idx)
    {
        for (int i = 0; i < uiArrCtrl_character.Length; i++)
            if (_characterList[i] != null) uiArrCtrl_character[i].Select(i == in_idx);
        _nowCharacterIndex = in_idx;
        refresh();
    }

    /// <summary>Nothing: the page always begins with the dungeon reached last.</summary>
    public void Callback_selectPage3Dungeon(int in_dungeonId) { }

    public void CB_left() => RefeshPage3(Math.Max(1, _page3_dungeonId - 1));
    public void CB_right() => RefeshPage3(Math.Min(_page3_maxDungeon, _page3_dungeonId + 1));

    /// <summary>Ticked, the help no longer opens by itself at a new dungeon.</summary>
    public void CB_switchGroupRiskLevelHelp()
    {
        _page3_isLevelShow = _page3_isLevelShow == 0 ? 1 : 0;
        Singleton<PlayerDataCacheManager>.Get().Save(new GR_LevelHelp { openSwitch = _page3_isLevelShow });
        uiObj_switchTick.Active = _page3_isLevelShow != 0;
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_LevelQuit_help__setContent)cmd_setContent);

    void cmd_setContent()
    {
        InitPage0();
        InitPage1();
        InitPage2();
        InitPage3();
        Callback_selectPage(TipPage);
    }

    void InitPage0()
    {
        if (_level is not { videoName.Length: > 0 })
        {
            hidePageButton(TipPage);
            return;
        }
        bool hasTip = _level.signDesc.Length > 0;
        uiLabel_tipTitle.Text = Localization.Get(hasTip ? "UI_LevelQuit_tip" : "UI_Level_v2__levelDesc");
        uiLabel_tip.Text = LevelLooks.Lines(hasTip ? _level.signDesc : _level.desc);
    }

    void InitPage1()
    {
        if (UI_PlayerHeadInfo.GetNowLevelTeam() is not { } team) return;
        DCombatTeam? fighters = Singleton<DCombatManager>.Get().GetCombatTeam(team);
        for (int i = 0; i < _characterList.Length; i++)
        {
            Character? character = _characterList[i] = fighters?.GetBindCharInQueue(i).OrNull();
            int state = character is null ? UICtrl_SingleSelectButton.Hidden : UICtrl_SingleSelectButton.Selected;
            uiArrCtrl_character[i].Init(Callback_selectCharacter, i, character?.Name ?? "", "", state);
        }
        Callback_selectCharacter(0);
    }

    void InitPage2()
    {
        if (_level is null) return;
        if (_level.iconTut.Length == 0 || _level.signPos.Length == 0 || _level.signDesc.Length == 0)
        {
            hidePageButton(MapPage);
            return;
        }
        uiTexture_map.Texture = GLMisc.LoadUITexture(_level.iconTut, "Random_scene");
        uiLabel_signs.Text = LevelLooks.Lines(_level.signDesc.Replace('|', '\n'));
        foreach ((int index, string entry) in _level.signPos.Split('|').Index())
        {
            if (entry.Split(' ') is not [var across, var up, ..] || !short.TryParse(across, out short x)
                || !short.TryParse(up, out short y))
            {
                continue;
            }
            if (GLMisc.GetUIComponent<UIComponent_sign>(Name_UIComponent.UIComponent_sign, uiTrans_signs) is not { } sign)
                continue;
            sign.Init(index + 1);
            sign.Callback_setPos(x, y);
        }
    }

    void InitPage3()
    {
        if (NowWorld != WorldType.GroupRisk) hidePageButton(DungeonPage);
        else if (Singleton<PlayerDataCacheManager>.Get().Load<GR_LevelHelp>() is [var saved, ..])
            _page3_isLevelShow = saved.openSwitch;
    }

    void hidePageButton(int page)
    {
        if (arrCtrl_btnPageList.Find(button => button.Index == page) is not { } hidden) return;
        hidden.Callback_updateStatus(UICtrl_SingleSelectButton.Hidden);
        uiArrObj_page[page].Active = false;
        arrCtrl_btnPageList =
            [.. arrCtrl_btnPageList.Where(button => button != hidden).OrderBy(static button => button.Index != DungeonPage)];
        for (int i = 0; i < arrCtrl_btnPageList.Count; i++)
            GLMisc.SetLocalY(arrCtrl_btnPageList[i].Transform, _BTNPAGE_START_POSY + i * _BTNPAGE_OFFSET_Y);
    }

    void refresh()
    {
        foreach (UICtrl_SingleSelectButton button in arrCtrl_btnPageList)
            uiArrObj_page[button.Index].Active = button.Index == _nowPage;
        uiScript_video.Stop();
        switch (_nowPage)
        {
            case TipPage when _level is { videoName.Length: > 0 }: uiScript_video.Play(_VIDEO_PATH + _level.videoName); break;
            case SkillPage:
                uiCtrl_skillList.RefreshData(_characterList.ElementAtOrDefault(_nowCharacterIndex)
                    .OrNull()?.SkillSystem.Selected);
                break;
            case DungeonPage: RefeshPage3(GroupRisk.GetLongLevelTutorialCount()); break;
            case GoalPage:
                for (int i = 0; i < uiArrScript_goal.Length; i++) uiArrScript_goal[i].Init(_level, i);
                break;
        }
    }

    void RefeshPage3(int dungeon)
    {
        _page3_dungeonId = dungeon;
        if (GLMisc.GetLongLevelRandomDesign(_level?.ID ?? 0, dungeon,
            GroupRisk.GetLongLevelTutorial(dungeon)) is not [var first, ..] designs)
        {
            return;
        }
        _page3_maxDungeon = Math.Max(_page3_maxDungeon, dungeon);
        uiLabel_dungeon.Text = first.dungeonName;
        uiCtrl_designList.RefreshData(designs);
        uiObj_left.Active = dungeon > 1;
        uiObj_right.Active = dungeon < _page3_maxDungeon;
        uiObj_switchTick.Active = _page3_isLevelShow != 0;
    }
}
