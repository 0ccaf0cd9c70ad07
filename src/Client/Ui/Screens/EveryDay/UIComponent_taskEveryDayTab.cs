namespace Kazro.Client.Ui;

/// <summary>A tab of the hubs: its caption, and a dot while something waits behind it.</summary>
public sealed class UIComponent_taskEveryDayTab : UIComponentBase
{
    public Label[] uiLabel_texts = [];
    public UIRedDot uiRedDot;

    public UI_TaskEveryDay.Tab Tab { get; private set; } = new();
    public int Level { get; private set; }

    public override void Reset() { }

    public void Init(UI_TaskEveryDay.Tab tab, int level)
    {
        Tab = tab;
        Level = level;
        if (tab.LocalizeKey.Length > 0) UpdateText(Localization.Get(tab.LocalizeKey));
        UpdateHint();
    }

    public void UpdateText(string text)
    {
        foreach (Label label in uiLabel_texts) label.Text = text;
    }

    public void UpdateHint()
    {
        // Sign-in programmes come and go with the server, so the tree of dots has no path for each.
        bool isAll = Tab.Type == UI_TaskEveryDay.PageType.LimitedSign;
        bool isOne = Tab.Type == UI_TaskEveryDay.PageType.LimitedSignPage;
        uiRedDot.uiObj_redDot!.Active = (Singleton<EveryDayTaskManager>.Get().LimitedSignInfo ?? [])
            .Any(sign => (isAll || (isOne && sign.id == Tab.intExtra)) && sign.flag
                && sign.count < ClientCsvCacheSystem.Get_signInLimit(sign.id)?.act_days);
        uiRedDot.SetHintPath(isAll || isOne ? null : Tab.HintPaths);
    }
}
