namespace Kazro.Client.App;

/// <summary>What the platform says of the account.</summary>
public sealed class SDKManager : IDisposable
{
    /// <summary>Sent with the socket login; this edition never sets it.</summary>
    public int AntiAddi { get; set; }

    public void Dispose() { }
}
