using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Movements of a rig, from key poses: one set a file, for all models that name it.</summary>
sealed class MotionBuilder() : Builder("models/motions", ".xml")
{
    public const string Rigs = "models/rigs/";

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) =>
        files.Select(file => new Job(this, file.Path, [file, .. all.Where(static other => other.Path.StartsWith(Rigs, StringComparison.Ordinal))]));

    public override void Build(Job job, Output output)
    {
        Element root = Element.Read(job.File);
        string name = root["rig"] ?? throw root.Fault("movements need a rig");
        SourceFile file = job.Files.Find(file => file.Path == $"{Rigs}{name}.xml") ?? throw root.Fault($"there is no rig {name}");
        Rig rig = Rig.Read(Element.Read(file));
        int[] carried = Places(rig, static bone => bone.IsCarried), stretched = Places(rig, static bone => bone.IsStretched);
        var set = new AnimationSet
        {
            Bones = [.. rig.Bones.Select(static bone => bone.Name)],
            Carried = carried,
            Stretched = stretched,
            Clips = [.. Read(rig, root).Select(motion => motion.Bake(carried, stretched))],
        };
        output.Add("Animation/" + Below(job.File), "animations", set.Write(), solo: true);
    }

    public static IEnumerable<Motion> Read(Rig rig, Element root)
    {
        if (root.Children.Find(static child => child.Name is not ("Pose" or "Clip")) is { } other)
            throw other.Fault($"movements are made of Pose and Clip, not {other.Name}");
        var poses = new Dictionary<string, Element>();
        foreach (Element pose in root.Children.Where(static child => child.Name == "Pose"))
            poses[pose["name"] ?? throw pose.Fault("a pose needs a name")] = pose;
        return root.Children.Where(static child => child.Name == "Clip").Select(clip => new Motion(rig, clip, poses));
    }

    static int[] Places(Rig rig, Predicate<Rig.Bone> which) => [.. Enumerable.Range(0, rig.Bones.Count).Where(i => which(rig.Bones[i]))];
}
