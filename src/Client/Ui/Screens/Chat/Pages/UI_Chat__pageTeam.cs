namespace Kazro.Client.Ui;

/// <summary>The chat of the co-op room that the player is in.</summary>
public sealed class UI_Chat__pageTeam : ChatPage
{
    public Label uiLabel_id;

    public override CHAT_TYPE? Channel => CHAT_TYPE.Team;

    /// <summary>Says so when not.</summary>
    public static bool IsInTeam()
    {
        bool isInTeam = Singleton<MultiGroupPlayManager>.Get().InTeam;
        if (!isInTeam) UI_FloatText.Say("UI_Chat__teamNone");
        return isInTeam;
    }

    public override void SendInputMessage(string text)
    {
        if (IsInTeam()) Chat.SendTeamChatMessage(text);
    }

    protected override void Fill()
    {
        if (!IsInTeam()) return;
        long teamId = Singleton<MultiGroupPlayManager>.Get().TeamID;
        uiLabel_id.Text = $"{Localization.Get("UI__ID")}: {teamId}";
        ShowLines(Chat.GetTeamMessage(teamId), UI_Chat.EnumChatPage.Team);
    }
}
