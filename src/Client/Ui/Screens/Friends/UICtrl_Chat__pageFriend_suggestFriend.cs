namespace Kazro.Client.Ui;

/// <summary>The players that the server suggests as friends, or has found.</summary>
public sealed class UICtrl_Chat__pageFriend_suggestFriend()
    : WindowedList<UIComponent_chat_suggestFriend, ProtoData_Friend__PortraitBar>(pitch: 114, rows: 12, rowsInView: 5.1f)
{
    public SceneObject uiObj_nobody;

    public void RefreshData(Proto_Friend__getSuggestFriend answer) =>
        Show((answer.LIST ?? []).Where(static one => one is not null)
            .Select(static one => new ProtoData_Friend__PortraitBar(one)));

    public void RefreshData(Proto_Friend__searchUser answer) =>
        Show((answer.USER_DATA ?? []).Where(static one => one?.user_id > 0)
            .Select(static one => new ProtoData_Friend__PortraitBar(one)));

    public void RemoveRequestItem(int userId) => Remove(userId);

    protected override int IdOf(ProtoData_Friend__PortraitBar player) => player.user_id;

    protected override void Fill(UIComponent_chat_suggestFriend row, ProtoData_Friend__PortraitBar player, int index) =>
        row.Init(player);

    void Show(IEnumerable<ProtoData_Friend__PortraitBar> players)
    {
        ResetPanelPosition();
        Rebuild(players);
        uiObj_nobody.Active = GetCount() == 0;
    }
}
