using System.Globalization;

namespace Kazro.ContentTool;

/// <summary>Copies shapes with fewer sides and steps: a figure for when it is small on the screen.</summary>
static class Coarser
{
    /// <summary>With fewer sides the angles between them grow; they stay round, and share their corners.</summary>
    public const float Crease = 80;

    /// <summary>The attribute of shapes that stay as they are: faces, and what has few sides already.</summary>
    public const string Keep = "keep";

    public static Element Of(Element shape)
    {
        if (shape[Keep] == "true") return shape.With(shape.Children);
        Element copy = shape.With(shape.Children.Select(Of));
        // Without the attribute a round shape has 8 sides and a ball 6 rings.
        if (shape.Name is "Loft" or "Prism") Fewer("sides", 8, 0.6f, 4);
        if (shape.Name == "Ball") Fewer("rings", 6, 0.6f, 3);
        if (shape.Name is "Loft" or "Locks") Fewer("steps", shape.Name == "Locks" ? 2 : 1, 0.45f, 1);
        return copy;

        void Fewer(string attribute, float standard, float share, float least)
        {
            float number = float.TryParse(shape[attribute], CultureInfo.InvariantCulture, out float given) ? given : standard;
            copy.Attributes[attribute] = Math.Max(Math.Min(least, number), MathF.Round(number * share))
                .ToString(CultureInfo.InvariantCulture);
        }
    }
}
