/*
 * Walks a tree of elements and puts the geometry that they describe into the given mesh, or into
 * Blocks for what only stands in the way. Read starts each top element with neutral settings; Add
 * combines its attributes with those inherited and makes its copies; Shape builds one copy, or
 * returns to Add for the children of a Group or Stack. Take removes an attribute as it is read,
 * and CheckEmpty faults whatever is left, so an element that is needed again must be read through
 * Copy. Elements are read in order, which matters to Paint: it needs a shape that is already in
 * the mesh.
 */
using System.Globalization;
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Makes shapes of elements: Box, Prism, Ball, Loft, Plate, Paint and Locks, in Groups that move, turn, colour and repeat what
/// is in them. docs/models.md describes them.
/// </summary>
sealed class ShapeReader(ShapeMesh mesh, Rig? rig)
{
    /// <summary>Boxes that nobody sees and that stand in everybody's way.</summary>
    public ShapeMesh Blocks { get; } = new();

    /// <summary>What a shape has from the groups around it.</summary>
    sealed record Around(Matrix4x4 Place, uint Color, uint? Upper, float Crease, Skin? Skin, bool IsMirrored,
        Vector2 Stand = default);

    public void Read(IEnumerable<Element> shapes, float crease)
    {
        // Starts with opaque white, no bones, and the caller's crease, which an element can
        // replace for itself and what is in it.
        var around = new Around(Matrix4x4.Identity, uint.MaxValue, null, crease, null, false);
        foreach (Element shape in shapes) Add(shape, around);
    }

    void Add(Element source, Around around)
    {
        // A name by which models that are like this one leave it out.
        source.Take("part");
        // Both values are dropped; they are taken only so that CheckEmpty doesn't fault them.
        source.Take(Coarser.Keep);
        // Scales first, then turns, then moves, so an element's own scale doesn't stretch its pos,
        // while that of a group around it does.
        Matrix4x4 own = Matrix4x4.CreateScale(Vector(source, "scale")
            ?? Vector3.One) * Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(Vector(source, "rot") ?? Vector3.Zero))
            * Matrix4x4.CreateTranslation(Vector(source, "pos") ?? Vector3.Zero);
        Matrix4x4 outer = around.Place;
        // The colour that a shape runs into at its upper end belongs to the one at its lower end.
        uint? color = Color(source, "color"), upper = Color(source, "upper") ?? (color is null ? around.Upper : null);
        around = around with { Color = color ?? around.Color, Upper = upper, Crease = source.Take("crease", around.Crease) };
        // Replaces the inherited skin as a whole. "sway" and "blend" are read only here, so
        // without "on" they are left over and faulted.
        if (source.Take("on") is { } bones)
        {
            var skin = new Skin(rig ?? throw source.Fault("only models hang on bones"), Bones(bones, source),
                Bones(source.Take("sway") ?? "", source), source.Take("blend", 0.045f));
            // Bone names are written for the unmirrored side, so inside a mirrored group they must
            // be swapped for their counterparts.
            around = around with { Skin = around.IsMirrored ? skin.Mirrored() : skin };
        }
        bool isMirrored = source.Take("mirror") == "true", isWhole = source.Take("whole") == "true";
        // "turns" sets copies around the middle that pos counts from, "copies" in a row.
        int turns = (int)source.Take("turns", 1), copies = (int)source.Take("copies", turns);
        Vector3 step = Vector(source, "step") ?? Vector3.Zero;
        // Stones are never all of one tone, nor all windows lit; the same elsewhere would be seen, so the place decides.
        float vary = source.Take("vary", 0), chance = source.Take("chance", 1);
        // Seeded by the place of the surrounding group and the line of the element, so each run
        // gives the same result.
        var dice = new Random((int)(outer.M41 * 7 + outer.M42 * 41 + outer.M43 * 241) + source.Line);
        for (int i = 0; i < copies; i++)
        {
            // The last copy is made whatever the chance, because it is the one that reads the
            // source itself and lets CheckEmpty find unknown attributes. With no copies at all,
            // nothing is built or checked.
            if (dice.NextDouble() >= chance && i < copies - 1) continue;
            Matrix4x4 away = turns > 1 ? Matrix4x4.CreateRotationY(MathF.Tau * i / turns) : Matrix4x4.CreateTranslation(step * i);
            // A vary of 0.1 multiplies the colour by something between 0.9 and 1.1. Without vary
            // no number is drawn, so setting it also changes which later copies the dice leave
            // out.
            Around copy = around with
            {
                Place = own * away * outer,
                Color = vary == 0 ? around.Color : Toned(around.Color, 1 + vary * ((float)dice.NextDouble() * 2 - 1))
            };
            bool isLast = i == copies - 1;
            // If a mirrored twin follows, that one is the last reader and this one must leave the
            // attributes in place.
            Shape(source, Standing(copy), isLast && !isMirrored);
            if (isMirrored)
            {
                // The flip comes after the copy's own move and before the group's place, so a
                // shape at x 0.3 gets its twin at -0.3 within the group. IsMirrored is toggled,
                // not set, because a mirror within a mirror is back on the first side.
                Shape(source, Standing(copy with
                {
                    Place = own * away * Matrix4x4.CreateScale(-1, 1, 1) * outer,
                    Skin = copy.Skin?.Mirrored(),
                    IsMirrored = !copy.IsMirrored
                }), isLast);
            }
        }

