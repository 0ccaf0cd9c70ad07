/*
 * Reads a clip's element into tracks, each under a name such as a bone, a bone with .pos or .size,
 * or a goal like stepL, and samples them into frames. The constructor fills the tracks from keys,
 * then holds, then waves. For each frame Bake asks PoseAt for a pose, which gets its values
 * through At, sets the bones directly and then bends limbs towards their goals. Way samples only
 * the movement over the ground, at the same times as Bake.
 */
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// One authored movement: keys that turn, carry and stretch bones, put feet on the ground and hands onto things. It is
/// worked out for every thirtieth of a second here, so that the game only has to blend.
/// </summary>
sealed class Motion
{
    /// <summary>
    /// Adds By times a sine to the value called What. Phase counts in whole turns, so 0.25 starts
    /// at the peak; a whole number of Times makes the wave end where it began.
    /// </summary>
    sealed record Wave(string What, Vector4 By, float Times, float Phase);

    readonly Rig _rig;
    readonly Element _source;
    /// <summary>
    /// That a name has a track matters as much as its keys: PoseAt walks these names, and Has
    /// switches feet, hands and aims on by them.
    /// </summary>
    readonly Dictionary<string, Track> _tracks = [];
    readonly List<Wave> _waves = [];
    readonly List<AnimationEvent> _events = [];
    readonly bool _loops;

    public string Name { get; }
    public float Length { get; }
    /// <summary>The hips' way is the model's own way: the game moves the model along it.</summary>
    public bool Travels { get; }

    public Motion(Rig rig, Element source, IReadOnlyDictionary<string, Element> poses)
    {
        _rig = rig;
        _source = source;
        Name = source["name"] ?? throw source.Fault("a clip needs a name");
        Length = source.Number("length", 1);
        Travels = source["travels"] == "true";
        _loops = source["loops"] == "true";
        // Keys are gathered in the order they are written, so that a later one can mirror one
        // before it, and holds can mirror any of them.
        var keys = new List<(float Time, Dictionary<string, Vector4> Values)>();
        foreach (Element child in source.Children)
        {
            if (child.Name == "Event") _events.Add(new AnimationEvent(child.Number("at", 0), child["text"] ?? ""));
            else if (child.Name == "Wave")
            {
                _waves.Add(new Wave(child["what"] ?? throw child.Fault("a wave moves what?"), Value(child, "by"),
                    child.Number("times", 1), child.Number("phase", 0)));
            }
            else if (child.Name == "Key") keys.Add((child.Number("at", 0), ReadKey(child, poses, keys)));
            else if (child.Name != "Hold") throw child.Fault($"a clip is made of Key, Hold, Wave and Event, not {child.Name}");
        }
        // Events may be written in any order; the clip gets them by time.
        _events.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        foreach ((float time, Dictionary<string, Vector4> values) in keys)
            foreach ((string what, Vector4 value) in values)
            {
                // With a length of 1, armL at 0.25 also sets armR at 0.75, and a key at 0.75 wraps
                // round to 0.25. A name without a side gets its mirrored value in its own track.
                TrackOf(what).Set(time, value);
                // Of a cycle like walking one side is written; the other one does the same half a cycle later.
                if (source["mirrored"] == "true") TrackOf(OtherSide(what)).Set((time + Length / 2) % Length, Mirror(what, value));
            }
        // A hold replaces the whole track by a single key, which gives the same value at all
        // times. It has to come after the keys, or they would add to it again.
        foreach (Element hold in source.Children.Where(static child => child.Name == "Hold"))
            foreach ((string what, Vector4 value) in ReadKey(hold, poses, keys)) (_tracks[what] = new Track()).Set(0, value);
        // A wave may move something that has no keys. Without this empty track PoseAt wouldn't
        // come across its name, and the wave would be lost.
        foreach (Wave wave in _waves) TrackOf(wave.What);
    }

    Track TrackOf(string what) => _tracks.TryGetValue(what, out Track? track) ? track : _tracks[what] = new Track();

