namespace Kazro.Client.Progress;

/// <summary>Begins tutorials when their time has come.</summary>
public sealed class TutorialManager : IDisposable
{
    public void UpdateMe() { }

    /// <summary>The pad keys that the running tutorial takes away, none without such a tutorial.</summary>
    public List<string>? GetNowTutorialDisabledJoystickKey_returnNotSafe() => null;

    public void Dispose() { }
}
