namespace Kazro.Client.Ui;

/// <summary>Asks for the password of a room.</summary>
public sealed class UICtrl_GVETeam_pageVerify : LobbyPage
{
    public InputField uiInput_pwd;

    public override void Init() => uiInput_pwd.Value = "";

    public void CB_confirm()
    {
        if (Coop.Lobby is not { } lobby) return;
        IsUp = false;
        lobby.Callback_verify(uiInput_pwd.Value);
    }
}
