namespace Kazro.Client.Ui;

using Tab = UI_TaskEveryDay.Tab;
using PageType = UI_TaskEveryDay.PageType;

/// <summary>A column of tabs, two levels deep, beside the page of the chosen one.</summary>
public abstract class ProgrammeHub : UIBase
{
    const int MAX_TAB_LEVEL = 2;

    /// <summary>By display type.</summary>
    public UI_TaskEveryDay.TabTemplate[] uiArrObj_tabTemplates = [];
    public UI_TaskEveryDay.PageTemplate[] uiArrObj_pageTemplates = [];
    public List<Tab> uiArrObj_tabs = [];
    public UILayoutTable uiTable_tabs;

    /// <summary>Those that are shown, each parent before its children.</summary>
    protected readonly List<UIComponent_taskEveryDayTab> _tabs = [];
    /// <summary>By display type and level; none until the first build.</summary>
    Stack<UIComponent_taskEveryDayTab>?[,]? _tabPool;
    string _selected = "";

    protected static EveryDayTaskManager Programmes => Singleton<EveryDayTaskManager>.Get();
    protected bool IsBuilt => _tabPool is not null;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_TaskEveryDay__goPage)((pageType, intExtra) => cmd_goPage((PageType)pageType, intExtra)));
        registerDelegateFunc((UICmd_UI_TaskEveryDay__refresh)cmd_refresh);
    }

    public override void BackRefreshUI()
    {
        setupDelegateCmd();  // the other hub may have taken the commands
        cmd_refresh();
    }

    public void CB_close() => closeMe();

    public void onClickTab(Tab tab, SceneObject go) => selectTab(tab, false);

    public SceneObject? findPage(PageType pageType) =>
        Array.Find(uiArrObj_pageTemplates, page => page.PageType == pageType)?.uiObj_page;

    /// <summary>Lets the page of a tab show what is now; it is active.</summary>
    protected abstract void refreshPage(Tab tab, SceneObject page);
    protected virtual IEnumerable<Tab> customTabs() => [];
    protected virtual bool filterTab(Tab tab) => true;
    protected virtual void initTab(UIComponent_taskEveryDayTab widget) { }

    protected void Build()
    {
        foreach (SceneObject template in uiArrObj_tabTemplates.SelectMany(static template => template.uiArrObj_class))
            template.Active = false;
        foreach (UI_TaskEveryDay.PageTemplate page in uiArrObj_pageTemplates) page.uiObj_page.Active = false;
        _tabPool ??= new Stack<UIComponent_taskEveryDayTab>?[uiArrObj_tabTemplates.Length, MAX_TAB_LEVEL];
        uiTable_tabs.sorting = UILayoutTable.Sorting.Custom;
        uiTable_tabs.onCustomSort = (a, b) => PlaceOf(a) - PlaceOf(b);
        _selected = uiArrObj_tabs[0].GetIndex();
        refresh();

        int PlaceOf(Transform tab) => _tabs.FindIndex(widget => widget.Transform == tab);
    }

    /// <param name="intExtra">0 for the first tab of the type.</param>
    protected virtual void cmd_goPage(PageType pageType, int intExtra) =>
        selectTab(_tabs.Find(widget => widget.Tab.Type == pageType && (intExtra == 0 || widget.Tab.intExtra == intExtra))?.Tab,
            false);

    void cmd_refresh()
    {
        if (IsBuilt) refresh();
    }

    protected virtual void refresh()
    {
        foreach (UIComponent_taskEveryDayTab widget in _tabs) returnTab(widget);
        _tabs.Clear();
        newTabs([.. uiArrObj_tabs.Concat(customTabs()).Where(filterTab).OrderBy(static tab => tab.sortOrder)], PageType.Root, 0);
        uiTable_tabs.repositionNow = true;
        selectTab(findTab(_selected), true);
    }

    void newTabs(Tab[] tabs, PageType parent, int level)
    {
        foreach (Tab tab in tabs.Where(tab => tab.Parent == parent))
        {
            newTab(tab, level);
            if (level + 1 < MAX_TAB_LEVEL) newTabs(tabs, tab.Type, level + 1);
        }
    }

    void newTab(Tab tab, int level)
    {
        UIComponent_taskEveryDayTab widget = fetchTab(tab, level);
        widget.Object.Active = true;  // its dot only takes paths once it has been created
        widget.Init(tab, level);
        EventTrigger trigger = widget.GetComponent<EventTrigger>()!;
        trigger.Click.Clear();
        trigger.Click.Add(() => onClickTab(tab, widget.Object));
        widget.Object.Active = level == 0;
        GLMisc.SetButtonEnable(widget.Object, true, false);
        initTab(widget);
        _tabs.Add(widget);
    }

    Stack<UIComponent_taskEveryDayTab> PoolOf(Tab tab, int level) => _tabPool![(int)tab.DisplayType, level] ??= [];

    UIComponent_taskEveryDayTab fetchTab(Tab tab, int level)
    {
        SceneObject template = uiArrObj_tabTemplates[(int)tab.DisplayType].uiArrObj_class[level];
        if (!PoolOf(tab, level).TryPop(out UIComponent_taskEveryDayTab? widget))
            widget = Objects.Copy(template.GetComponent<UIComponent_taskEveryDayTab>()!, template.Transform.Parent);
        widget.Object.Name = tab.Type.ToString();
        return widget;
    }

    void returnTab(UIComponent_taskEveryDayTab widget)
    {
        widget.Object.Active = false;
        widget.Object.Name = "recycled";
        PoolOf(widget.Tab, widget.Level).Push(widget);
    }

    Tab? findTab(string key) => findTabComp(key)?.Tab;
    Tab? findTab(PageType pageType) => findTabComp(pageType)?.Tab;
    UIComponent_taskEveryDayTab? findTabComp(string key) => _tabs.Find(widget => widget.Tab.GetIndex() == key);
    UIComponent_taskEveryDayTab? findTabComp(PageType pageType) => _tabs.Find(widget => widget.Tab.Type == pageType);

    List<UIComponent_taskEveryDayTab> findChildrenTabComps(PageType parentType) =>
        _tabs.FindAll(widget => widget.Tab.Parent == parentType);

    void selectTab(Tab? tab, bool forceUpdate)
    {
        if (tab is null or { Type: PageType.Root }) return;
        if (findChildrenTabComps(tab.Type) is [var child, ..]) tab = child.Tab;
        Tab? previous = findTab(_selected);
        if ((tab == previous && !forceUpdate) || !filterTab(tab)) return;
        if (previous is not null) toggleTab(previous, false);
        // All of them: the page of a programme that has just been finished has lost its tab.
        foreach (UI_TaskEveryDay.PageTemplate other in uiArrObj_pageTemplates)
            if (other.PageType != tab.Type) other.uiObj_page.Active = false;
        _selected = tab.GetIndex();
        toggleTab(tab, true);
        if (findPage(tab.Type) is not { } page) return;
        page.Active = true;
        refreshPage(tab, page);
    }

    void toggleTab(Tab tab, bool toggle)
    {
        if (findTabComp(tab.GetIndex()) is not { } widget) return;
        GLMisc.SetButtonEnable(widget.Object, !toggle, false);
        if (findTab(tab.Parent) is { } parent) toggleTab(parent, toggle);
        foreach (UIComponent_taskEveryDayTab child in findChildrenTabComps(tab.Type))
        {
            child.Object.Active = toggle;
            uiTable_tabs.repositionNow = true;
        }
    }
}
