namespace Kazro.Client.Ui;

/// <summary>Base of the guild window's pages, and of the panels that lie over them.</summary>
public abstract class GuildPage : Component
{
    /// <summary>The window that the page lies in; none once it has closed.</summary>
    protected UI_Guild? Window =>
        this.IsAlive() && UI_Guild.Shown is { } window && Transform.IsBelow(window.Transform) ? window : null;

    protected static PackageSystem Bag => Singleton<PlayerManager>.Get().Master.PackageSubSystem;

    /// <summary>Each time that it is shown.</summary>
    public abstract void Init();

    /// <summary>The page is shown while a day begins: what that changes is shown anew, and all else stays as it is.</summary>
    public virtual void BeginDay() { }

    /// <summary>Shows a panel.</summary>
    public void Open()
    {
        Object.Active = true;
        Init();
    }

    /// <summary>A request whose answer only matters while the window is open.</summary>
    protected void Ask<T>(string url, Action<T> accepted, params object[] formArgs)
        where T : Proto_Base, new() => Ask(url, accepted, static () => { }, formArgs);

    /// <summary>The same, with something to do after a refusal: what the page shows may be out of date.</summary>
    protected void Ask<T>(string url, Action<T> accepted, Action refused, params object[] formArgs) where T : Proto_Base, new() =>
        ServerRequest.Send<T>(url, body =>
        {
            if (Window is not null) accepted(body);
        }, () =>
        {
            if (Window is not null) refused();
        }, formArgs);
}
