/*
 * Bakes the clips of a movement set, written as key poses, into an animation set for one rig. Jobs
 * adds the set that lies below and the rigs to a file's job, and Build reads the rig, gets the
 * clips from Read and writes them with the bones. ModelBuilder calls Read as well, with the files
 * of its own job, to learn which clips a model has.
 */
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Movements of a rig, from key poses: one set a file, for all models that name it.</summary>
sealed class MotionBuilder() : Builder("models/motions", ".xml")
{
    public const string Rigs = "models/rigs/";

    /// <summary>
    /// Rigs lie outside this builder's folder, so they are looked for in all and not in files.
    /// </summary>
    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) =>
        files.Select(file => new Job(this, file.Path,
        [
            file, .. BaseOf(Element.Read(file)) is { } over ? files.Where(other => other.Path == over) : [],
            .. all.Where(static other => other.Path.StartsWith(Rigs, StringComparison.Ordinal)),
        ]));

    static string? BaseOf(Element root) => root["over"] is { } set ? $"models/motions/{set}.xml" : null;

    public override void Build(Job job, Output output)
    {
        Element root = Element.Read(job.File);
        string name = root["rig"] ?? throw root.Fault("movements need a rig");
        SourceFile file = job.Files.Find(file => file.Path == $"{Rigs}{name}.xml") ?? throw root.Fault($"there is no rig {name}");
        Rig rig = Rig.Read(Element.Read(file));
        // These are positions in rig.Bones, the order in which Bones is written too. The clips are
        // baked with the same two lists that the set carries, so they must agree.
        int[] carried = Places(rig, static bone => bone.IsCarried), stretched = Places(rig, static bone => bone.IsStretched);
        var set = new AnimationSet
        {
            Bones = [.. rig.Bones.Select(static bone => bone.Name)],
            Carried = carried,
            Stretched = stretched,
            Clips = [.. Read(rig, root, job.Files).Select(motion => motion.Bake(carried, stretched))],
        };
        output.Add("Animation/" + Below(job.File), "animations", set.Write(), solo: true);
    }

    /// <summary>A set that lies "over" another has that one's poses too, and its clips can be "like" one of that set.</summary>
    public static IEnumerable<Motion> Read(Rig rig, Element root, List<SourceFile> files)
    {
        if (root.Children.Find(static child => child.Name is not ("Pose" or "Clip")) is { } other)
            throw other.Fault($"movements are made of Pose and Clip, not {other.Name}");
        // Only one step down is read: an "over" in the set below is not followed.
        List<Element> below = BaseOf(root) is not { } path ? []
            : Element.Read(files.Find(file => file.Path == path) ?? throw root.Fault($"there is no file {path}")).Children;
        // Poses of the set below go in first, so an own pose of the same name replaces them.
        var poses = new Dictionary<string, Element>();
        foreach (Element pose in below.Concat(root.Children).Where(static child => child.Name == "Pose"))
            poses[pose["name"] ?? throw pose.Fault("a pose needs a name")] = pose;
        // Only this set's own clips come back. Those of the set below just serve as a base for
        // "like".
        return root.Children.Where(static child => child.Name == "Clip").Select(clip => new Motion(rig, Whole(clip), poses));

        Element Whole(Element clip)
        {
            if (clip["like"] is not { } like) return clip;
            Element first = below.Find(known => known.Name == "Clip" && known["name"] == like)
                ?? throw clip.Fault($"the set below has no clip {like}");
            // The liked clip's children come first and the own ones after them, while own
            // attributes, the name among them, overwrite.
            Element whole = first.With([.. first.Children, .. clip.Children]);
            foreach ((string name, string value) in clip.Attributes) whole.Attributes[name] = value;
            return whole;
        }
    }

    static int[] Places(Rig rig, Predicate<Rig.Bone> which) =>
        [.. Enumerable.Range(0, rig.Bones.Count).Where(i => which(rig.Bones[i]))];
}
