namespace Kazro.Client.Ui;

/// <summary>Shows a video on the texture of a screen.</summary>
public sealed class UITelescreen : Telescreen
{
    protected override void Show(Texture picture) { if (GetComponent<TextureWidget>() is { } widget) widget.Texture = picture; }
}
