namespace Kazro.Client.Ui;

/// <summary>The player's friends.</summary>
public sealed class UICtrl_Chat__pageFriend_friend() : RowList<UIComponent_chat_friend>(columns: 1, stepX: 0, stepY: 114)
{
    /// <summary>Chooses that friend, or the first.</summary>
    public void RefreshData(List<ProtoData_Friend_Info> listFriend, int choosedUid)
    {
        ClearComponent();
        foreach (ProtoData_Friend_Info friend in listFriend) AddRow(friend.friend_id)?.Init(friend);
        (RowOf(choosedUid) ?? _listComponent.FirstOrDefault())?.DoClicked();
    }

    public void CallBack_setChoosed(int userId)
    {
        foreach (UIComponent_chat_friend row in Rows) row.SetChoose(row.UserId == userId);
    }

    public void CallBack_ShowNewMessageFlag(int userId) => RowOf(userId)?.ShowNewMessageIcon();
    public void CallBack_RecvFriendPoint(int userId) => RowOf(userId)?.RecvFriendPoint();
    public void CallBack_refreshSpecialInterest(int userId, bool specialAttention) =>
        RowOf(userId)?.UpdateSpecialAttention(specialAttention);

    UIComponent_chat_friend? RowOf(int userId) => _listComponent.Find(row => row.UserId == userId);
}
