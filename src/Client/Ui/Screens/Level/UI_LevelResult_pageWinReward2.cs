namespace Kazro.Client.Ui;

/// <summary>The rewards of a won level.</summary>
public class UI_LevelResult_pageWinReward2 : Component
{
    /// <summary>The item of a buddy gained in the level, which is shown after it.</summary>
    public static int ShowNewBuddyItemId { get; set; }
}
