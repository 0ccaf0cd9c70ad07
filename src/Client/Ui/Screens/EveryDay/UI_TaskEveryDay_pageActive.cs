namespace Kazro.Client.Ui;

/// <summary>The day's score.</summary>
public class UI_TaskEveryDay_pageActive : Component
{
    /// <summary>Chests that the score opens.</summary>
    public const int NUMBER_REWARD = 4;
}
