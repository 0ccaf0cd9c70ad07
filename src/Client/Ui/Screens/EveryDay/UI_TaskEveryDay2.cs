namespace Kazro.Client.Ui;

/// <summary>The player's cards and his growth fund.</summary>
public sealed class UI_TaskEveryDay2 : ProgrammeHub
{
    public override void Init()
    {
        base.Init();
        Build();
    }

    protected override void refreshPage(UI_TaskEveryDay.Tab tab, SceneObject page)
    {
        page.GetComponent<CardPage>()?.Refresh(false);
        page.GetComponent<UI_TaskEveryDay_pageGrowthFund>()?.Refresh();
    }
}
