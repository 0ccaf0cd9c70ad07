namespace Kazro.Client.Ui;

/// <summary>
/// Pictures of the events above the city, which take turns, and an invitation to the ranks for those who have hardly one.
/// </summary>
public sealed class UI_Banner : UIBase
{
    const int _Y_HIDE = 168, _Y_SHOW = 0, _STEP_BANNER_MOVE = 520, _X_CLEARANCE_1 = -1063, _X_CLEARANCE_2 = -532;
    const float _TIME_SWITCH = 0.2f, _ALPHA_DOT_NOT_CHOOSE = 0.3f, _INTERVAL_AUTO_SWITCH = 5, _TIME_AUTO_SWITCH = 0.2f;
    /// <summary>Kinds of events that are nothing but their link.</summary>
    const int LinkEvent = 200, LinkNotice = 201;

    /// <summary>The player's choice, for as long as the game runs.</summary>
    static bool _isExpand = true;

    public SceneObject uiObj_businessNode, uiObj_businessNodeEffect, uiObj_clearanceNode;
    public Panel uiPanel_banner;
    public UIBannerNode[] uiArrScript_banner = [];
    public Transform uiTrans_bannerDotNode, uiTrans_switchBtnArrow;
    public Sprite[] uiArrSprite_bannerDot = [];

    int _bannerNumber, _autoBannerFromIndex;
    /// <summary>Real times; 0 while it isn't so.</summary>
    float _expandSwitchBeginTime, _autoBannerSwitchBeginTime, _autoBannerLastCenterStayTime;

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    public static void CallBack_gotoBusiness(CSV_business? in_business)
    {
        if (in_business is null) return;
        if (in_business is { gotoUI.Length: > 0, cond_type: LinkEvent or LinkNotice }) HelperGotoUI.Go(in_business.gotoUI, true);
        else if (HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Announcement))
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Announce);
            UIMgr.CmdUI<UICmd_UI_Announce__centerOnBusoness>.Send(in_business.id);
        }
    }

    protected override void OnCreated() => _signals.Listen<Signal_Player__ClearanceLevelUp>(ShowClearance);

    public override void Init()
    {
        base.Init();
        _autoBannerFromIndex = 0;
        _bannerNumber = 0;
        _expandSwitchBeginTime = 0;
        _autoBannerSwitchBeginTime = 0;
        _autoBannerLastCenterStayTime = 0;
        uiObj_businessNode.Active = false;
        GLMisc.SetLocalY(uiObj_UIContent!.Transform, _isExpand ? _Y_SHOW : _Y_HIDE);
        ShowSwitch();
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        List<CSV_business> events = UI_Announce.GetPageTypeBusiness(EnumAnnouncePageType.GameEvent)
            .FindAll(static row => row.iconPreview.Length > 0);
        _bannerNumber = Math.Min(events.Count, uiArrScript_banner.Length);
        uiObj_businessNode.Active = _bannerNumber > 0;
        for (int i = 0; i < uiArrScript_banner.Length; i++)
        {
            uiArrScript_banner[i].Object.Active = uiArrSprite_bannerDot[i].Object.Active = i < _bannerNumber;
            uiArrScript_banner[i].Init(events.ElementAtOrDefault(i));
            uiArrSprite_bannerDot[i].Alpha = _ALPHA_DOT_NOT_CHOOSE;
        }
        GLMisc.SetLocalX(uiTrans_bannerDotNode, -WidgetBounds.Of(uiTrans_bannerDotNode, uiTrans_bannerDotNode).Center.X);
        GLMisc.SetLocalX(uiObj_clearanceNode.Transform, _bannerNumber > 0 ? _X_CLEARANCE_1 : _X_CLEARANCE_2);
        ShowClearance(0);
    }

    void ShowClearance(int in_newLevel)
    {
        if (Singleton<PlayerManager>.Get().Master?.ClearanceSubSystem is { } rank)
            uiObj_clearanceNode.Active = rank.Level < GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_CLEARANCE_BANNER_LV);
    }

    public void CB_clearance()
    {
        if (HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Clearance_inclevel))
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Clearance_challenge);
    }

    public void CB_switchHide()
    {
        if (_expandSwitchBeginTime != 0) return;
        _expandSwitchBeginTime = Now;
        _isExpand = !_isExpand;
        ShowSwitch();
    }

    void ShowSwitch()
    {
        uiObj_businessNodeEffect.Active = _isExpand;
        uiTrans_switchBtnArrow.LocalEulerAngles = new Vector3(0, 0, _isExpand ? 0 : 180);
    }

    protected override void Update()
    {
        base.Update();
        if (_expandSwitchBeginTime != 0) StepExpanding();
        if (_bannerNumber > 0) StepBanners();
    }

    void StepExpanding()
    {
        float part = Math.Min(1, (Now - _expandSwitchBeginTime) / _TIME_SWITCH);
        GLMisc.SetLocalY(uiObj_UIContent!.Transform, float.Lerp(_Y_HIDE, _Y_SHOW, _isExpand ? part : 1 - part));
        if (part >= 1) _expandSwitchBeginTime = 0;
    }

    void StepBanners()
    {
        float offset = uiPanel_banner.ClipOffset.X;
        int index = Math.Min(((int)Math.Max(0, offset) + _STEP_BANNER_MOVE / 2) / _STEP_BANNER_MOVE, _bannerNumber - 1);
        for (int i = 0; i < uiArrSprite_bannerDot.Length; i++)
            if ((i == index ? 1 : _ALPHA_DOT_NOT_CHOOSE) is var alpha && uiArrSprite_bannerDot[i].Alpha != alpha)
                uiArrSprite_bannerDot[i].Alpha = alpha;
        if (_autoBannerSwitchBeginTime != 0) StepSlide();
        else if (_isExpand && _bannerNumber > 1) Rest(index, (int)(offset % _STEP_BANNER_MOVE));
    }

    /// <param name="beyond">How far the strip stands past a banner; while the player has left it between two, it stays.</param>
    void Rest(int index, int beyond)
    {
        if (beyond is >= 2 and < _STEP_BANNER_MOVE - 1) _autoBannerLastCenterStayTime = 0;
        else if (_autoBannerLastCenterStayTime == 0) _autoBannerLastCenterStayTime = Now;
        else if (Now - _autoBannerLastCenterStayTime > _INTERVAL_AUTO_SWITCH)
        {
            _autoBannerSwitchBeginTime = Now;
            _autoBannerFromIndex = index;
            AllowTaps(false);
        }
    }

    /// <summary>To the next banner; from the last back to the first at once.</summary>
    void StepSlide()
    {
        bool isLast = _autoBannerFromIndex >= _bannerNumber - 1;
        float part = isLast ? 1 : Math.Min(1, (Now - _autoBannerSwitchBeginTime) / _TIME_AUTO_SWITCH);
        GLMisc.ResetDraggablePanelPosition_hori(uiPanel_banner, isLast ? 0 : -(_autoBannerFromIndex + part) * _STEP_BANNER_MOVE);
        if (part < 1) return;
        _autoBannerSwitchBeginTime = _autoBannerLastCenterStayTime = 0;
        AllowTaps(true);
    }

    void AllowTaps(bool allowed)
    {
        foreach (UIBannerNode banner in uiArrScript_banner) banner.uiCollider.IsOn = allowed;
    }
}
