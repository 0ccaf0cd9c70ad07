namespace Kazro.Client.Ui;

/// <summary>The column of players to whom a bubble can go.</summary>
public sealed class UICtrl_privateChatList()
    : WindowedList<UIComponent_privateChatPortrait, Player>(pitch: 100, rows: 10, rowsInView: 5)
{
    int _chosen;

    public void RefreshData(List<Player> listNearPlayer, int choosedUid)
    {
        Rebuild(listNearPlayer);
        (Reach(choosedUid) ?? Rows.FirstOrDefault())?.DoClicked();
    }

    public void AddNewMsgComponent(Player player)
    {
        Append(player);
        CallBack_ShowNewMessageFlag(player.UserID);
    }

    public void CallBack_setChoosed(int userId)
    {
        _chosen = userId;
        foreach (UIComponent_privateChatPortrait row in Rows) row.SetChoose(row.UserId == userId);
    }

    public void CallBack_ShowNewMessageFlag(int userId) => RowOf(userId)?.ShowNewMessageIcon();

    public void UpdateNearPlayerName(int userId, string name) => RowOf(userId)?.ShowName(name);

    protected override int IdOf(Player player) => player.UserID;

    protected override void Fill(UIComponent_privateChatPortrait row, Player player, int index)
    {
        row.Init(player);
        row.SetChoose(player.UserID == _chosen);
    }
}
