namespace Kazro.Client.Progress;

/// <summary>Which features the player has reached.</summary>
public sealed class SystemOpenManager : IDisposable
{
    public bool IsSystemOpen(EnumSystemOpen in_sys) => true;
    public void Dispose() { }
}
