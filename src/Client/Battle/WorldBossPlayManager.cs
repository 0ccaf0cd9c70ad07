namespace Kazro.Client.Battle;

/// <summary>The battle of many against one boss.</summary>
public sealed class WorldBossPlayManager : IDisposable
{
    public void SetRoomId(string roomId) { }

    /// <summary>Joins the room, and tells whether that worked.</summary>
    public void EnterRoom(Action<bool> success) => success(false);

    public void Dispose() { }
}
