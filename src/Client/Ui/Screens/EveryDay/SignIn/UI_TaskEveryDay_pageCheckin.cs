namespace Kazro.Client.Ui;

/// <summary>The month's check-in: the n-th claim takes the reward of day n, whichever date it is.</summary>
public sealed class UI_TaskEveryDay_pageCheckin() : ProgrammePage(Name_UI.UI_TaskEveryDay)
{
    const int _NUMBER_PER_LINE = 7, StepX = 245, StepY = 280;

    public Transform uiTrans_addTo;
    public UIComponent_item _item;
    public Label uilabel_itemname, uilabel_iteminfo, uilabel_days;
    /// <summary>The button, and what says that today is done.</summary>
    public SceneObject uiObj_ChckinObj, uiObj_Clsoe;

    readonly List<UIComponent_checkin> _componentItems = [];
    CommonEffect? eff1;

    public void Refresh() => Programmes.Proto_getMonthCheckInInfo(false, () =>
    {
        if (IsHubShown) Init();
    });

    public void Init()
    {
        if (Programmes is not { MonthCheckInInfo: { } info, MonthCheckInDays: not null }) return;
        ShowButton(info.FLAG != 0);
        installSigin(info.FLAG != 0);
    }

    public void CB_Checkin() => _claim.Send<Proto_SignIn_sign>(Proto_SignIn_sign.GetUrl(), body =>
    {
        PopUpUI.ForgetCheckIn();
        Prizes.Receive(body.GET_ITEMLIST, Prizes.TaskTitle);
        Programmes.Proto_getMonthCheckInInfo(false, () =>
        {
            if (Programmes.MonthCheckInInfo is { } info) Signals.Find<Signal_Player__MasterSignIn>()?.Invoke(info.TOTAL);
            Prizes.RefreshDots();
            if (IsHubOpen) CB_CloseItem();
        });
        if (IsHubOpen) ShowButton(true);
    });

    public void CB_CloseItem() => installSigin(true);

    void ShowButton(bool done)
    {
        GLMisc.SetButtonEnable(uiObj_ChckinObj, !done, false);
        uiObj_Clsoe.Active = done;
    }

    /// <summary>In the order of their days; a day beyond the number of entries doesn't count.</summary>
    static IEnumerable<ProtoData_SignIn_Days> getGameDataSignIns(ProtoData_SignIn_Days[] days) =>
        Enumerable.Range(1, days.Length).Select(day => Array.Find(days, entry => entry.day == day))
            .OfType<ProtoData_SignIn_Days>();

    void installSigin(bool done)
    {
        if (Programmes is not { MonthCheckInInfo.COUNT: var count, MonthCheckInDays: { } days }) return;
        _componentItems.ReleaseAll();
        eff1.OrNull()?.Term();
        eff1 = null;
        foreach (ProtoData_SignIn_Days day in getGameDataSignIns(days))
        {
            int place = _componentItems.Count;
            if (_componentItems.AddPooled(nameof(UIComponent_checkin), uiTrans_addTo) is not { } row) continue;
            row.Init(day.itemid, day.itemnum, day.star, day.level, day.day <= count);
            GLMisc.SetLocalXY(row.Transform, place % _NUMBER_PER_LINE * StepX, place / _NUMBER_PER_LINE * -StepY);
            if (day.day != (done ? count : count + 1)) continue;
            ShowDetail(row._Item, done);
            if (!done) eff1 = GLMisc.PlayUIEffect("eff_UI_qiandao", uiTrans_addTo, false);
            eff1?.Transform.LocalPosition = row.Transform.LocalPosition;
        }
        uilabel_days.Text = GLMisc.Format(Localization.Get("UI_Clearance_v2_intro__checkinDays"), Math.Max(0, count));
    }

    void ShowDetail(UIComponent_item day, bool done)
    {
        Prizes.Show(_item, day.Item);
        _item.SetChoosed(done);
        uilabel_itemname.Text = day.Data?.name ?? "";
        uilabel_iteminfo.Text = day.Data?.intro.Replace('^', '\n') ?? "";
    }
}
