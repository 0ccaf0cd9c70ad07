using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Blends the clips of a set into a skeleton. On, it runs by itself in every frame; off, whoever owns it sets times and
/// weights and calls <see cref="Sample"/>. Bones may be changed afterwards, until the next pose.
/// </summary>
public sealed class AnimationPlayer : Component
{
    const int MostBones = 128;

    static readonly Vector4[] Turns = new Vector4[MostBones];
    static readonly Vector3[] Places = new Vector3[MostBones], Sizes = new Vector3[MostBones];

    /// <summary>All made for the same rig. Where two have a clip of one name, the later set's counts.</summary>
    public List<AnimationSet> Clips = [];
    /// <summary>The clip in which a self-running player begins, and that its owner may go back to.</summary>
    public string DefaultClip = "";
    /// <summary>In the order of the rig's bones.</summary>
    public Transform[] Bones = [];
    /// <summary>The skeleton's height compared with the rig's: bones are carried as much farther.</summary>
    public float Stature = 1;

    AnimationState[]? _states;
    Vector3[] _rest = [];
    AnimationState? _left;
    int _started;

    /// <summary>The clip that has played out last: what weight the others leave belongs to the pose in which it ended.</summary>
    public AnimationState? Left => _left;

    /// <summary>One for each clip.</summary>
    public AnimationState[] States => _states ??= MakeStates();

    AnimationState[] MakeStates()
    {
        var states = new Dictionary<string, AnimationState>();
        foreach (AnimationSet set in Clips)
            if (set != null)
                foreach (AnimationClip clip in set.Clips) states[clip.Name] = new AnimationState(clip);
        if (Clips.Count > 0) _rest = Array.ConvertAll(Clips[0].Carried, bone => Bones[bone].LocalPosition);
        return [.. states.Values];
    }

    public AnimationState? Find(string name)
    {
        foreach (AnimationState state in States)
            if (state.Name == name) return state;
        return null;
    }

    /// <summary>A clip alone, from its start, in full weight. Loops unless told otherwise.</summary>
    public AnimationState? Play(string name, bool loops = true)
    {
        if (Find(name) is not { } state) return null;
        state.Time = 0;
        state.Loops = loops;
        Play(state);
        return state;
    }

    /// <summary>Switches all others off.</summary>
    public void Play(AnimationState state)
    {
        foreach (AnimationState other in States)
            if (other != state) SwitchOff(other);
        _left = null;
        Begin(state);
        state.Weight = 1;
        state.Fade = 0;
    }

    /// <summary>Switches a clip on beside those that run. A self-running player goes over to it in that time.</summary>
    public void CrossFade(AnimationState state, float seconds)
    {
        foreach (AnimationState other in States)
            if (other.IsEnabled && other != state) other.Fade = seconds > 0 ? -other.Weight / seconds : float.NegativeInfinity;
        if (!state.IsEnabled) state.Weight = 0;
        Begin(state);
        state.Fade = seconds > 0 ? (1 - state.Weight) / seconds : float.PositiveInfinity;
    }

    void Begin(AnimationState state)
    {
        state.IsEnabled = true;
        state.Started = ++_started;
    }

    static void SwitchOff(AnimationState state)
    {
        state.IsEnabled = false;
        state.Weight = 0;
    }

    protected override void OnStarted()
    {
        if (Array.TrueForAll(States, static state => !state.IsEnabled)) Play(DefaultClip);
    }

    protected override void Update() => Step(Clock.Delta);

    /// <summary>Moves times and fades on, then poses the skeleton.</summary>
    public void Step(float seconds)
    {
        foreach (AnimationState state in States)
        {
            if (!state.IsEnabled) continue;
            state.Time += seconds * state.Speed;
            if (state.Fade == 0) continue;
            state.Weight = Math.Clamp(state.Weight + (float.IsInfinity(state.Fade) ? state.Fade : state.Fade * seconds), 0, 1);
            if (state.Weight == 0) SwitchOff(state);
        }
        Sample();
    }

    /// <summary>
    /// Poses the skeleton as the enabled states say. A clip that plays once is switched off with its last pose, unless it
    /// was fading into a newer one: then it keeps that pose until its weight is gone.
    /// </summary>
    public void Sample()
    {
        float sum = 0;
        AnimationState? newest = null;
        foreach (AnimationState state in States)
        {
            if (!state.IsEnabled) continue;
            sum += state.Weight;
            if (newest is null || state.Started > newest.Started) newest = state;
        }
        if (sum >= 1) _left = null;
        float scale = _left is null ? sum > 0 ? 1 / sum : 0 : 1;
        bool isFirst = true;
        if (_left is not null && sum < 1) Add(_left, 1 - sum, ref isFirst);
        foreach (AnimationState state in States)
            if (state.IsEnabled && state.Weight > 0) Add(state, state.Weight * scale, ref isFirst);
        if (!isFirst) Write();
        if (newest is not { Loops: false } || newest.Time < newest.Length) return;
        _left = newest;
        SwitchOff(newest);
    }

    void Add(AnimationState state, float weight, ref bool isFirst)
    {
        AnimationClip clip = state.Clip;
        (int a, int b, float t) = clip.At(state.Time, state.Loops);
        int bones = Clips[0].Bones.Length, carried = Clips[0].Carried.Length, stretched = Clips[0].Stretched.Length;
        float fromA = weight * (1 - t), fromB = weight * t;
        ReadOnlySpan<Vector4> turnsA = clip.Turns.AsSpan(a * bones, bones), turnsB = clip.Turns.AsSpan(b * bones, bones);
        Span<Vector4> turns = Turns.AsSpan(0, bones);
        if (isFirst)
        {
            // Neighbouring poses lie in the same half of all rotations: the content tool sees to that.
            for (int i = 0; i < turns.Length; i++) turns[i] = turnsA[i] * fromA + turnsB[i] * fromB;
            Places.AsSpan(0, carried).Clear();
            Sizes.AsSpan(0, stretched).Clear();
            isFirst = false;
        }
        else
        {
            for (int i = 0; i < turns.Length; i++)
            {
                Vector4 turn = turnsA[i] * fromA + turnsB[i] * fromB;
                Vector4 sum = turns[i];
                turns[i] = sum.X * turn.X + sum.Y * turn.Y + sum.Z * turn.Z + sum.W * turn.W < 0 ? sum - turn : sum + turn;
            }
        }
        Mix(clip.Places, Places, a * carried, b * carried, carried, fromA, fromB);
        Mix(clip.Sizes, Sizes, a * stretched, b * stretched, stretched, fromA, fromB);
    }

    static void Mix(Vector3[] from, Vector3[] to, int a, int b, int count, float fromA, float fromB)
    {
        for (int i = 0; i < count; i++) to[i] += from[a + i] * fromA + from[b + i] * fromB;
    }

    void Write()
    {
        for (int i = 0; i < Bones.Length; i++)
        {
            Vector4 q = Turns[i];
            // Step by step: hit bodies hang on bones, and must stand alike on every machine.
            float length = MathF.Sqrt(q.X * q.X + q.Y * q.Y + q.Z * q.Z + q.W * q.W);
            Bones[i].LocalRotation = new Quaternion(q.X / length, q.Y / length, q.Z / length, q.W / length);
        }
        int[] carried = Clips[0].Carried, stretched = Clips[0].Stretched;
        for (int i = 0; i < carried.Length; i++) Bones[carried[i]].LocalPosition = _rest[i] + Places[i] * Stature;
        for (int i = 0; i < stretched.Length; i++) Bones[stretched[i]].LocalScale = Sizes[i];
    }
}
