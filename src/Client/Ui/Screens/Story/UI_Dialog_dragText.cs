namespace Kazro.Client.Ui;

/// <summary>Lies over the text of a line, which can be dragged: a tap counts as one on the screen, a drag doesn't.</summary>
public sealed class UI_Dialog_dragText : Component, IClickHandler
{
    public void OnClick() => GetComponentAbove<UI_Dialog>()?.CB_clickBG();
}
