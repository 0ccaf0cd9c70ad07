using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>A skeleton at rest: all bones unturned, standing in the model's space.</summary>
sealed class Rig
{
    public sealed class Bone
    {
        public required string Name;
        /// <summary>-1 for the model itself.</summary>
        public int Parent;
        public Vector3 Place;
        /// <summary>Clips may also move it, or stretch it.</summary>
        public bool IsCarried, IsStretched;
        /// <summary>Where a figure's proportions stretch the bone above, this one goes along.</summary>
        public bool Rides;
        /// <summary>Plainer forms never join this one, and those below it, with what only lies near them at rest.</summary>
        public int Apart = -1;
        /// <summary>Above 0 it begins a chain that lags behind the body; how strongly it is pulled along, and turned.</summary>
        public float Drag, AngleDrag;
    }

    /// <summary>A named place on a bone: for effects, weapons, labels.</summary>
    public sealed class Point
    {
        public required string Name;
        public int Bone;
        public Vector3 Place, Angles;
        /// <summary>Above 0 it is a body that blows land on.</summary>
        public float Radius, Height;
    }

    public List<Bone> Bones { get; } = [];
    public List<Point> Points { get; } = [];
    /// <summary>The room that the whole model takes up.</summary>
    public float Radius { get; private init; }
    public float Height { get; private init; }

    public static Rig Read(Element root)
    {
        var rig = new Rig { Radius = root.Number("radius", 0), Height = root.Number("height", 0) };
        foreach (Element child in root.Children) rig.Read(child, -1, Vector3.Zero, false);
        return rig;
    }

    void Read(Element source, int parent, Vector3 around, bool isMirrored)
    {
        string name = source["name"] ?? throw source.Fault("bones and points need a name");
        Vector3 offset = source["pos"] is { } text
            ? ValueReader.ReadVector(text) ?? throw source.Fault($"pos=\"{text}\" is no place")
            : Vector3.Zero;
        if (isMirrored)
        {
            name = Other(name);
            offset = offset with { X = -offset.X };
        }
        Vector3 place = around + offset;
        if (source.Name is "Point" or "Hit")
        {
            Vector3 angles = source["rot"] is { } turn
                ? ValueReader.ReadVector(turn) ?? throw source.Fault($"rot=\"{turn}\" are no angles")
                : Vector3.Zero;
            if (isMirrored) angles = angles with { Y = -angles.Y, Z = -angles.Z };
            Points.Add(new Point
            {
                Name = name,
                Bone = parent,
                Place = place,
                Angles = angles,
                Radius = source.Number("radius", 0),
                Height = source.Number("height", 0)
            });
        }
        else if (source.Name == "Bone")
        {
            Bones.Add(new Bone
            {
                Name = name,
                Parent = parent,
                Place = place,
                IsCarried = source["carried"] == "true",
                IsStretched = source["stretched"] == "true",
                Rides = source["rides"] == "true",
                Drag = source.Number("drag", 0),
                AngleDrag = source.Number("angleDrag", 0),
            });
            int own = Bones.Count - 1;
            Bones[own].Apart = source["apart"] == "true" ? own : parent < 0 ? -1 : Bones[parent].Apart;
            foreach (Element child in source.Children) Read(child, own, place, isMirrored);
        }
        else throw source.Fault($"a rig is made of Bone, Point and Hit, not {source.Name}");
        if (!isMirrored && source["mirror"] == "true") Read(source, parent, around, true);
    }

    public int Find(string name) => Bones.FindIndex(bone => bone.Name == name);

    public int Find(string name, Element at) =>
        Find(name) is >= 0 and var found ? found : throw at.Fault($"the rig has no bone {name}");

    /// <summary>armL for armR, and the other way round; others are their own.</summary>
    public static string Other(string name)
    {
        // v_Lfoot and v_Lweapon01 carry their side within.
        if (name.StartsWith("v_L", StringComparison.Ordinal)) return "v_R" + name[3..];
        if (name.StartsWith("v_R", StringComparison.Ordinal)) return "v_L" + name[3..];
        return name.EndsWith('L') ? name[..^1] + "R" : name.EndsWith('R') ? name[..^1] + "L" : name;
    }
}
