namespace Kazro.Client.World;

/// <summary>The other players in the city.</summary>
public sealed class CitySyncManager : IDisposable
{
    public void NearPlayerRename(int in_userID, string in_name, int in_titleID) { }

    /// <summary>Shows or hides them as the settings say now.</summary>
    public void CheckShowPlayers() { }

    public void Dispose() { }
}
