namespace Kazro.Client.Ui;

/// <summary>The talents of a buddy.</summary>
public class UI_Character_talent : Component
{
    /// <summary>Nothing is unfolding.</summary>
    public bool IsNormalState() => false;

    public void CallBack_talentTooltipTryActive(int in_talentId) { }
}
