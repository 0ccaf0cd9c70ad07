namespace Kazro.Client.Presentation;

/// <summary>
/// Writes on a button of the battle what works it: its key, its name on a pad while one is used, and nothing for fingers.
/// </summary>
public sealed class KeyCap : Component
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

    protected override void Update()
    {
        bool byPad = Pads.Active != Pads.None && Pads.Active.Name != TouchControls.DeviceName;
        uiLabel_key.Text = byPad ? pad : IsByFinger ? "" : key;
        GLMisc.SetActive(uiObj_cap, uiLabel_key.Text.Length > 0);
    }
}
