namespace Kazro.Client.Ui;

/// <summary>The side stories, by their type.</summary>
public sealed class UI_TaleStory : UIBase
{
    const int TALESTORY_TYPE_COUNT = 5;

    public UICtrl_TaleCityList uiCtrl_types;
    public UICtrl_TaleList uiCtrl_tales;
    public Label uiLabel_processing, uiLabel_completed, uiLabel_locked;
    public SceneObject uiObj_tales, uiObj_noTale;

    readonly UIComponent_taleCitySlot?[] _arr_tcs = new UIComponent_taleCitySlot?[TALESTORY_TYPE_COUNT];
    int _nowType;

    internal static UI_TaleStory? Open => UIMgr.GetUI<UI_TaleStory>(Name_UI.UI_TaleStory);
    static TaleManager Tales => Singleton<TaleManager>.Get();

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_TaleStory__RefreshList)Refresh);
        registerDelegateFunc((UICmd_UI_Tale__CenterOnTale)cmd_centerOnTale);
    }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Task__StepAccept>(_ => Refresh());
        _signals.Listen<Signal_Task__StepComplete>(_ => Refresh());
    }

    public override void Init()
    {
        base.Init();
        _nowType = 0;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiCtrl_types.Rebuild(Tales.GetTypeList(), this);
        CallBack_chooseType(1);
    }

    public void CallBack_initOver(UIComponent_taleCitySlot slot, int in_type)
    {
        _arr_tcs[in_type - 1] = slot;
        slot.SetChoosed(in_type == _nowType);
    }

    public void CallBack_chooseType(int in_type)
    {
        _nowType = in_type;
        for (int i = 0; i < _arr_tcs.Length; i++) _arr_tcs[i]?.SetChoosed(in_type == i + 1);
        Refresh();
    }

    public void CallBack_cityTypeClicked(int in_type, UIComponent_taleCitySlot slot)
    {
        if (in_type == _nowType) return;
        _nowType = in_type;
        Refresh();
    }

    void Refresh()
    {
        Tales.GetCityTypeStatus((EnumTaleType)_nowType, out _, out int completed, out int processing, out _);
        uiCtrl_tales.Rebuild(Tales.GetTaleListByType((EnumTaleType)_nowType));
        int all = uiCtrl_tales.Rows.Count;
        uiLabel_processing.Text = $"{processing}/{all}";
        uiLabel_completed.Text = $"{completed}/{all}";
        uiLabel_locked.Text = $"{all - processing - completed}/{all}";
        uiObj_tales.Active = all > 0;
        uiObj_noTale.Active = all < 1;
    }

    void cmd_centerOnTale(int in_stepId)
    {
        if (Tales.GetTaleDataOfStepID(in_stepId) is not { } row) return;
        uiCtrl_types.Rebuild(Tales.GetTypeList(), this);
        uiCtrl_tales.CenterOnTale(row.taleID);
        UI_TaleDetail.Show(row.taleID);
    }

    public void CB_rank() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaleStory_rank);
}