        // Everything in a "whole" element inherits the x and z of that element's origin, so its
        // parts share one Stand. A "whole" further in replaces it.
        Around Standing(Around one) => isWhole ? one with { Stand = new Vector2(one.Place.M41, one.Place.M43) } : one;
    }

    /// <summary>
    /// Brightens or darkens by a factor. Channels stop at 1, and the alpha stays as it is.
    /// </summary>
    static uint Toned(uint color, float by)
    {
        Color tone = Engine.Color.FromRgba(color);
        return new Color(Math.Min(tone.R * by, 1), Math.Min(tone.G * by, 1), Math.Min(tone.B * by, 1), tone.A).ToRgba();
    }

    /// <param name="isLast">No copy comes after this one: every attribute must have been read.</param>
    void Shape(Element source, Around around, bool isLast)
    {
        if (source.Name == "Group")
        {
            // A group may be built several times, and Add takes the attributes out of what it is
            // given, so each pass works on copies of the children.
            foreach (Element child in source.Children) Add(Copy(child), around);
            CheckEmpty(source);
            return;
        }
        if (source.Name == "Stack") { Stack(source, around); return; }
        // Only the last reader may use up the source; the copies before it would otherwise leave
        // nothing to read.
        Element read = isLast ? source : Copy(source);
        if (read.Name == "Locks")
        {
            foreach (Surface lock_ in Locks(read, around)) Put(lock_, read, around);
            CheckEmpty(read);
            return;
        }
        if (read.Name == "Paint") { Paint(read, around); CheckEmpty(read); return; }
        if (read.Name == "Block")
        {
            // Only stands in the way; what is seen there is drawn by others.
            Blocks.Add(Solids.Box(Vector(read, "size") ?? Vector3.One, 1, 0, uint.MaxValue),
                around.Place, new ShapeMesh.Finish());
            CheckEmpty(read);
            return;
        }
        // Each case takes only the attributes that its shape knows, so one meant for another shape
        // is left for CheckEmpty to fault. The size of a Ball is its full width, hence the
        // halving.
        Surface surface = read.Name switch
        {
            "Box" => Solids.Box(Vector(read, "size") ?? Vector3.One, read.Take("taper", 1), read.Take("bevel", 0), around.Color),
            "Tile" => Solids.Tile(TileSize(read), (int)read.Take("corners", 0), around.Color),
            "Prism" => Prism(read, around.Color),
            "Ball" => Solids.Ball((Vector(read, "size") ?? Vector3.One) / 2, (int)read.Take("rings", 6), read.Take("from", 0),
                read.Take("to", 180), around.Color),
            "Loft" => Loft(read, around.Color).Build(),
            "Plate" => Solids.Plate(Flat(read), read.Take("thick", 0.02f), read.Take("bevel", 0), around.Color),
            _ => throw read.Fault($"there is no shape {read.Name}"),
        };
        // Must come before CheckEmpty, because Finish still takes "id" and "round".
        Put(surface, read, around);
        CheckEmpty(read);
    }

    /// <summary>Each child stands on the one before, as high as that says.</summary>
    void Stack(Element source, Around around)
    {
        // Children with a high of 3, then 2.5 with four copies, then a roof start at 0, 3 and 13.
        float height = 0;
        foreach (Element child in source.Children)
        {
            Element floor = Copy(child);
            float high = floor.Take("high", 0);
            // Looks at "copies" without taking it, as Add still has to read it. No number counts
            // as 1.
            int copies = floor["copies"] is { } text && int.TryParse(text, out int count) ? count : 1;
            // Replaces any step of the child's own, so that its copies stand on each other. The
            // invariant culture matters: a decimal comma would read as one more number.
            if (copies > 1) floor.Attributes["step"] = string.Create(CultureInfo.InvariantCulture, $"0,{high},0");
            // The height is applied inside the stack's place, so it turns and scales with the
            // stack. A child with 0 copies is left out and adds no height.
            if (copies > 0) Add(floor, around with { Place = Matrix4x4.CreateTranslation(0, height, 0) * around.Place });
            height += high * copies;
        }
        CheckEmpty(source);
    }

    void Put(Surface surface, Element source, Around around) => mesh.Add(surface, around.Place, Finish(source, around));

    /// <summary>
    /// "round" is given in the shape's own coordinates and moved along with it, since ShapeMesh.Add
    /// compares it with placed points.
    /// </summary>
    static ShapeMesh.Finish Finish(Element source, Around around) => new()
    {
        Crease = around.Crease,
        Skin = around.Skin,
        Upper = around.Upper,
        Id = source.Take("id"),
        Stand = around.Stand,
        Round = Vector(source, "round") is { } middle ? Vector3.Transform(middle, around.Place) : null,
    };

    /// <summary>
    /// A single number gives a square tile; the third part of a size isn't used.
    /// </summary>
    static Vector2 TileSize(Element source) => Vector(source, "size") is { } size ? new Vector2(size.X, size.Y) : Vector2.One;

    static Surface Prism(Element source, uint color)
    {
        // Read first because it is also the default for "top": without one, the sides are
        // straight.
        float radius = source.Take("radius", 0.5f);
        return Solids.Prism((int)source.Take("sides", 8), radius, source.Take("top", radius), source.Take("height", 1), color);
    }

    static Loft Loft(Element source, uint color)
    {
        // "path" and "size" are required and faulted if missing. The inherited colour is only a
        // start, which "colors" replaces further down.
        var loft = new Loft
        {
            Path = Vectors(source, "path"),
            Sizes = Sizes(source, "size"),
            Colors = [color],
            Sides = (int)source.Take("sides", 8),
            Steps = (int)source.Take("steps", 1),
            Roundness = source.Take("square", 2),
            Thickness = source.Take("thick", 0),
            Inside = Color(source, "inside"),
            IsLevel = source.Take("level") == "true",
            Front = Vector(source, "front") ?? Vector3.UnitZ,
            Center = Vector(source, "away"),
            Folds = (int)source.Take("folds", 0),
            FoldDepth = source.Take("foldDepth", 0.05f),
            Twist = source.Take("twist", 0),
            Edge = Color(source, "edge"),
            EdgeWidth = source.Take("edgeWidth", 0.014f),
            Stripes = Color(source, "stripes"),
            Tints = Colors(source, "tints"),
            Lined = (int)source.Take("lined", short.MaxValue),
            IsTube = source.Take("tube") == "true",
            Rise = source.Take("rise", 0),
            Teeth = source.Take("teeth", 0),
        };
        // Sizes faults a missing attribute, so this optional one is looked for first, without
        // taking it.
        if (source["arc"] is not null) loft.Arcs = Sizes(source, "arc");
        if (loft.Arcs.Count == 1) loft.Arcs = [.. Enumerable.Repeat(loft.Arcs[0], loft.Path.Count)];
        if (loft.Arcs.Count > 0 && loft.Arcs.Count != loft.Path.Count)
            throw source.Fault("an arc is one pair of angles, or one for each point of the path");
        if (Colors(source, "colors") is [_, ..] colors) loft.Colors = colors;
        // One size serves the whole path. This has to happen before the counts are compared: five
        // points with one size pass, five with two are faulted.
        if (loft.Sizes.Count == 1) loft.Sizes = [.. Enumerable.Repeat(loft.Sizes[0], loft.Path.Count)];
        if (loft.Path.Count < 2 || loft.Path.Count != loft.Sizes.Count)
            throw source.Fault($"a path of {loft.Path.Count} points needs as many sizes, not {loft.Sizes.Count}");
        return loft;
    }

    /// <summary>
    /// The given locks, or a row of "count" between them: each then takes its line, width and depth from its two neighbours. They
    /// have a ridge that looks away from a middle, with a glint near the root, and end in points.
    /// </summary>
    static List<Surface> Locks(Element source, Around around)
    {
        const int Sides = 3;
        // By default there are as many locks as are given, and each then falls exactly on a given
        // one.
        int count = (int)source.Take("count", source.Children.Count);
        int steps = (int)source.Take("steps", 2);
        int seed = (int)source.Take("seed", 1);
        float wild = source.Take("wild", 0), blunt = source.Take("blunt", 0);
        List<uint> tints = Colors(source, "tints");
        uint? glint = Color(source, "glint");
        Vector3 middle = Vector(source, "away")
            ?? throw source.Fault("locks need the middle that they look away from: away=\"0,1.5,0\"");
        List<(List<Vector3> Path, float Width, float Depth)> given = [];
        foreach (Element child in source.Children)
        {
            Element one = Copy(child);
            given.Add((Vectors(one, "path"), one.Take("width", 0.05f), one.Take("depth", 0.02f)));
            CheckEmpty(one);
        }
        if (given.Count < 2 || given.Exists(one => one.Path.Count != given[0].Path.Count))
            throw source.Fault("locks need two or more of them given, with as many points each");
        // A fixed seed keeps the locks the same in each run.
        var dice = new Random(seed);
        var locks = new List<Surface>();
        for (int i = 0; i < count; i++)
        {
            // The position among the given locks. Five locks between three given ones lie at 0,
            // 0.5, 1, 1.5 and 2; a single lock follows the first.
            float at = count == 1 ? 0 : (float)i / (count - 1) * (given.Count - 1);
            // Held one short of the end so that first + 1 exists: the position 2 among three locks
            // becomes first 1 with t 1.
            int first = Math.Min((int)at, given.Count - 2);
            float t = at - first;
            // The width varies half as much as the length: a wild of 0.2 gives 0.8 to 1.2 for the
            // length and 0.9 to 1.1 for the width.
            float longer = 1 + wild * ((float)dice.NextDouble() - 0.5f) * 2, wider = 1 + wild * ((float)dice.NextDouble() - 0.5f);
            var path = new List<Vector3>();
            // Joins the points with the same number in all given locks, which is why their paths
            // must be equally long.
            for (int k = 0; k < given[0].Path.Count; k++)
                path.Add(Spline.At([.. given.Select(one => one.Path[k])], first, t));
            // Stretches only the last section, so the rest of the lock stays in line with its
            // neighbours. A path needs two points for this.
            path[^1] = path[^2] + (path[^1] - path[^2]) * longer;
            float width = (given[first].Width + (given[first + 1].Width - given[first].Width) * t) * wider / 2,
                depth = given[first].Depth + (given[first + 1].Depth - given[first].Depth) * t;
            // Every second lock is 8 percent darker, so that neighbours stand out from each other.
            float tone = i % 2 == 0 ? 1 : 0.92f;
            var loft = new Loft
            {
                Path = path,
                Colors = [Toned(around.Color, tone)],
                Tints = tints.ConvertAll(tint => Toned(tint, tone)),
                Sides = Sides,
                Steps = steps,
                Center = middle,
                IsTube = blunt == 0,
            };
            for (int k = 0; k < path.Count; k++)
            {
                float along = (float)k / (path.Count - 1);
                // Starts at half size, and the first factor is full after a quarter of the way.
                // The second narrows slowly, then fast: with blunt 0 it is 0.875 halfway and 0 at
                // the end, with blunt 0.3 it ends at 0.3.
                float full = Math.Min(1, 0.5f + 2 * along) * (1 - (1 - blunt) * along * along * along);
                loft.Sizes.Add(new Vector3(width * 1.15f, depth * 0.8f, depth * 0.5f) * full);
            }
            Surface surface = loft.Build();
            // Colours a single corner; ShapeMesh.Add prefers such a tint to the colour of the
            // face.
            if (glint is not null) surface.Tints[steps * Sides] = glint.Value;
            locks.Add(surface);
        }
        return locks;
    }

    void Paint(Element source, Around around)
    {
        string onto = source.Take("onto") ?? throw source.Fault("paint needs the id of the shape that it lies on");
        // ShapeMesh.Add fills a canvas while shapes are read, so the shape with this id has to
        // come earlier.
        if (!mesh.HasCanvas(onto)) throw source.Fault($"no shape before this one has the id {onto}");
        mesh.Paint(Flat(source), onto, around.Place, source.Take("above", 0.001f), around.Color, Finish(source, around));
    }

    static List<Vector2> Flat(Element source)
    {
        // An oval goes before an outline, and an "outline" or "steps" beside it is left over and
        // faulted. The points start on the positive x side: four sides give right, top, left and
        // bottom.
        if (source.Take("oval") is { } oval)
        {
            float[] half = NumberList.Read(oval, 2) ?? throw source.Fault($"oval=\"{oval}\" is no half width and half height");
            int sides = (int)source.Take("sides", 16);
            return [.. Enumerable.Range(0, sides).Select(i => MathF.SinCos(MathF.Tau * i / sides))
                .Select(at => new Vector2(at.Cos * half[0], at.Sin * half[1]))];
        }
        string text = source.Take("outline") ?? throw source.Fault($"a {source.Name} needs an outline");
        return Outline.Read(text, (int)source.Take("steps", 1))
            ?? throw source.Fault($"outline=\"{text}\" isn't made of three or more points");
    }

    /// <summary>
    /// Keeps the order of the names, which Skin relies on for its chain. Names need a rig; Add
    /// checks for one before it calls this.
    /// </summary>
    int[] Bones(string names, Element at) =>
        [.. names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => rig!.Find(name, at))];

    /// <summary>
    /// Hands on the same children, so whoever reads those must copy them as well.
    /// </summary>
    static Element Copy(Element source) => source.With(source.Children);

    static void CheckEmpty(Element source)
    {
        if (source.Attributes.Count > 0) throw source.Fault($"{source.Name} has no {source.Attributes.Keys.First()}");
    }

    static List<Vector3> Vectors(Element source, string name)
    {
        string text = source.Take(name) ?? throw source.Fault($"a {source.Name} needs a {name}");
        return [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(part => ValueReader.ReadVector(part) ?? throw source.Fault($"\"{part}\" in {name} is no place"))];
    }

    /// <summary>"0.1" for all ways, "0.1,0.05" for width and depth, "0.1,0.05,0.07" with another depth behind.</summary>
    static List<Vector3> Sizes(Element source, string name)
    {
        // Arcs are read here too: the pair "0,180" is held as 0, 180, 180.
        string text = source.Take(name) ?? throw source.Fault($"a {source.Name} needs a {name}");
        return [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part =>
        {
            if (NumberList.Read(part, 1) is { } one) return new Vector3(one[0]);
            if (NumberList.Read(part, 2) is { } two) return new Vector3(two[0], two[1], two[1]);
            if (NumberList.Read(part, 3) is { } three) return new Vector3(three[0], three[1], three[2]);
            throw source.Fault($"\"{part}\" in {name} is no size");
        })];
    }

    /// <summary>
    /// A missing attribute gives an empty list and no fault, unlike in Vectors and Sizes.
    /// </summary>
    static List<uint> Colors(Element source, string name) =>
        [.. (source.Take(name) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => Color(text, source))];

    static uint? Color(Element source, string name) => source.Take(name) is { } text ? Color(text, source) : null;

    static uint Color(string text, Element at) =>
        Engine.Color.TryParse(text, out Color color) ? color.ToRgba() : throw at.Fault($"\"{text}\" is no colour");

    /// <summary>
    /// A single number counts for all three axes. Null means only that the attribute is missing, so
    /// callers can add a default; unreadable text is faulted.
    /// </summary>
    static Vector3? Vector(Element source, string name)
    {
        if (source.Take(name) is not { } text) return null;
        return NumberList.Read(text, 1) is { } all
            ? new Vector3(all[0])
            : ValueReader.ReadVector(text) ?? throw source.Fault($"{name}=\"{text}\" isn't made of numbers");
    }

}
