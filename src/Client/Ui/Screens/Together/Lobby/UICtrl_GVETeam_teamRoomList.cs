namespace Kazro.Client.Ui;

/// <summary>The rooms that the player could join, the oldest first.</summary>
public sealed class UICtrl_GVETeam_teamRoomList() : ScrolledList<UIComponent_TeamRoom>(nameof(UIComponent_TeamRoom))
{
    public SceneObject uiObj_nobody;

    public void RefreshData(List<GVETeam_teamRoom?>? rooms)
    {
        IEnumerable<GVETeam_teamRoom>? others = rooms?.OfType<GVETeam_teamRoom>()
            .Where(static room => !room.team.Exists(static member => member.userId == Coop.Master.UserID))
            .OrderBy(static room => room.roomId);
        Fill(others, static room => room.roomId, static (row, room) => row.Init(room));
        uiObj_nobody.Active = Rows.Count == 0;
    }

    protected override Vector2 PlaceOf(int index) => new(86, 65 - 180 * index);
}
