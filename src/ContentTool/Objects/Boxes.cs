using System.Globalization;
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Places a node against the box around it, so that templates fit every size: <c>at="TopRight"</c> lets "pos" count from
/// there, <c>size="*-40,64"</c> is 40 less than the box is wide. Where no node around has a size, the box is the screen.
/// </summary>
static class Boxes
{
    public static void Place(NodeModel node, Element source)
    {
        string? at = source.Take("at");
        Pivot? place;
        if (at is null) place = null;
        else if (Enum.TryParse(at, out Pivot read)) place = read;
        else throw source.Fault($"at=\"{at}\" is no place: write TopLeft, Top, … or BottomRight");
        (NodeModel? around, Vector3 way) = Around(node);
        string[]? size = source["size"]?.Split(',');
        if (around is null && (place is not null || size?.Any(IsRelative) == true))
        {
            PlaceOnScreen(node, source, place ?? Pivot.Center, size);
            return;
        }

        if (size?.Length == 2)
        {
            if (around is not null)
                size = [Resolve(size[0], around.Box!.Value.X, source), Resolve(size[1], around.Box.Value.Y, source)];
            source.Attributes["size"] = $"{size[0]},{size[1]}";
            if (Number(size[0]) is { } width && Number(size[1]) is { } height) node.Box = new Vector2(width, height);
        }
        ReachInwards(node, source, place);
        if (place is null || around is null) return;
        Vector2 from = (place.Value.Fraction() - around.Pivot.Fraction()) * around.Box!.Value;
        node.Position += new Vector3(from, 0) - way;
    }

    /// <summary>
    /// What lies in a corner touches it with its own corner. A box of known size is moved for that, so that its origin stays
    /// in its middle, where those inside look for it; a text is told to begin there.
    /// </summary>
    static void ReachInwards(NodeModel node, Element source, Pivot? place)
    {
        if (Enum.TryParse(source["pivot"], out Pivot pivot)) { node.Pivot = pivot; return; }
        if (place is not { } corner) return;
        bool isText = node.Components.Exists(static component => component.Type == typeof(Label));
        if (node.Box is { } own && !isText) node.Position += new Vector3((new Vector2(0.5f) - corner.Fraction()) * own, 0);
        else if (isText || node.Components.Exists(static component => component.Type.IsAssignableTo(typeof(Widget))))
            source.Attributes["pivot"] = corner.ToString();
    }

    /// <summary>The nearest node with a known size, and how far the node's parent stands from it.</summary>
    static (NodeModel? Around, Vector3 Way) Around(NodeModel node)
    {
        Vector3 way = default;
        for (NodeModel? around = node.Parent; around is not null; around = around.Parent)
        {
            if (around.Box is not null) return (around, way);
            way += around.Position;
        }
        return default;
    }

    static void PlaceOnScreen(NodeModel node, Element source, Pivot place, string[]? size)
    {
        var anchor = new ObjectModel(typeof(Anchor), node, source);
        void Set(string field, byte[] value) => anchor.Fields[anchor.Find(field)!] = new Value.Plain(value);
        if (size is [var width, var height])
        {
            (bool wide, bool high) = (IsRelative(width), IsRelative(height));
            if (wide || high)
            {
                Set(nameof(Anchor.Stretch),
                    ValueReader.Bytes((int)(wide && high ? Stretch.Both : wide ? Stretch.Width : Stretch.Height)));
                Vector2 less = new Vector2(wide ? -Number(Resolve(width, 0, source))!.Value : 0,
                    high ? -Number(Resolve(height, 0, source))!.Value : 0) / 2;
                Set(nameof(Anchor.Margin), ValueReader.Bytes(new Vector4(less, less.X, less.Y)));
            }
            // What lies inside counts from the edges that the box has in the smallest window.
            (width, height) = (Resolve(width, 1920, source), Resolve(height, 1080, source));
            source.Attributes["size"] = $"{width},{height}";
            if (Number(width) is { } w && Number(height) is { } h) node.Box = new Vector2(w, h);
        }
        ReachInwards(node, source, place);
        Set(nameof(Anchor.To), ValueReader.Bytes((int)place));
        Set(nameof(Anchor.Offset), ValueReader.Bytes(new Vector2(node.Position.X, node.Position.Y)));
        node.Components.Add(anchor);
    }

    static bool IsRelative(string side) => side.StartsWith('*');

    /// <summary>"*", "*-40", "*+8" or "*/2" of a length; anything else stays.</summary>
    static string Resolve(string side, float whole, Element at)
    {
        if (!IsRelative(side)) return side;
        if (side.Length == 1) return whole.ToString("G7", CultureInfo.InvariantCulture);
        float by = Number(side[2..]) ?? throw at.Fault($"{side} isn't understood: write *, *-40 or */2");
        float length = side[1] switch
        {
            '-' => whole - by,
            '+' => whole + by,
            '/' when by != 0 => whole / by,
            _ => throw at.Fault($"{side} isn't understood: write *, *-40 or */2")
        };
        return length.ToString("G7", CultureInfo.InvariantCulture);
    }

    static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : null;
}
