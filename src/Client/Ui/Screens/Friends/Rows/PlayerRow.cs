namespace Kazro.Client.Ui;

/// <summary>Base of the rows that show another player by portrait and name.</summary>
public abstract class PlayerRow : UIComponentBase
{
    public UIComponent_portrait uiComponent_portrait;
    public Label uiLabel_name;

    /// <summary>-1 while the row is empty.</summary>
    public int UserId { get; private set; } = -1;

    public string UserName { get; private set; } = "";

    public override void Reset()
    {
        UserId = -1;
        UserName = "";
        uiLabel_name.Text = "";
    }

    public virtual void ShowName(string name)
    {
        UserName = name;
        uiLabel_name.Text = StrangerText.Plain(name);
    }

    public void CB_clickHead() => UIComponent_chat.ShowPlayerPopWindow(UserId);

    protected void ShowPlayer(int userId, int portraitId, int frameId)
    {
        UserId = userId;
        uiComponent_portrait.Init(EnumPortraitType.Other, portraitId, frameId);
    }

    /// <summary>Fetches the player for his portrait. By the time that he comes, the row may show somebody else.</summary>
    protected void ShowPlayer(int userId, Action<Player>? fetched = null)
    {
        ShowPlayer(userId, 0, 0);
        Singleton<PlayerManager>.Get().GetPlayerAsync(userId, player =>
        {
            if (!Shows(userId)) return;
            ShowPlayer(userId, player.Portrait_headId, player.Portrait_frameId);
            fetched?.Invoke(player);
        });
    }

    /// <summary>For what comes late: whether the row is still there, and still this player's.</summary>
    protected bool Shows(int userId) => this.IsAlive() && UserId == userId;
}