    /// <summary>
    /// Collects the values of a key or hold in three layers, each overwriting the one before: the
    /// mirrored earlier key, the poses under "use" from left to right, and last the element's own
    /// attributes.
    /// </summary>
    static Dictionary<string, Vector4> ReadKey(Element key, IReadOnlyDictionary<string, Element> poses,
        List<(float Time, Dictionary<string, Vector4> Values)> before)
    {
        var values = new Dictionary<string, Vector4>();
        if (key["mirrors"] is not null)
        {
            // The time has to equal that of an earlier key exactly. When none matches, Find
            // returns an empty tuple whose Values are null, which leads to the fault.
            float other = key.Number("mirrors", 0);
            Dictionary<string, Vector4> from = before.Find(known => known.Time == other).Values
                ?? throw key.Fault($"there is no key at {other} before this one");
            foreach ((string what, Vector4 value) in from) values[OtherSide(what)] = Mirror(what, value);
        }
        // A leading minus takes the pose mirrored, with its values moved to the other side's
        // names.
        foreach (string use in key["use"]?.Split(' ') ?? [])
        {
            bool isMirrored = use.StartsWith('-');
            if (!poses.TryGetValue(use.TrimStart('-'), out Element? pose)) throw key.Fault($"there is no pose {use}");
            foreach (string what in pose.Attributes.Keys)
                if (what != "name")
                {
                    values[isMirrored ? OtherSide(what) : what] = isMirrored
                        ? Mirror(what, Value(pose, what))
                        : Value(pose, what);
                }
        }
        foreach (string what in key.Attributes.Keys)
            if (what is not ("at" or "use" or "mirrors")) values[what] = Value(key, what);
        return values;
    }

    static string OtherSide(string what)
    {
        // The side stands before the dot, so only that part is swapped: footL.pos becomes
        // footR.pos.
        int dot = what.IndexOf('.');
        return dot < 0 ? Rig.Other(what) : Rig.Other(what[..dot]) + what[dot..];
    }

    // Places change their x, turns their y and z.
    static Vector4 Mirror(string what, Vector4 value)
    {
        // A stretch is the same on both sides. In the other cases too the fourth number, used as a
        // weight, is kept.
        if (what.EndsWith(".size")) return value;
        if (what.EndsWith(".pos") || what is "way" or "stepL" or "stepR" or "reachL" or "reachR")
            return value with { X = -value.X };
        return value with { Y = -value.Y, Z = -value.Z };
    }

    /// <summary>The hips' way over the ground, as the model's own movement.</summary>
    public (Vector2 At, float Time)[] Way()
    {
        int frames = Frames;
        var way = new (Vector2, float)[frames];
        for (int i = 0; i < frames; i++)
        {
            float time = Length * i / (frames - 1);
            Vector4 hips = At("hips.pos", time) + At("way", time);
            way[i] = (new Vector2(hips.X, hips.Z), time);
        }
        return way;
    }

    /// <summary>
    /// Both ends are sampled, hence one more: at 30 a second, half a second takes 16 frames. At
    /// least two are needed, because the times are divided by the frames less one.
    /// </summary>
    int Frames => Math.Max(2, (int)MathF.Round(Length * AnimationClip.Rate) + 1);

    /// <summary>
    /// Turns are stored for all bones, frame after frame. Offsets and sizes are stored only for the
    /// bones listed in carried and stretched, in the order of those lists, so whoever reads the
    /// clip needs the same lists.
    /// </summary>
    public AnimationClip Bake(int[] carried, int[] stretched)
    {
        int frames = Frames, bones = _rig.Bones.Count;
        var clip = new AnimationClip
        {
            Name = Name,
            Length = Length,
            Events = [.. _events],
            Frames = frames,
            Turns = new Vector4[frames * bones],
            Places = new Vector3[frames * carried.Length],
            Sizes = new Vector3[frames * stretched.Length],
        };
        for (int frame = 0; frame < frames; frame++)
        {
            Pose pose = PoseAt(Length * frame / (frames - 1));
            for (int i = 0; i < bones; i++)
            {
                // A quaternion and its negative are the same turn, so the sign can be chosen to
                // suit the frame before.
                Quaternion q = pose.Turns[i];
                var turn = new Vector4(q.X, q.Y, q.Z, q.W);
                // Neighbours in the same half, or the way between them would go around.
                if (frame > 0 && Vector4.Dot(turn, clip.Turns[(frame - 1) * bones + i]) < 0) turn = -turn;
                clip.Turns[frame * bones + i] = turn;
            }
            for (int i = 0; i < carried.Length; i++) clip.Places[frame * carried.Length + i] = pose.Offsets[carried[i]];
            for (int i = 0; i < stretched.Length; i++) clip.Sizes[frame * stretched.Length + i] = pose.Sizes[stretched[i]];
        }
        return clip;
    }

