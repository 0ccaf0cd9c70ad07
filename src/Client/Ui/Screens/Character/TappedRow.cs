namespace Kazro.Client.Ui;

/// <summary>A row of a list that is chosen by a tap.</summary>
public abstract class TappedRow : UIComponentBase, ITapHandler, IDragHandler
{
    Tap _tap;

    public abstract void CB_Click();

    public override void Reset() => _tap = default;

    public void OnDrag(Vector2 delta) => _tap.Drag(delta);

    public void OnPress(bool pressed)
    {
        if (!_tap.Press(pressed)) return;
        InterfaceSounds.Want(InterfaceSound.Press);
        CB_Click();
    }
}
