namespace Kazro.Client.Ui;

/// <summary>The clock and the pause button of a level.</summary>
public sealed class UI_Level : UIBase
{
    /// <summary>The level can't be paused now.</summary>
    public static bool Disabled { get; set; }
}
