using System.Collections.Concurrent;

namespace Kazro.Engine;

/// <summary>
/// Adds up all voices into stereo samples. Whoever brings the samples to the ear calls <see cref="Mix"/>, on any one thread;
/// the game's thread only hands voices over. Neither waits for the other.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 48000;

    /// <summary>What a sample counts. A clip alone fills half of what there is: a fight is many at once.</summary>
    internal const float Unit = 0.55f / 32768;

    // What is too loud all the same is turned down as a whole instead of being cut off at the top.
    const float Loudest = 0.95f, RecoverySeconds = 0.4f;

    readonly ConcurrentQueue<Voice> _started = [], _ended = [];
    readonly List<Voice> _voices = new(128);
    float _level = 1;

    internal void Start(Voice voice)
    {
        voice.Prepare(Rate);
        _started.Enqueue(voice);
    }

    internal bool TakeEnded(out Voice voice) => _ended.TryDequeue(out voice!);

    /// <summary>Fills the span with the next samples, left and right in turns.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        while (_started.TryDequeue(out Voice? voice)) _voices.Add(voice);
        if (_voices.Count == 0 && _level >= 1) return;
        for (int i = _voices.Count - 1; i >= 0; i--)
            if (!_voices[i].Mix(stereo, Rate)) End(i);
        Limit(stereo);
    }

    /// <summary>Nobody listens, but sounds take their time all the same.</summary>
    internal void Skip(int frames)
    {
        while (_started.TryDequeue(out Voice? voice)) _voices.Add(voice);
        for (int i = _voices.Count - 1; i >= 0; i--)
            if (!_voices[i].Skip(frames, Rate)) End(i);
    }

    void End(int index)
    {
        _ended.Enqueue(_voices[index]);
        _voices[index] = _voices[^1];
        _voices.RemoveAt(_voices.Count - 1);
    }

    void Limit(Span<float> stereo)
    {
        float peak = 0;
        foreach (float sample in stereo) peak = Math.Max(peak, Math.Abs(sample));
        float allowed = peak > Loudest ? Loudest / peak : 1;
        if (allowed >= 1 && _level >= 1) return;
        // Down by the time the first loud sample comes, up again slowly: a sudden step would click in the music.
        int frames = stereo.Length / 2, loud = stereo.IndexOfAnyExceptInRange(-Loudest, Loudest) / 2;
        float rise = 1 / (RecoverySeconds * Rate), fall = (_level - allowed) / Math.Max(16, loud);
        for (int i = 0; i < frames; i++)
        {
            _level = allowed < _level ? Math.Max(allowed, _level - fall) : Math.Min(allowed, _level + rise);
            stereo[2 * i] = Math.Clamp(stereo[2 * i] * _level, -1, 1);
            stereo[2 * i + 1] = Math.Clamp(stereo[2 * i + 1] * _level, -1, 1);
        }
    }
}
