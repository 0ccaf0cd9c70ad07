namespace Kazro.Client.App;

/// <summary>The player's settings and what they change.</summary>
public sealed class GameSettingManager : IDisposable
{
    public void Init() { }
    public void Term() { }

    /// <summary>Shows the main render target that was drawn last.</summary>
    public void SwapMainRT() { }

    public void Dispose() { }
}
