namespace Kazro.Client.Ui;

/// <summary>The players who are no friends and with whom there is a conversation.</summary>
public sealed class UICtrl_Chat__pageFriend_private()
    : WindowedList<UIComponent_chat_private, int>(pitch: 114, rows: 10, rowsInView: 4.3f)
{
    int _chosen;

    public void RefreshData(int choosedUid)
    {
        _chosen = 0;
        Rebuild(Singleton<MessageManager>.Get().GetPrivatePeerMessageUser());
        (Reach(choosedUid) ?? Rows.FirstOrDefault())?.DoClicked();
    }

    public void CallBack_enterPrivateChat(int userId, string userName)
    {
        if (findIndex(userId) < 0) Append(userId);
        Reach(userId)?.DoClicked();
    }

    public void CallBack_setChoosed(int userId)
    {
        _chosen = userId;
        foreach (UIComponent_chat_private row in Rows) row.SetChoose(row.UserId == userId);
    }

    /// <summary>Somebody who writes for the first time gets a row.</summary>
    public void CallBack_ShowNewMessageFlag(int userId)
    {
        if (findIndex(userId) < 0) Append(userId);
        RowOf(userId)?.ShowNewMessageIcon();
    }

    protected override int IdOf(int userId) => userId;

    protected override void Fill(UIComponent_chat_private row, int userId, int index)
    {
        row.Init(userId);
        row.SetChoose(userId == _chosen);
    }
}