    Vector4 At(string what, float time)
    {
        // What has no keys stays at rest: size one, all else zero. Waves are added on top; one
        // with length 2, one time and no phase adds its full amount at 0.5.
        Vector4 value = what.EndsWith(".size") ? Vector4.One : default;
        if (_tracks.TryGetValue(what, out Track? track) && !track.IsEmpty) value = track.At(time, _loops ? Length : 0);
        foreach (Wave wave in _waves)
            if (wave.What == what) value += wave.By * MathF.Sin(MathF.Tau * (wave.Times * time / Length + wave.Phase));
        return value;
    }

    bool Has(string what) => _tracks.ContainsKey(what);

    /// <summary>
    /// The order counts. Bones are turned and the hips carried first, since limbs reach from where
    /// those put them. Cloth follows the finished limbs, and the spin comes last, so that it takes
    /// along the feet and hands already placed in the model's space.
    /// </summary>
    Pose PoseAt(float time)
    {
        var pose = new Pose(_rig);
        foreach (string what in _tracks.Keys)
        {
            int dot = what.IndexOf('.');
            string name = dot < 0 ? what : what[..dot], part = dot < 0 ? "" : what[(dot + 1)..];
            // These names are goals and directions, not bones, and are read further down. A new
            // one has to be listed here, or the search for a bone of that name faults.
            if (name is "way" or "spin" or "aimL" or "aimR" or "stepL" or "stepR" or "reachL" or "reachR" or "gripL" or "kneeL"
                or "kneeR" or "elbowL" or "elbowR")
            {
                continue;
            }
            int bone = _rig.Find(name, _source);
            Vector4 value = At(what, time);
            var three = new Vector3(value.X, value.Y, value.Z);
            if (part == "pos") pose.Offsets[bone] = three;
            else if (part == "size") pose.Sizes[bone] = three;
            else if (part == "") pose.Turns[bone] = Rotations.FromEuler(three);
            else throw _source.Fault($"{Name}: {what}: a bone is turned, or has .pos and .size");
        }
        // All that is placed in the model's space goes along on its way.
        Vector3 way = Vector(At("way", time));
        // The hips are looked up only if there is a way to go, so a rig without them still works
        // in clips that stay in place.
        if (way != Vector3.Zero) pose.Offsets[_rig.Find("hips", _source)] += way;
        foreach (char side in "LR")
        {
            // The aim follows the reach, because bending the arm also turns the hand that hangs on
            // it.
            if (Has("step" + side)) PutFoot(pose, side, time, way);
            if (Has("reach" + side)) PutHand(pose, side, Vector(At("reach" + side, time)) + way, time, 1);
            if (Has("aim" + side)) Aim(pose, side, At("aim" + side, time));
        }
        if (Has("gripL"))
        {
            // The left hand holds what the right one holds, as far as it lets it.
            Vector4 grip = At("gripL", time);
            // The grip is a place in the right hand's own space, so the right arm has to be
            // finished before this. The fourth number is how far the left hand follows.
            int right = _rig.Find("handR", _source);
            PutHand(pose, 'L', pose.Place(right) + Vector3.Transform(Vector(grip), pose.WorldTurn(right)), time, grip.W);
        }
        Cloth.Follow(_rig, pose);
        if (Has("spin"))
        {
            // Multiplied from the left, the spin acts after the hips' own turn and about the axes
            // of what they hang on.
            pose.Turns[_rig.Find("hips", _source)] =
                Rotations.FromEuler(Vector(At("spin", time))) * pose.Turns[_rig.Find("hips", _source)];
        }
        return pose;
    }

