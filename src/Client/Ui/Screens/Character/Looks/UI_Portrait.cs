namespace Kazro.Client.Ui;

/// <summary>Chooses the portrait and the frame that other players see.</summary>
public sealed class UI_Portrait : CharacterPage
{
    const int Heads = 0, Frames = 1;

    public UICtrl_portraitList uiCtrl_list;
    /// <summary>By tab.</summary>
    public SceneObject[] uiArrObj_selected = [], uiArrObj_unselected = [], uiArrObj_btnUse = [];
    public Sprite uiSprite_portrait, uiSprite_frame;
    public Label uiLabel_name, uiLabel_desc;

    /// <summary>What is tried on, by tab.</summary>
    int[] _selectId = [0, 0];
    int _type;
    bool _isOwn;

    public static UI_Portrait? Opened => UIMgr.GetUI<UI_Portrait>(Name_UI.UI_Portrait);

    static int[] InUse => [Master.Portrait_headId, Master.Portrait_frameId];

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Portrait__setContent)(() => ShowTab(_type)));

    public void CB_switch0() => Switch(Heads);
    public void CB_switch1() => Switch(Frames);

    public void Callback_choosePortrait(CSV_portrait in_data, bool own)
    {
        if (in_data.id == _selectId[_type]) return;
        _selectId[_type] = in_data.id;
        _isOwn = own;
        refreshCurrent();
    }

    public void CB_use()
    {
        if (WaitNetShowMgr.IsWaiting) return;
        int head = _selectId[Heads];
        int frame = _selectId[Frames];
        ServerRequest.Send<Proto_Portrait__set>(Proto_Portrait__set.GetUrl(), _ =>
        {
            Master.Portrait_headId = head;
            Master.Portrait_frameId = frame;
            Opened?.ShowUsed();
            Signals.Find<Signal_Player__PortraitChange>()?.Invoke();
        }, head, frame);
    }

    void Switch(int tab)
    {
        if (tab != _type) ShowTab(tab);
    }

    void ShowTab(int tab)
    {
        _type = tab;
        _selectId = InUse;
        uiCtrl_list.RefreshData(tab == Frames ? GLMisc.GetAllPortraitFrame() : GLMisc.GetAllPortrait());
        refreshCurrent();
    }

    void ShowUsed()
    {
        foreach (UIComponent_Clearance_portrait item in uiCtrl_list.Items) item.uiObj_inUse.Active = item.Id == InUse[_type];
        refreshButtons();
    }

    void refreshCurrent()
    {
        CSV_portrait? head = GLMisc.GetPortraitOrFrameData(_selectId[Heads]);
        CSV_portrait? frame = GLMisc.GetPortraitOrFrameData(_selectId[Frames]);
        uiSprite_portrait.Source = head is null
            ? null
            : UIAtlasMgr.Portrait_y.GetSprite(UIComponent_Clearance_portrait.PictureOf(head)
                + GlobalConfig.PORTRAIT_SUFFIX__ROUND);
        uiSprite_frame.Source = frame is null
            ? null
            : UIAtlasMgr.PortraitPlayer.GetSprite(UIComponent_Clearance_portrait.PictureOf(frame));
        PlayEffect(head is null ? "eff_UI_huantouxiangkuang" : "eff_UI_huantouxiang", uiSprite_portrait.Transform);

        CSV_portrait? told = _type == Frames ? frame : head;
        uiLabel_name.Text = told?.name ?? "";
        uiLabel_desc.Text = told?.desc ?? "";
        foreach (UIComponent_Clearance_portrait item in uiCtrl_list.Items)
            item.uiObj_selected.Active = item.Id == _selectId[_type];
        refreshButtons();
    }

    void refreshButtons()
    {
        for (int tab = Heads; tab <= Frames; tab++)
        {
            uiArrObj_selected[tab].Active = uiArrObj_btnUse[tab].Active = tab == _type;
            uiArrObj_unselected[tab].Active = tab != _type;
            GLMisc.SetButtonEnable(uiArrObj_btnUse[tab], _isOwn && _selectId[tab] != 0 && _selectId[tab] != InUse[tab], false);
        }
    }
}
