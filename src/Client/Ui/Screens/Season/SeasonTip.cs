namespace Kazro.Client.Ui;

/// <summary>Base of the season's three tables.</summary>
public abstract class SeasonTip : UIBase
{
    public MoreIndicator uiScript_more;

    protected static IntegralPlayManager Play => Singleton<IntegralPlayManager>.Get();

    public override void Init()
    {
        base.Init();
        refresh();
    }

    public void CB_close() => closeMe();

    protected abstract void refresh();
}