    /// <summary>
    /// Bends the wrist as little as it takes for what the hand holds to point a way: pitch and yaw in the model's space.
    /// </summary>
    void Aim(Pose pose, char side, Vector4 aim)
    {
        int hand = _rig.Find("hand" + side, _source);
        Quaternion own = pose.WorldTurn(hand);
        Vector3 from = Vector3.Transform(Vector3.UnitZ, own);
        Vector3 to = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(aim.X, aim.Y, 0));
        // Cross product and one plus dot product make the shortest turn between two directions
        // once normalized: at a right angle both parts are about 1, which is 90 degrees. The small
        // extra keeps the length above zero when they are opposite.
        Quaternion bend = Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1.0001f + Vector3.Dot(from, to)));
        pose.SetWorldTurn(hand, Quaternion.Slerp(Quaternion.Identity, bend, aim.W) * own);
    }

    static Vector3 Vector(Vector4 v) => new(v.X, v.Y, v.Z);

    /// <summary>A foot by the place of its ankle against the rest pose, and how it is turned in the model's space.</summary>
    void PutFoot(Pose pose, char side, float time, Vector3 way)
    {
        int thigh = _rig.Find("thigh" + side, _source);
        int shin = _rig.Find("shin" + side, _source);
        int foot = _rig.Find("foot" + side, _source);
        // Toes are optional: without them this is -1, while a missing thigh, shin or foot is a
        // fault.
        int toes = _rig.Find("toes" + side);
        Quaternion turn = Rotations.FromEuler(Vector(At($"step{side}.turn", time)));
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, turn)
            + Vector3.Transform(Vector3.UnitZ, pose.WorldTurn(_rig.Bones[thigh].Parent));
        // So far the knee points midway between the foot's front and that of the bone above the
        // thigh; the knee track shifts it from there.
        ahead += Vector(At("knee" + side, time));
        pose.Reach(thigh, shin, foot, _rig.Bones[foot].Place + Vector(At("step" + side, time)) + way,
            ahead with { Y = MathF.Max(ahead.Y, 0.1f) }, isKnee: true);
        // This has to follow Reach, which turns the shin and would carry the foot along.
        pose.SetWorldTurn(foot, turn);
        // With the heel up, the toes stay on the ground.
        float pitch = At($"step{side}.turn", time).X;
        // The toes turn back by most of the pitch: 30 gives -24. A toes track of their own takes
        // precedence.
        if (toes >= 0 && !Has("toes" + side) && pitch > 0) pose.Turns[toes] = Rotations.FromEuler(-pitch * 0.8f, 0, 0);
    }

    void PutHand(Pose pose, char side, Vector3 goal, float time, float weight)
    {
        if (weight <= 0) return;
        int arm = _rig.Find("arm" + side, _source);
        int forearm = _rig.Find("forearm" + side, _source);
        int hand = _rig.Find("hand" + side, _source);
        // Reach overwrites both turns, so they are kept for blending when the weight lies between
        // 0 and 1.
        Quaternion ownArm = pose.Turns[arm];
        Quaternion ownForearm = pose.Turns[forearm];
        Quaternion chest = pose.WorldTurn(_rig.Bones[arm].Parent);
        // The elbow points down, back and to its own side as seen from the chest, so it goes along
        // when the body turns.
        Vector3 elbow = Vector3.Transform(new Vector3(side == 'R' ? 0.5f : -0.5f, -0.8f, -0.6f), chest)
            + Vector(At("elbow" + side, time));
        pose.Reach(arm, forearm, hand, goal, elbow, isKnee: false);
        if (weight >= 1) return;
        pose.Turns[arm] = Quaternion.Slerp(ownArm, pose.Turns[arm], weight);
        pose.Turns[forearm] = Quaternion.Slerp(ownForearm, pose.Turns[forearm], weight);
    }

    /// <summary>
    /// One to four numbers; a single one turns about x, or stretches all ways. Grips hold fully unless a fourth says less.
    /// </summary>
    static Vector4 Value(Element at, string name)
    {
        string text = at[name] ?? throw at.Fault($"{name} is missing");
        string[] parts = text.Split(',');
        float[] n = NumberList.Read(text, parts.Length) is { Length: <= 4 } numbers
            ? numbers
            : throw at.Fault($"{name}=\"{text}\" isn't made of one to four numbers");
        if (n.Length == 1 && name.EndsWith(".size")) return new Vector4(n[0]);
        // Missing numbers are zero, but a missing fourth is 1: "30" becomes 30,0,0,1, a turn about
        // x at full weight.
        return new Vector4(n[0], n.ElementAtOrDefault(1), n.ElementAtOrDefault(2), n.Length < 4 ? 1 : n[3]);
    }

}
