namespace Kazro.Client.Ui;

/// <summary>The requests for friendship that wait for the player's answer.</summary>
public sealed class UICtrl_Chat__pageFriend_waitAddFriend()
    : WindowedList<UIComponent_chat_waitAcceptFriend, ProtoData_Friend_getRequestList>(pitch: 166, rows: 10, rowsInView: 4.2f)
{
    public SceneObject uiObj_nobody;

    /// <param name="update">The list stays where it stands.</param>
    public void RefreshData(bool update)
    {
        if (!update)
        {
            ResetPanelPosition();
            ClearComponent();
        }
        Replace(Singleton<FriendManager>.Get().RequestLists);
        uiObj_nobody.Active = GetCount() == 0;
    }

    public void RemoveRequestItem(int userId)
    {
        Remove(userId);
        uiObj_nobody.Active = GetCount() == 0;
    }

    protected override int IdOf(ProtoData_Friend_getRequestList request) => request.user_id;

    protected override void Fill(UIComponent_chat_waitAcceptFriend row, ProtoData_Friend_getRequestList request, int index) =>
        row.Init(request);
}
