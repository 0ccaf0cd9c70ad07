using System.Globalization;
using SkiaSharp;

namespace Kazro.ContentTool;

/// <summary>
/// A picture of an atlas as a few lines of text: shapes, and how each is filled and lined. docs/content.md shows the words.
/// </summary>
sealed class SpriteRecipe(string name, string file, int line)
{
    /// <summary>Icons are drawn on a grid of this size with lines of this width.</summary>
    const float IconGrid = 24, IconLine = 1.7f;

    readonly List<(string[] Words, int Line)> _steps = [];
    /// <summary>What sprites of the same file share, by name.</summary>
    Dictionary<string, SpriteRecipe> _parts = [];

    public string Name => name;
    public string File => file;
    public int Line => line;
    /// <summary>In interface units.</summary>
    public SKSize Size { get; private set; }
    /// <summary>Left, bottom, right, top.</summary>
    public float[] Border { get; private set; } = [0, 0, 0, 0];

    public static List<SpriteRecipe> Read(SourceFile source)
    {
        var recipes = new List<SpriteRecipe>();
        var parts = new Dictionary<string, SpriteRecipe>();
        SpriteRecipe? last = null;
        string[] lines = source.ReadText().Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            // A remark's # has a blank behind it, that of a colour hasn't.
            int remark = lines[i].IndexOf("# ", StringComparison.Ordinal);
            string text = (remark < 0 ? lines[i] : lines[i][..remark]).TrimEnd();
            if (text.Length == 0 || text[0] == '#') continue;
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (char.IsWhiteSpace(text[0]))
                {
                    (last ?? throw new FormatException("a step needs a sprite above it"))._steps.Add((words, i + 1));
                    continue;
                }
                last = words[0] == "part"
                    ? parts[words[1]] = new SpriteRecipe(words[1], source.Path, i + 1)
                    : Begin(words, source.Path, i + 1);
                last._parts = parts;
                if (words[0] != "part") recipes.Add(last);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new ContentFault(source.Path, i + 1,
                $"\"{text}\" isn't understood");
            }
        }
        return recipes;
    }

    static SpriteRecipe Begin(string[] words, string file, int line)
    {
        var recipe = new SpriteRecipe(words[1], file, line);
        if (words[0] == "icon")
        {
            recipe.Size = new SKSize(48, 48);
            recipe._steps.Add((["icon", .. words[2..]], line));
            return recipe;
        }
        if (words[0] != "sprite") throw new FormatException();
        float[] size = Numbers(words[2]);
        recipe.Size = new SKSize(size[0], size[1]);
        if (words.Length > 3 && words[3] == "border")
        {
            float[] border = Numbers(words[4]);
            recipe.Border = border.Length switch
            {
                1 => [border[0], border[0], border[0], border[0]],
                2 => [border[0], border[1], border[0], border[1]],
                4 => border,
                _ => throw new FormatException()
            };
        }
        return recipe;
    }

    public void Draw(SKCanvas canvas)
    {
        SKPath shape = new();
        using var paint = new SKPaint { IsAntialias = true };
        foreach ((string[] words, int at) in _steps)
        {
            try { Step(words, canvas, ref shape, paint); }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new ContentFault(file, at,
                $"\"{string.Join(' ', words)}\" isn't understood");
            }
        }
    }

    void Step(string[] words, SKCanvas canvas, ref SKPath shape, SKPaint paint)
    {
        switch (words[0])
        {
            case "box": shape = Box(words[1..]); break;
            case "circle": shape = Circle(Numbers(words[1])); break;
            case "path": shape = SKPath.ParseSvgPathData(string.Join(' ', words[1..])) ?? throw new FormatException(); break;
            case "fill": Paint(canvas, shape, paint, words[1..], 0, 0); break;
            case "line": Paint(canvas, shape, paint, words[2..], Number(words[1]), 0); break;
            case "glow": Paint(canvas, shape, paint, words[2..], 0, Number(words[1])); break;
            case "erase":
                paint.BlendMode = SKBlendMode.Clear;
                Paint(canvas, shape, paint, ["#000000"], 0, 0);
                paint.BlendMode = SKBlendMode.SrcOver;
                break;
            case "icon": Icon(words[1..], canvas, paint); break;
            case "use":
                foreach (string part in words[1..]) (_parts.GetValueOrDefault(part) ?? throw new FormatException()).Draw(canvas);
                break;
            default: throw new FormatException();
        }
    }

    static SKPath Circle(float[] circle)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(circle[0], circle[1], circle[2]);
        return path.Detach();
    }

    /// <summary>"x,y,width,height" or all of the sprite, with "round 8" or "cut 12 tl br".</summary>
    SKPath Box(string[] words)
    {
        int next = 0;
        SKRect rect = new(0, 0, Size.Width, Size.Height);
        if (words.Length > 0 && !char.IsLetter(words[0][0]))
        {
            float[] own = Numbers(words[next++]);
            rect = own.Length == 1
                ? SKRect.Create(own[0], own[0], Size.Width - 2 * own[0], Size.Height - 2 * own[0])
                : SKRect.Create(own[0], own[1], own[2], own[3]);
        }
        using var path = new SKPathBuilder();
        if (next == words.Length) { path.AddRect(rect); return path.Detach(); }
        float by = Number(words[next + 1]);
        if (words[next] == "round") { path.AddRoundRect(rect, by, by); return path.Detach(); }
        if (words[next] != "cut") throw new FormatException();
        string[] named = words.Length > next + 2 ? words[(next + 2)..] : ["tl", "tr", "br", "bl"];
        float Cut(string corner) => named.Contains(corner) ? by : 0;
        float tl = Cut("tl");
        float tr = Cut("tr");
        float br = Cut("br");
        float bl = Cut("bl");
        SKPoint[] corners = [new(rect.Left + tl, rect.Top), new(rect.Right - tr, rect.Top), new(rect.Right, rect.Top + tr),
            new(rect.Right, rect.Bottom - br), new(rect.Right - br, rect.Bottom), new(rect.Left + bl, rect.Bottom),
            new(rect.Left, rect.Bottom - bl), new(rect.Left, rect.Top + tl)];
        path.AddPoly(corners, true);
        return path.Detach();
    }

    /// <summary>
    /// One colour, or several from top to bottom; "across" before them from left to right, "around" from the middle out.
    /// </summary>
    void Paint(SKCanvas canvas, SKPath shape, SKPaint paint, string[] words, float line, float blur)
    {
        string way = words[0] is "across" or "around" ? words[0] : "";
        SKColor[] colors = [.. words.Skip(way.Length > 0 ? 1 : 0).Select(ReadColor)];
        SKRect around = shape.Bounds;
        paint.Style = line > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        paint.StrokeWidth = line;
        paint.StrokeJoin = SKStrokeJoin.Miter;
        // A gradient takes its opacity from its colours alone.
        paint.Color = colors.Length == 1 ? colors[0] : SKColors.Black;
        using SKShader? shader = colors.Length == 1 ? null : way switch
        {
            "across" => SKShader.CreateLinearGradient(new(around.Left, 0), new(around.Right, 0), colors, SKShaderTileMode.Clamp),
            "around" => SKShader.CreateRadialGradient(new(around.MidX, around.MidY), Math.Max(around.Width, around.Height) / 2,
                colors, SKShaderTileMode.Clamp),
            _ => SKShader.CreateLinearGradient(new(0, around.Top), new(0, around.Bottom), colors, SKShaderTileMode.Clamp),
        };
        using SKMaskFilter? filter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2) : null;
        paint.Shader = shader;
        paint.MaskFilter = filter;
        canvas.DrawPath(shape, paint);
        paint.Shader = null;
        paint.MaskFilter = null;
    }

    /// <summary>White lines, then shapes filled with white behind the word "full".</summary>
    static void Icon(string[] words, SKCanvas canvas, SKPaint paint)
    {
        string[] parts = string.Join(' ', words).Split(" full ");
        canvas.Save();
        canvas.Scale(48 / IconGrid);
        paint.Color = SKColors.White;
        paint.StrokeWidth = IconLine;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i] == "-") continue;
            paint.Style = i == 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
            using SKPath path = SKPath.ParseSvgPathData(parts[i]) ?? throw new FormatException();
            canvas.DrawPath(path, paint);
        }
        canvas.Restore();
    }

    static SKColor ReadColor(string text)
    {
        if (!Engine.Color.TryParse(text, out Engine.Color color)) throw new FormatException();
        uint rgba = color.ToRgba();
        return new SKColor((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    static float[] Numbers(string text) => [.. text.Split(',').Select(Number)];
}
