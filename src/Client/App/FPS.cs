namespace Kazro.Client.App;

/// <summary>The frame rate over the game, for developers.</summary>
public sealed class FPS : DevInfo
{
    float accum;
    int frames;

    public static FPS? Instance { get; private set; }

    public void Show(bool show)
    {
        if (infoLabel != null) infoLabel!.IsOn = show;
        IsOn = show;
    }

    protected override void OnCreated() => Instance = this;

    protected override void RefreshInfo()
    {
        accum += Clock.Scale / Clock.UnscaledDelta;
        frames++;
    }

    protected override void ShowInfo()
    {
        if (infoLabel != null) infoLabel!.Text = FormattableString.Invariant($"FPS: {accum / frames:F2}");
        accum = frames = 0;
    }
}
