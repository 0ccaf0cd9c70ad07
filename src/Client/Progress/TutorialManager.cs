namespace Kazro.Client.Progress;

/// <summary>Begins tutorials when their time has come.</summary>
public sealed class TutorialManager : IDisposable
{
    public void UpdateMe() { }
    public void Dispose() { }
}
