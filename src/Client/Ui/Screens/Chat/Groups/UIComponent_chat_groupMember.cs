namespace Kazro.Client.Ui;

/// <summary>A member of a chat group.</summary>
public sealed class UIComponent_chat_groupMember : PlayerRow
{
    public Label uiLabel_online, uiLabel_offline;

    public bool IsAdmin { get; private set; }

    public override void Reset()
    {
        base.Reset();
        IsAdmin = uiLabel_online.Object.Active = uiLabel_offline.Object.Active = false;
    }

    public void Init(int userId, bool isAdmin, bool isOnline)
    {
        IsAdmin = isAdmin;
        ShowName($"{userId}");
        ShowPlayer(userId, player => ShowName(player.Name.Length > 0 ? player.Name : UserName));
        RefreshOnlineStatus(isOnline ? 1 : 0);
    }

    public override void ShowName(string name)
    {
        base.ShowName(name);
        if (IsAdmin) uiLabel_name.Text = $"[f01010]{uiLabel_name.Text}[-]";
    }

    public void RefreshOnlineStatus(int status)
    {
        uiLabel_online.Object.Active = status == 1;
        uiLabel_offline.Object.Active = status == 0;
    }
}
