namespace Kazro.Client.Ui;

/// <summary>The name over a thing that can be used.</summary>
public sealed class UIComponent_interActiveObject : UIComponentBase
{
    public Label uiLabel_name;

    public override void Reset() => uiLabel_name.Text = "";
}
