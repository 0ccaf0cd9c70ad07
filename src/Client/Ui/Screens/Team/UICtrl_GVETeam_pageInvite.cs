namespace Kazro.Client.Ui;

/// <summary>Players to invite into the room.</summary>
public class UICtrl_GVETeam_pageInvite : Component
{
    public void Callback_switch(int in_index) { }
}
