namespace Kazro.Client.Ui;

/// <summary>A bar whose sprite gets shorter and keeps its ends.</summary>
public sealed class SliceSpriteSlider : Component
{
    /// <summary>Of the full bar.</summary>
    [Authored] float _oriLeftBorder, _oriRightBorder;
    [Authored] int _oriLength;

    Sprite? _uiSprite;

    public void SetPhase(float in_phase)
    {
        _uiSprite = _uiSprite.OrNull() ?? GetComponent<Sprite>();
        if (_uiSprite is null) return;
        int length = (int)(_oriLength * Math.Clamp(in_phase, 0, 1));
        _uiSprite.Object.Active = length > 0;
        if (length == 0) return;
        (float left, float right) = Borders(length, _uiSprite.Pivot.Fraction().X);
        _uiSprite.Border = _uiSprite.Border with { X = left, Z = right };
        _uiSprite.Width = length;
    }

    (float Left, float Right) Borders(int length, float pivot)
    {
        if (length >= _oriLeftBorder + _oriRightBorder) return (_oriLeftBorder, _oriRightBorder);
        if (pivot == 0) return (Math.Min(_oriLeftBorder, length), Math.Max(0, length - _oriLeftBorder));
        if (pivot == 1) return (Math.Max(0, length - _oriRightBorder), Math.Min(_oriRightBorder, length));
        return (length / 2, length / 2);
    }
}
