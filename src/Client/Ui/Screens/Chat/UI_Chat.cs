namespace Kazro.Client.Ui;

/// <summary>The chat window.</summary>
public class UI_Chat : Component
{
    public enum EnumChatPage { World, System, Private, Guild, Friend, Team, Bubble, END }

    /// <summary>The window, while it is open.</summary>
    public static UI_Chat? Shown => UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat);

    public EnumChatPage NowPage => EnumChatPage.END;

    /// <summary>Whose conversation is shown, -1 for none.</summary>
    public int GetNowTalkingUserId() => -1;

    /// <summary>Sends a link to an item.</summary>
    public void CallBack_insertShareItem(ProtoData_Item item) { }

    public void CallBack_insertShareTalent(Buddy? buddy) { }

    public void CallBack_insertShareBuddy(Buddy? buddy, int level, int awaken, int attack, int life, int modelId, int cvAll, int cvNow) { }
}
