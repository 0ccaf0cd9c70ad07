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

    protected override void Update()
    {
        IReadOnlyList<Touch> touches = Input.Touches;
        if (touches.Count > 0) _byFinger = touches[0].Id is not (Input.LeftButton or Input.RightButton);
        bool byPad = Pads.Active != Pads.None && Pads.Active.Name != TouchControls.DeviceName;
        GLMisc.SetActive(uiObj_cap, byPad || !_byFinger);
        uiLabel_key.Text = byPad ? pad : key;
    }
}
