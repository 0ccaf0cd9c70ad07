namespace Kazro.Client.Story;

/// <summary>Plays a story scene.</summary>
public class DramaAgent : Component
{
    /// <summary>Keeps whether a story has hidden the interface.</summary>
    public static void SetUiManualStatus(bool in_show) { }
}
