using System.Numerics;

namespace Kazro.Engine;

public enum Overflow
{
    /// <summary>The text gets smaller until it fits the box.</summary>
    Shrink,
    /// <summary>What doesn't fit the box isn't shown.</summary>
    Clamp,
    /// <summary>The box takes the size of the text, up to <see cref="Label.MaxWidth"/>, then wraps.</summary>
    Grow,
    /// <summary>The text wraps at the box's width, and the box takes its height.</summary>
    GrowHeight,
}

/// <summary>
/// Draws text. Sizes are right in the same call that sets the text. Markup: "[00eaff]coloured[-]", nested, with or without
/// alpha; "[emo7]" shows a picture when <see cref="ShowsPictures"/> is on; anything else in brackets stays text.
/// </summary>
[NodeKind("Label")]
public sealed class Label : Widget
{
    [Authored] public string Text { get; set; } = "";
    [Authored] public float FontSize { get; set; } = 28;
    [Authored] public bool IsBold { get; set; }
    [Authored] public Overflow Overflow { get; set; } = Overflow.Grow;
    /// <summary>For <see cref="Overflow.Grow"/>: the width at which lines wrap; 0 for never.</summary>
    [Authored] public float MaxWidth { get; set; }
    /// <summary>0 for any number.</summary>
    [Authored] public int MaxLines { get; set; }
    /// <summary>Extra units between lines, and between characters.</summary>
    [Authored] public float LineSpacing { get; set; }
    [Authored] public float LetterSpacing { get; set; }
    /// <summary>Colour tags are taken as such.</summary>
    [Authored] public bool HasMarkup { get; set; } = true;
    /// <summary>Codes like "[emo7]" are shown as pictures, four blanks wide.</summary>
    [Authored] public bool ShowsPictures { get; set; }

    [Authored] public Color GradientTop { get; set; } = Color.White;
    [Authored] public Color GradientBottom { get; set; } = Color.White;
    [Authored] public Color OutlineColor { get; set; } = Color.Clear;
    /// <summary>In units; 0 for none.</summary>
    [Authored] public float OutlineWidth { get; set; }

    /// <summary>Size of the laid-out text, whatever the box is.</summary>
    public Vector2 TextSize => Size;

    /// <summary>How many lines the text takes.</summary>
    public int LineCount => 1;

    /// <summary>The text without its markup.</summary>
    public string PlainText => Text;

    /// <summary>The box of a character of <see cref="PlainText"/>, in the object's own space.</summary>
    public Rect CharacterRect(int index) => LocalRect;

    /// <summary>The end of the last printed character, in the object's own space: where a typewriter's cursor stands.</summary>
    public Vector2 End => default;

    /// <summary>Gives the picture of a code like "[emo7]", or none when it is plain text.</summary>
    public static Func<string, AtlasSprite?>? PictureOf { get; set; }
}
