using System.Numerics;

namespace Kazro.Engine;

/// <summary>One posted event that is still heard.</summary>
sealed class PlayingSound
{
    public uint Id;
    public SoundEvent Event = null!;
    public SceneObject On = null!;
    public Action<uint>? Ended;
    public bool IsEnding;
    public readonly List<(Voice Voice, SoundPart Part, float Level)> Voices = [];

    Vector3 _place;
    float _presence;

    /// <summary>Before its first update.</summary>
    /// <param name="isHushed">Another has its bus for itself.</param>
    public void Begin(bool isHushed) => _presence = isHushed ? 0 : 1;

    /// <summary>Takes volumes and place over into the voices. What others or parameters silence glides there.</summary>
    public void Update(float seconds, in Ears ears, bool isHushed)
    {
        _presence = Math.Clamp(_presence + (isHushed ? -seconds : seconds), 0, 1);
        float volume = _presence * Sounds.GetParameter("main") * (Event.Bus.Length == 0 ? 1 : Sounds.GetParameter(Event.Bus));
        (float left, float right) = (1, 1);
        if (Event.Range > 0)
        {
            // What made the sound may be gone before the sound is.
            if (On.IsAlive()) _place = On.Transform.Position;
            (left, right) = ears.Hear(_place, Event.Range);
        }
        for (int i = 0; i < Voices.Count; i++)
        {
            (Voice voice, SoundPart part, float level) = Voices[i];
            float wanted = LevelOf(part);
            level += Math.Clamp(wanted - level, -seconds, seconds);
            Voices[i] = (voice, part, level);
            voice.Left = volume * part.Gain * level * left;
            voice.Right = volume * part.Gain * level * right;
            if (part.Speed.Length > 0) voice.Pitch = voice.OwnPitch * Sounds.GetParameter(part.Speed);
        }
    }

    public static float LevelOf(SoundPart part)
    {
        if (part.Parameter.Length == 0) return 1;
        float range = part.Full - part.Silent;
        return range == 0 ? 1 : Math.Clamp((Sounds.GetParameter(part.Parameter, part.Silent) - part.Silent) / range, 0, 1);
    }
}

/// <summary>Where the listener is, and which side is right.</summary>
readonly record struct Ears(Vector3 Place, Vector3 Right)
{
    // Half of full range: a sound behind the other ear is still heard there.
    const float Width = 0.5f;

    public (float Left, float Right) Hear(Vector3 from, float range)
    {
        Vector3 way = from - Place;
        float distance = way.Length();
        if (distance >= range) return (0, 0);
        float near = 1 - distance / range, volume = near * near;
        float side = distance < 0.01f ? 0 : Vector3.Dot(way / distance, Right) * Width * Math.Min(1, distance / 2);
        return (volume * MathF.Sqrt(1 - side), volume * MathF.Sqrt(1 + side));
    }
}
