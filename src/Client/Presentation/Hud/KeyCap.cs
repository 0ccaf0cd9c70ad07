using System.Text.RegularExpressions;

namespace Kazro.Client.Presentation;

/// <summary>
/// Writes on a button of the battle or the street what works it: its key, its name on a pad in use, and nothing for fingers.
/// </summary>
public sealed partial class KeyCap : Component
{
    public string key = "", pad = "";
    public Label uiLabel_key;
    public SceneObject uiObj_cap;

    static bool _byFinger;

    /// <summary>The last touch was a finger's, not the mouse's.</summary>
    internal static bool IsByFinger
    {
        get
        {
            IReadOnlyList<Touch> touches = Input.Touches;
            if (touches.Count > 0) _byFinger = touches[0].Id is not (Input.LeftButton or Input.RightButton);
            return _byFinger;
        }
    }

    static bool IsByPad => Pads.InHand != Pads.None;

    /// <summary>Of "{E キー|A ボタン}" in a text leaves the words for keyboard and screen, or those for a pad.</summary>
    public static string NameKeys(string text) => Choice().Replace(text, IsByPad ? "$2" : "$1");

    protected override void Update()
    {
        uiLabel_key.Text = IsByPad ? pad : IsByFinger ? "" : key;
        GLMisc.SetActive(uiObj_cap, uiLabel_key.Text.Length > 0);
    }

    [GeneratedRegex(@"\{([^{}|]*)\|([^{}|]*)\}")]
    private static partial Regex Choice();
}
