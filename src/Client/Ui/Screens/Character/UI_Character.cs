namespace Kazro.Client.Ui;

/// <summary>The buddies and all that can be done for them.</summary>
public class UI_Character : Component
{
    public void BackRefreshUI() { }
    /// <summary>Nothing is unfolding.</summary>
    public bool IsNormalState() => false;
    public bool IsUIContentShow() => false;
    /// <summary>Makes the rows of the buddies.</summary>
    public void Refresh_buddyList(bool in_show) { }
}
