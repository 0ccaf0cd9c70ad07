namespace Kazro.Client.Ui;

/// <summary>A player who was suggested or found.</summary>
public sealed record ProtoData_Friend__PortraitBar(int user_id, string user_name, int buddyid,
    string reason, int portrait, int box)
{
    public ProtoData_Friend__PortraitBar(ProtoData_Friend__getSuggestFriend one)
        : this(one.user_id, one.user_name, one.buddyid, one.reason, 0, 0) { }
    public ProtoData_Friend__PortraitBar(ProtoData_Friend__searchUser one)
        : this(one.user_id, one.user_name, 0, "", one.portrait, one.box) { }
}

/// <summary>A player who could become a friend.</summary>
public sealed class UIComponent_chat_suggestFriend : PlayerRow
{
    public Label uiLabel_reason;

    public void Init(ProtoData_Friend__PortraitBar player)
    {
        if (player.portrait != 0 || player.box != 0) ShowPlayer(player.user_id, player.portrait, player.box);
        else ShowPlayer(player.user_id);
        ShowName(player.user_name);
        uiLabel_reason.Text = player.reason.Length > 0
            ? StrangerText.Plain(player.reason)
            : StrangerText.Format("UI_Clearance_0__userid", UserId);
    }

    public void CB_add() => UI_RequestAddFriend.Open(UserId, "");
}
