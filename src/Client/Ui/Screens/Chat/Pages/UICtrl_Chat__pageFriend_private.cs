namespace Kazro.Client.Ui;

/// <summary>The players who are no friends and with whom there is a conversation.</summary>
public sealed class UICtrl_Chat__pageFriend_private()
    : WindowedList<UIComponent_chat_private, int>(pitch: 114, rows: 10, rowsInView: 4.3f)
{
    int _chosen;

    /// <param name="isExpected">A conversation with him begins, if there was none.</param>
    public void RefreshData(int choosedUid, bool isExpected)
    {
        _chosen = 0;
        Rebuild(Singleton<MessageManager>.Get().GetPrivatePeerMessageUser());
        if (isExpected && findIndex(choosedUid) < 0) Append(choosedUid);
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

    /// <summary>A line has come or gone: whoever has no row yet gets one, with a mark if he has written.</summary>
    public void CallBack_ShowNewMessageFlag(int userId)
    {
        if (findIndex(userId) < 0) Append(userId);
        if (Singleton<MessageManager>.Get().IsPrivateHaveNewMessage(userId)) RowOf(userId)?.ShowNewMessageIcon();
    }

    protected override int IdOf(int userId) => userId;

    protected override void Fill(UIComponent_chat_private row, int userId, int index)
    {
        row.Init(userId);
        row.SetChoose(userId == _chosen);
    }
}
