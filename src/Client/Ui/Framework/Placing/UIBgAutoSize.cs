namespace Kazro.Client.Ui;

/// <summary>Makes a background as wide as its text needs.</summary>
public sealed class UIBgAutoSize : Component
{
    [Optional] public Label? uiLabel_text;
    [Optional] public Sprite? uiSprite_bg;
    /// <summary>Units that a background centred on its text is wider than it.</summary>
    public int centerBgIncre = 30;

    int _bgIncre;

    /// <summary>For whoever has changed the text.</summary>
    public void refresh()
    {
        if (uiLabel_text == null || uiSprite_bg == null) return;
        if (uiLabel_text!.Key.Length > 0) uiLabel_text.Key = uiLabel_text.Key;
        float aside = MathF.Abs(uiSprite_bg!.Transform.LocalPosition.X - uiLabel_text.Transform.LocalPosition.X);
        _bgIncre = aside == 0 ? centerBgIncre : 2 * (int)aside;
        uiSprite_bg.Width = uiLabel_text.Width + _bgIncre;
    }
}
