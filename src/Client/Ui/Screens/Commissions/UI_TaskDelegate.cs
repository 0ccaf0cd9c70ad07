namespace Kazro.Client.Ui;

/// <summary>The pages of the commission board.</summary>
public enum EnumTaskDelegatePage { WaitPost, WaitAccept, Accepted, Posted, END }

/// <summary>
/// The commission board: tasks that players post for each other. What can be done on it is in the other file of this class.
/// </summary>
public sealed partial class UI_TaskDelegate : UIBase
{
    const float _PAGE_SWITCH_INTERVAL = 0.5f;

    /// <summary>By page.</summary>
    public SceneObject[] uiArrObj_page = [], uiArrObj_choose = [], uiArrObj_unchoose = [];
    public Label uiLabel_info, uiLabel_freeRefresh, uiLabel_refresh, uiLabel_empty;
    public Label[] uiArrLabel_credit = [];
    public UICtrl_TaskDelegate uiCtrl_list;

    EnumTaskDelegatePage _nowPageType = EnumTaskDelegatePage.END;
    float _lastSwitchPageTime;
    int _postDailyCount, _postRefreshCount, _acceptDailyCount, _acceptRefreshCount;
    /// <summary>The player's credit.</summary>
    int _xyz;
    /// <summary>The offers that were shown last.</summary>
    ProtoData_TaskDelegate__waitAcceptList_task[]? _waitAcceptCache;

