namespace Kazro.Client.Presentation;

/// <summary>The names over the heads of players and things.</summary>
public sealed class UIPlayerNameMgr : Component
{
    public void Clear() { }
    public void ShowName() { }
    public void HideName() { }
    public void NearPlayerRename(int in_userID, string in_name) { }
}
