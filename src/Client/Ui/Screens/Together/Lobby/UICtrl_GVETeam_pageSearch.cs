namespace Kazro.Client.Ui;

/// <summary>Asks for the number of a room.</summary>
public sealed class UICtrl_GVETeam_pageSearch : LobbyPage
{
    public InputField uiInput_id;

    public override void Init() => uiInput_id.Value = "";

    public void CB_confirm()
    {
        if (uiInput_id.Value.Length == 0) UI_FloatText.Tell(Name_FloatText.TeamIDNoNull);
        else if (Coop.Lobby is { } lobby)
        {
            IsUp = false;
            lobby.Callback_search(uiInput_id.Value);
        }
    }
}