    bool IsOpen => this.IsAlive() && UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_TaskDelegate);

    public int GetLeftDailyPost() =>
        Math.Max(0, GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_DELE_MAX_PUBLISH_NUM) - _postDailyCount);

    public int GetLeftDailyAccept() =>
        Math.Max(0, _xyz / Math.Max(1, GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_DELE_CREDIT_RATE)) - _acceptDailyCount);

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_TaskDelegate__centerOnId)(in_id => Choose(in_id < 1
            ? EnumTaskDelegatePage.WaitPost
            : EnumTaskDelegatePage.Accepted)));

    public override void Init()
    {
        base.Init();
        _postDailyCount = 0;
        _acceptDailyCount = 0;
        _xyz = 0;
        _waitAcceptCache = null;
        _lastSwitchPageTime = 0;
        _nowPageType = EnumTaskDelegatePage.END;
        foreach (SceneObject page in uiArrObj_page) page.Active = false;
        HintObject__TaskDele.SetOpenShown();
    }

    public void CB_pageWaitPost() => Press(EnumTaskDelegatePage.WaitPost);
    public void CB_pageWaitAccept() => Press(EnumTaskDelegatePage.WaitAccept);
    public void CB_pageAccepted() => Press(EnumTaskDelegatePage.Accepted);
    public void CB_pagePosted() => Press(EnumTaskDelegatePage.Posted);

    public void CB_tip()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm_helpText);
        UIMgr.CmdUI<UICmd_UI_PopConfirm_helpText__setContent>.Send(Localization.Get("UI_DeleHelpTip__title"),
            Localization.Get("Code_UI_DeleHelpTip__intro").Replace('^', '\n'));
    }

    public void BeginDay()
    {
        EnumTaskDelegatePage shown = _nowPageType;
        _nowPageType = EnumTaskDelegatePage.END;
        Choose(shown);
    }

    void Press(EnumTaskDelegatePage page)
    {
        if (Now - _lastSwitchPageTime < _PAGE_SWITCH_INTERVAL) return;
        _lastSwitchPageTime = Now;
        Choose(page);
    }

    void Choose(EnumTaskDelegatePage page)
    {
        if (page == _nowPageType) return;
        _nowPageType = page;
        uiCtrl_list.ClearComponent();
        for (int i = 0; i < uiArrObj_page.Length; i++)
        {
            uiArrObj_page[i].Active = uiArrObj_choose[i].Active = i == (int)page;
            uiArrObj_unchoose[i].Active = i != (int)page;
        }
        uiLabel_empty.Text = "";
        uiLabel_empty.Object.Active = false;
        switch (page)
        {
            case EnumTaskDelegatePage.WaitPost: RequestPostable(); break;
            case EnumTaskDelegatePage.WaitAccept: RequestOffers(); break;
            case EnumTaskDelegatePage.Accepted: RequestAccepted(); break;
            case EnumTaskDelegatePage.Posted: RequestPosted(); break;
        }
    }

    /// <summary>An answer can come when the player has chosen another page.</summary>
    bool Shows(EnumTaskDelegatePage page) => IsOpen && _nowPageType == page;

    static string Text(string key, object value) => GLMisc.Format(Localization.Get(key), value);

    static int Left(string limit, int used) => Math.Max(0, GlobalConfig.Get(limit) - used);

    void RequestPostable() =>
        ServerRequest.Send<Proto_TaskDelegate__waitPostList>(Proto_TaskDelegate__waitPostList.GetUrl(), body =>
        {
            if (body.DATA is not { } list) return;
            _postDailyCount = list.pubNum;
            _postRefreshCount = list.refNum;
            ShowPostable(list.tasks);
        });

    void ShowPostable(int[]? tasks)
    {
        if (!Shows(EnumTaskDelegatePage.WaitPost)) return;
        uiLabel_info.Text = Text("Code_UI_TaskDelegate__post", GetLeftDailyPost());
        uiLabel_freeRefresh.Text = Text("Code_UI_TaskDelegate__freeRefreshLeft",
            Left(GlobalConfigKey.GLOBAL_CONFIG_DELE_REFRESH_NUM, _postRefreshCount));
        uiCtrl_list.RefreshData(tasks);
        SayIfEmpty("Code_UI_TaskDelegate__noWaitPost");
    }

    void RequestOffers() =>
        ServerRequest.Send<Proto_TaskDelegate__waitAcceptList>(Proto_TaskDelegate__waitAcceptList.GetUrl(), body =>
        {
            if (body.DATA is not { } list || !IsOpen) return;
            _acceptDailyCount = list.recNum;
            _acceptRefreshCount = list.refNum;
            ShowCredit(list.creditScore);
            ShowOffers(list.tasks);
        });

    void ShowOffers(ProtoData_TaskDelegate__waitAcceptList_task[]? offers)
    {
        _waitAcceptCache = offers;
        if (!Shows(EnumTaskDelegatePage.WaitAccept)) return;
        uiLabel_info.Text = Text("Code_UI_TaskDelegate__accept", GetLeftDailyAccept());
        uiLabel_refresh.Text = Text("Code_UI_TaskDelegate__refreshLeft",
            Left(GlobalConfigKey.GLOBAL_CONFIG_REWARD_MAX_REFRESH_NUM, _acceptRefreshCount));
        uiCtrl_list.RefreshData(offers);
        SayIfEmpty("Code_UI_TaskDelegate__noWaitAccept");
    }

    void RequestAccepted() => HintObject__TaskDeleRewardAccepted.Proto_getAcceptedList(body =>
    {
        if (body.DATA is not { } list || !IsOpen) return;
        ShowCredit(list.creditScore);
        if (!Shows(EnumTaskDelegatePage.Accepted)) return;
        if (list.deleTasks is { Length: var count })
        {
            uiLabel_info.Text = Text("Code_UI_TaskDelegate__accepted",
                $"{count}/{GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_REWARD_ALL_NUM)}");
        }
        uiCtrl_list.RefreshData(list.deleTasks);
        SayIfEmpty("Code_UI_TaskDelegate__noAccepted");
    });

    /// <summary>Somebody has done what the player had posted.</summary>
    public static void FollowPosted()
    {
        if (UIMgr.GetUI<UI_TaskDelegate>(Name_UI.UI_TaskDelegate) is { } board && board.Shows(EnumTaskDelegatePage.Posted))
            board.RequestPosted();
        else HintObject__TaskDeleRewardPosted.Proto_getPostedList(null);
    }

    void RequestPosted() => HintObject__TaskDeleRewardPosted.Proto_getPostedList(body =>
    {
        if (!Shows(EnumTaskDelegatePage.Posted)) return;
        if (body.DATA is { Length: var count })
        {
            uiLabel_info.Text = Text("Code_UI_TaskDelegate__posted",
                $"{count}/{GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_DELE_ALL_NUM)}");
        }
        uiCtrl_list.RefreshData(body.DATA);
        SayIfEmpty("Code_UI_TaskDelegate__noPosted");
    });

    void ShowCredit(int credit)
    {
        _xyz = credit;
        foreach (Label label in uiArrLabel_credit) label.Text = $"{credit}";
    }

    void SayIfEmpty(string key)
    {
        uiLabel_empty.Object.Active = uiCtrl_list.Count == 0;
        uiLabel_empty.Text = uiCtrl_list.Count == 0 ? Localization.Get(key) : "";
    }
}
