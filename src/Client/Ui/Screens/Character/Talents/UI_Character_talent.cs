namespace Kazro.Client.Ui;

/// <summary>
/// The map of a buddy's talents, to be dragged and zoomed. It also shows a map that somebody shared, and shares one.
/// </summary>
public sealed class UI_Character_talent : CharacterPage
{
    const float _MAX_ABS_X = 150, _MAX_ABS_Y = 680, _MIN_NODE_SCALE = 0.45f, _MAX_NODE_SCALE = 1, _START_NODE_SCALE = 0.8f;
    /// <summary>Pixels that two fingers must move before they zoom, and what so many do to the scale.</summary>
    const float PinchStep = 10, ScalePerStep = 0.005f;
    const string _STATE_NORMAL = "normal", _STATE_SHARE_TALENT = "shareTalent", _STATE_SHOW_SHARE = "showShare";

    public UIStateController uiScript_state;
    public Transform uiTrans_map;
    /// <summary>By the place that the table gives a talent.</summary>
    public UIScript_talent[] uiArrScript_talent = [];
    public Label uiLabel_activeCount, uiLabel_ownedCount, uiLabel_detail;
    public SceneObject uiObj_bottomBar, uiObj_detail, uiObj_noGains;

    readonly Dictionary<int, GameData_Talent> _dictBuddyTalent = [];
    Buddy? _buddy;
    int _talentUpgradeCostItemid = -1;
    float _last2TouchDistance;
    SceneObject? _framed;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Character_talent__setContent)cmd_setContent);
        registerDelegateFunc((UICmd_UI_Character_talent__shareTalent)(() => BeginSharing(_STATE_SHARE_TALENT)));
        registerDelegateFunc((UICmd_UI_Character_talent__showShare)cmd_showShare);
    }

    public override void Init()
    {
        base.Init();
        CB_closeDetail();
        uiTrans_map.LocalPosition = Vector3.Zero;
        uiTrans_map.LocalScale = new Vector3(_START_NODE_SCALE, _START_NODE_SCALE, 1);
        uiScript_state.SetState(_STATE_NORMAL);
    }

    // What was missing may have been got meanwhile.
    public override void BackRefreshUI() => refresh_status();

    protected override void Update()
    {
        base.Update();
        updateMultiTouch();
        ShowFramed();
    }

    /// <summary>Arrows reach a talent that a finger would first drag into sight: the map comes along.</summary>
    void ShowFramed()
    {
        const float Aside = 840, Below = -290, Above = 370;
        if (Interface.Selected == _framed) return;
        _framed = Interface.Selected;
        if (Input.Touches.Count > 0 || _framed?.GetComponent<UIScript_talent>() is not { } node) return;
        Vector3 map = uiTrans_map.LocalPosition, place = map + node.Transform.LocalPosition * uiTrans_map.LocalScale.X;
        GLMisc.SetLocalXY(uiTrans_map, map.X + Math.Clamp(place.X, -Aside, Aside) - place.X,
            map.Y + Math.Clamp(place.Y, Below, Above) - place.Y);
    }

    public bool IsNormalState() => uiScript_state.currentStateName == _STATE_NORMAL;

    /// <summary>Whether a talent that is next in its line can be paid for.</summary>
    public bool IsParentActivedTalentCanBeActived(int in_talentId) =>
        Learnable(in_talentId) is { } talent && Row<GameData_Item>(talent.costTalentItem) is not null
        && GLMisc.GetMyItemNumber(talent.costTalentItem) >= talent.costItemNum;

    public void CallBack_talentClicked(int in_talentId)
    {
        if (!IsNormalState() || _buddy is null || !_dictBuddyTalent.ContainsKey(in_talentId)) return;
        Open(Name_UI.UI_Tooltip_talent);
        UIMgr.CmdUI<UICmd_UI_Tooltip_talent__setContent>.Send(in_talentId, _buddy);
        InterfaceSounds.Want(InterfaceSound.Press);
    }

    public void CallBack_talentTooltipTryActive(int in_talentId)
    {
        if (Learnable(in_talentId) is not { } talent || _buddy is not { } buddy) return;
        if (!IsParentActive(talent)) UI_FloatText.Tell(Name_FloatText.UnlockPreTalent);
        else if (!WaitNetShowMgr.IsWaiting)
        {
            ServerRequest.Send<Proto_TalentUpdate>(Proto_TalentUpdate.GetUrl(), body =>
            {
                Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
                buddy.Talent.UpdateData(talent.ID);
                RefreshHints();
                Signals.Find<Signal_Player__ActiveTalent>()?.Invoke(1);
                UIMgr.GetUI<UI_Character_talent>(Name_UI.UI_Character_talent)?.ShowActivated(talent);
            }, buddy.ID, talent.ID);
        }
    }

    /// <summary>The nearer the map is, the faster it follows.</summary>
    public void CallBack_talentDrag(Vector2 delta)
    {
        Vector3 place = uiTrans_map.LocalPosition + new Vector3(delta * (uiTrans_map.LocalScale.X / _MIN_NODE_SCALE + 1) / 2, 0);
        GLMisc.SetLocalXY(uiTrans_map, Math.Clamp(place.X, -_MAX_ABS_X, _MAX_ABS_X),
            Math.Clamp(place.Y, -_MAX_ABS_Y, _MAX_ABS_Y));
    }

    /// <summary>A notch of the wheel is as much as fingers that part by a hundred pixels.</summary>
    public void CallBack_talentWheel(float notches) => Zoom(notches * 10 * PinchStep);

    public void CB_showDetail()
    {
        if (!IsNormalState()) return;
        ShowDetail(true);
        uiLabel_detail.Text = _buddy is null ? "" : string.Join('\n', Gains(_buddy.Talent));
        uiObj_noGains.Active = uiLabel_detail.Text == "";
    }

    public void CB_closeDetail() => ShowDetail(false);

    public void CB_share()
    {
        if (uiScript_state.currentStateName != _STATE_SHARE_TALENT) return;
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Character);
        if (_buddy is not null) UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat)?.CallBack_insertShareTalent(_buddy);
        closeMe();
    }

    static IEnumerable<string> Gains(Talent talents)
    {
        CharacterAttribute sum = talents.GetAttribute();
        for (CharacterAttribKey key = 0; key < CharacterAttribKey.Max; key++)
            if (sum.Get(key) != 0) yield return GLMisc.GetAttributeDesc((int)key, sum.Get(key));
        List<SkillAttribute> changes = [];
        List<int> skills = [];
        talents.GetAllSkillAttribute(changes, skills);
        for (int i = 0; i < skills.Count; i++) yield return GLMisc.GetSkillAttributeDesc(skills[i], changes[i]);
    }

    void ShowDetail(bool isShown)
    {
        uiObj_detail.Active = isShown;
        uiObj_bottomBar.Active = !isShown;
        CloseBar?.uiObj_itemNode.Active = !isShown && CloseBar.arrItemID.Count > 0;
    }

    GameData_Talent? Learnable(int id) =>
        IsNormalState() && _buddy?.Talent.IsTalentActived(id) == false ? _dictBuddyTalent.GetValueOrDefault(id) : null;

    bool IsParentActive(GameData_Talent talent) => talent.talentCond < 1 || _buddy!.Talent.IsTalentActived(talent.talentCond);

    UIScript_talent NodeOf(GameData_Talent talent) => uiArrScript_talent[talent.talentPosition];

    void cmd_setContent(Buddy? in_buddy)
    {
        _buddy = in_buddy;
        if (in_buddy is null) return;
        refresh_map(in_buddy);
        refresh_status();
    }

    void cmd_showShare()
    {
        BeginSharing(_STATE_SHOW_SHARE);
        refreshTopItemList([]);
    }

    void BeginSharing(string state)
    {
        uiScript_state.SetState(state);
        setActiveCloseButton(false);
        refresh_status();
    }

    void refresh_map(Buddy buddy)
    {
        _dictBuddyTalent.Clear();
        foreach (GameData_Talent row in Rows<GameData_Talent>())
            if (row.buddyId == buddy.ID && row.talentPosition >= 0 && row.talentPosition < uiArrScript_talent.Length
                && _dictBuddyTalent.TryAdd(row.ID, row))
            {
                _talentUpgradeCostItemid = row.costTalentItem;
            }

        foreach (UIScript_talent node in uiArrScript_talent) node.Init(this, null, Vector3.Zero);
        foreach (GameData_Talent row in _dictBuddyTalent.Values)
        {
            NodeOf(row).Init(this, row, _dictBuddyTalent.GetValueOrDefault(row.talentCond) is { } parent
                ? NodeOf(parent).Transform.LocalPosition : Vector3.Zero);
        }
        foreach (UIScript_talent node in uiArrScript_talent) node.Object.Active = node.Data is not null;
        refreshTopItemList([_talentUpgradeCostItemid]);
    }

    void refresh_status()
    {
        if (_buddy is null) return;
        int count = 0, active = 0;
        foreach (UIScript_talent node in uiArrScript_talent)
        {
            if (node.Data is not { } talent) continue;
            bool isActive = _buddy.Talent.IsTalentActived(talent.ID);
            node.SetStatus(isActive, IsParentActive(talent));
            count++;
            if (isActive) active++;
        }
        uiLabel_activeCount.Text = $"{active}/{count}";
        if (_buddy.OwnerPlayer is { } owner)
            uiLabel_ownedCount.Text = $"{owner.PackageSubSystem.GetItemNumber(_talentUpgradeCostItemid)}";
    }

    void ShowActivated(GameData_Talent talent)
    {
        refresh_status();
        UISound.Play("ui/Play_ui_mainmenu_click_se_50");
        if (_dictBuddyTalent.ContainsKey(talent.ID)) PlayEffect("eff_UI_tianfu", NodeOf(talent).Transform);
    }

    void updateMultiTouch()
    {
        float distance = Input.Touches.Count < 2 ? 0 : Vector2.Distance(Input.Touches[0].Position, Input.Touches[1].Position);
        if (distance != 0 && _last2TouchDistance != 0)
        {
            if (MathF.Abs(distance - _last2TouchDistance) <= PinchStep) return;
            Zoom(distance - _last2TouchDistance);
        }
        _last2TouchDistance = distance;
    }

    void Zoom(float pixels)
    {
        float scale = Math.Clamp(uiTrans_map.LocalScale.X + pixels / PinchStep * ScalePerStep, _MIN_NODE_SCALE, _MAX_NODE_SCALE);
        uiTrans_map.LocalScale = new Vector3(scale, scale, 1);
    }
}
