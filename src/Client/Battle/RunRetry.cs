namespace Kazro.Client.Battle;

/// <summary>
/// The question after a refused request on which a run waits: without it the player would stand in a world where nothing goes on.
/// </summary>
static class RunRetry
{
    /// <summary>What the other button says.</summary>
    public const string LeaveKey = "UI_RunRetry__leave", SkipKey = "UI_RunRetry__skip";

    public static void Ask(Action again, string otherKey, Action other) =>
        UI_PopConfirm.Ask(Localization.Get("UI_RunRetry__question"), "UI_RunRetry__again", again, otherKey, other);
}
