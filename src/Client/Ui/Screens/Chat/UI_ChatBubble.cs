namespace Kazro.Client.Ui;

/// <summary>The chat that floats over the city.</summary>
public class UI_ChatBubble : Component
{
    /// <summary>Renames a partner in the list of private chats.</summary>
    public void UpdateNearPlayerName(int in_userID, string in_name) { }
}
