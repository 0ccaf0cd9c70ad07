namespace Kazro.Client.Ui;

/// <summary>The lobby of co-op rooms.</summary>
public class UI_GVETeam : Component
{
    public void Callback_joinRoom(Protocol.TeamInfo? in_teamInfo, int in_result) { }
    public void CB_refreshRoomList() { }

    /// <summary>The list shows what a search has found.</summary>
    public void ShowOnlyRoom(GVETeam_teamRoom? room) { }
}
