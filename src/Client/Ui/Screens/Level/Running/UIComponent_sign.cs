namespace Kazro.Client.Ui;

/// <summary>A number on a level's map.</summary>
public sealed class UIComponent_sign : UIComponentBase
{
    public Label uiLabel_number;

    public override void Reset() { }
    public void Init(int in_idx) => uiLabel_number.Text = $"{in_idx}";
    public void Callback_setPos(int in_posx, int in_posy) => GLMisc.SetLocalXY(Transform, in_posx, in_posy);
}
