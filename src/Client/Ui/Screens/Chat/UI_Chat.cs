namespace Kazro.Client.Ui;

/// <summary>The chat window.</summary>
public class UI_Chat : Component
{
    /// <summary>Whose conversation is shown, -1 for none.</summary>
    public int GetNowTalkingUserId() => -1;

    /// <summary>Sends a link to an item.</summary>
    public void CallBack_insertShareItem(ProtoData_Item item) { }
}
