namespace Kazro.Client.Ui;

/// <summary>A window over the lobby. It gathers what the player says; the lobby does the asking.</summary>
public abstract class LobbyPage : Component
{
    const string OPEN_CLIP = "UI_CommonPop_open";

    public StatePlayer uiAnimator;

    public bool IsUp { get => Coop.IsShown(Object); set => Coop.Show(Object, value); }

    public void Open()
    {
        IsUp = true;
        uiAnimator.PlayClip(OPEN_CLIP);
        Init();
    }

    public abstract void Init();
    public virtual void CB_cancel() => IsUp = false;
}
