namespace Kazro.Engine;

/// <summary>
/// A clip that is being heard. The game's thread writes where it shall go, the sound's thread takes it there without a step,
/// and puts it into the mixer's list of ended ones when it is done.
/// </summary>
sealed class Voice
{
    const float ShortestFade = 0.005f;

    // Written before the voice starts.
    public SoundClip Clip = null!;
    public bool Loops;
    public float FadeIn;
    public float Delay;

    // Written by the game's thread at any time.
    public volatile float Left, Right, Pitch = 1;
    volatile float _fadeOut = -1;

    // The sound's thread alone.
    double _at;
    float _left, _right, _fade, _fadeStep;
    int _wait;

    /// <summary>Owned by the game's thread: whom the voice belongs to.</summary>
    public PlayingSound? Owner;
    public bool HasEnded;
    public float OwnPitch;

    public void Stop(float seconds) => _fadeOut = Math.Max(ShortestFade, seconds);

    public void Prepare(int rate)
    {
        _at = 0;
        _fadeOut = -1;
        (_left, _right) = (Left, Right);
        _wait = (int)(Delay * rate);
        _fade = FadeIn > 0 ? 0 : 1;
        _fadeStep = FadeIn > 0 ? 1 / (FadeIn * rate) : 0;
    }

    /// <summary>Adds its samples; false when it is over.</summary>
    public bool Mix(Span<float> stereo, int rate)
    {
        int frames = stereo.Length / 2, from = Math.Min(_wait, frames);
        _wait -= from;
        float fadeOut = _fadeOut;
        if (fadeOut >= 0)
        {
            if (_wait > 0) return false;
            _fadeStep = Math.Min(_fadeStep <= 0 ? _fadeStep : 0, -1 / (fadeOut * rate));
        }
        if (from == frames) return true;

        short[] samples = Clip.Samples;
        int length = Clip.Frames, loopStart = Clip.LoopStart, channels = Clip.Channels;
        double step = (double)Clip.Rate / rate * Pitch;
        float left = _left, right = _right, toLeft = Left, toRight = Right, share = 1f / (frames - from);
        float leftStep = (toLeft - left) * share, rightStep = (toRight - right) * share;
        for (int i = from; i < frames; i++)
        {
            int here = (int)_at, next = here + 1;
            if (next >= length) next = Loops ? loopStart : here;
            float part = (float)(_at - here), volume = _fade / 32768;
            if (channels == 1)
            {
                float value = (samples[here] + (samples[next] - samples[here]) * part) * volume;
                stereo[2 * i] += value * left;
                stereo[2 * i + 1] += value * right;
            }
            else
            {
                stereo[2 * i] += (samples[2 * here] + (samples[2 * next] - samples[2 * here]) * part) * volume * left;
                stereo[2 * i + 1] += (samples[2 * here + 1] + (samples[2 * next + 1] - samples[2 * here + 1]) * part) * volume * right;
            }
            left += leftStep;
            right += rightStep;
            _fade = Math.Min(1, _fade + _fadeStep);
            if (_fade <= 0 && _fadeStep < 0) return false;
            _at += step;
            if (_at < length) continue;
            if (!Loops) return false;
            _at = loopStart + (_at - length) % (length - loopStart);
        }
        (_left, _right) = (toLeft, toRight);
        return true;
    }
}
