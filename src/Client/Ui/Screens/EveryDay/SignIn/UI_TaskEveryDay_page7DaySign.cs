namespace Kazro.Client.Ui;

/// <summary>A limited sign-in: all its days in a row, or only what one day gives. All programmes share the one page.</summary>
public sealed class UI_TaskEveryDay_page7DaySign() : ProgrammePage(Name_UI.UI_TaskEveryDay)
{
    const int _X_COMPONENT_STEP = 230, _X_ADD_TO_START = -690, AllDay = 0;
    /// <summary>
    /// 2 January 2000, in Unix milliseconds. A programme without a period comes with the first second of that year, in the time
    /// zone in which the game first heard of it.
    /// </summary>
    const long FirstPeriod = 946_771_200_000;

    public SceneObject uiObj_List, uiButton_GetReward, uiObj_Checked;
    public Label uiLabel_Time;
    public TextureWidget uiTexture_Bg;

    readonly List<UIComponent_7DaySignReward> _awardList = [];
    int _id;
    Action? _hintUpdateProxy;
    /// <summary>The server was asked about this programme.</summary>
    bool _isKnown;

    // Always the manager's: a new day replaces its records while the page is open.
    static ProtoData_LimitedSign? InfoOf(int id) => Programmes.LimitedSignInfo?.FirstOrDefault(sign => sign.id == id);

    public void SetHintUpdateProxy(Action proxy) => _hintUpdateProxy = proxy;

    public void SetId(int in_id)
    {
        _isKnown = _isKnown && in_id == _id;
        _id = in_id;
    }

    public void Refresh()
    {
        if (_isKnown) init();
        else
        {
            Programmes.Proto_getLimitedSignInfo(false, () =>
            {
                if (IsHubShown) init();
            });
        }
    }

    public void CB_Sign()
    {
        int id = _id;
        _claim.Send<Proto_LimitedSign_sign>(Proto_LimitedSign_sign.GetUrl(id), body =>
        {
            Prizes.Receive(body.DATA, Prizes.PlainTitle);
            if (InfoOf(id) is { } info)
            {
                info.count++;
                info.last_at = body.CURRENT_TIME;
                info.flag = false;
            }
            Prizes.RefreshDots();
            if (!IsHubOpen) return;
            Refresh();
            _hintUpdateProxy?.Invoke();
        });
    }

    void init()
    {
        if (InfoOf(_id) is not { } info) return;
        _isKnown = true;
        GLMisc.ResetDraggablePanelPosition_hori(uiObj_List.GetComponentAbove<Panel>(), 0);
        GLMisc.SetLocalX(uiObj_List.Transform, _X_ADD_TO_START);
        _awardList.ReleaseAll();
        if (ClientCsvCacheSystem.Get_signInLimit(_id) is not { } row) return;
        if (row.show_type == AllDay) ShowAllDays(row, info);
        else ShowOneDay(row, info);
        updateState(row, info);
    }

    void ShowAllDays(CSV_signInLimit row, ProtoData_LimitedSign info)
    {
        foreach ((int index, string reward) in row.rewardDay.Take(row.act_days).Index())
            if (Prizes.Entries(reward) is [[var id, var count, ..] entry, ..])
            {
                Add(Belongings.Record(id, count, entry.ElementAtOrDefault(2), entry.ElementAtOrDefault(3)),
                    index + 1, info, true);
            }
    }

    void ShowOneDay(CSV_signInLimit row, ProtoData_LimitedSign info)
    {
        int day = info.flag ? info.count + 1 : info.count;
        foreach (List<int> entry in Prizes.Entries(row.rewardDay.ElementAtOrDefault(day - 1) ?? ""))
            if (entry is [var id, var count, ..]) Add(Belongings.Record(id, count), day, info, false);
        GLMisc.SetLocalX(uiObj_List.Transform, -WidgetBounds.Of(uiObj_List.Transform, uiObj_List.Transform).Center.X);
    }

    void Add(ProtoData_Item item, int day, ProtoData_LimitedSign info, bool namesDay)
    {
        if (_awardList.AddPooled(nameof(UIComponent_7DaySignReward), uiObj_List.Transform) is not { } cell) return;
        cell.Init(item, day, day <= info.count);
        cell.uiObj_top.Active = namesDay;
        GLMisc.SetLocalX(cell.Transform, _X_COMPONENT_STEP * (_awardList.Count - 1));
    }

    void updateState(CSV_signInLimit row, ProtoData_LimitedSign info)
    {
        uiButton_GetReward.Active = info.flag && info.count < row.act_days;
        uiObj_Checked.Active = !info.flag;
        uiLabel_Time.Transform.Parent!.Object.Active = row.start_date >= FirstPeriod;
        uiLabel_Time.Text = $"{DateOf(row.startDate)} ~ {DateOf(row.endDate)}";
        UIMgr.LoadUITexture(Name_UI.UI_TaskEveryDay, row.theme_name, uiTexture_Bg, true);

        static string DateOf(string time) => string.Join('-', time.Split('-').Take(3));
    }
}
