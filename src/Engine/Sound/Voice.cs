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
    SoundStream? _stream;
    double _at;
    float _left, _right, _fade, _fadeStep;
    int _wait;

    /// <summary>Owned by the game's thread: whom the voice belongs to.</summary>
    public PlayingSound? Owner;
    public float OwnPitch;

    /// <summary>It has ended, and holds nothing any more.</summary>
    public void Forget()
    {
        Owner = null;
        Clip = null!;
        _stream = null;
    }

    public void Stop(float seconds) => _fadeOut = Math.Max(ShortestFade, seconds);

    public void Prepare(int rate)
    {
        _stream = Clip.IsLong ? Clip.Open(Loops) : null;
        _at = 0;
        _fadeOut = -1;
        (_left, _right) = (Left, Right);
        _wait = (int)(Delay * rate);
        _fade = FadeIn > 0 ? 0 : 1;
        _fadeStep = FadeIn > 0 ? 1 / (FadeIn * rate) : 0;
    }

    /// <summary>Lets so many frames pass unheard; false when it is over.</summary>
    public bool Skip(int frames, int rate)
    {
        int waited = Math.Min(_wait, frames);
        _wait -= waited;
        _at += (frames - waited) * (double)Clip.Rate / rate * Pitch;
        if (_fadeOut >= 0) return _wait == 0 && (_fadeOut -= (float)frames / rate) > 0;
        if (Loops && _stream is null && _at >= Clip.Frames) _at = AfterLoop(Clip.Frames);
        return Loops || _at < Clip.Frames;
    }

    /// <summary>Adds its samples; false when it is over.</summary>
    public bool Mix(Span<float> stereo, int rate)
    {
        int frames = stereo.Length / 2, from = Math.Min(_wait, frames);
        _wait -= from;
        float fadeOut = _fadeOut;
        if (fadeOut >= 0)
        {
            if (_wait > 0 || _at == 0) return false;  // nobody has heard it yet
            _fadeStep = Math.Min(_fadeStep <= 0 ? _fadeStep : 0, -1 / (fadeOut * rate));
        }
        if (from == frames || !Clip.IsReady) return true;

        double step = (double)Clip.Rate / rate * Pitch;
        int loopStart = Clip.LoopStart, channels = Clip.Channels;
        // A stream goes on for ever when it loops, and holds each frame at the remainder of its place.
        long length = _stream is null || !Loops ? Clip.Frames : long.MaxValue;
        long places = _stream is null ? -1 : SoundStream.Room - 1;
        short[] samples = _stream?.Samples ?? Clip.Samples!;
        _stream?.Provide((long)_at, (long)(_at + (frames - from) * step) + 2);
        float left = _left, right = _right, toLeft = Left, toRight = Right, share = 1f / (frames - from);
        float leftStep = (toLeft - left) * share, rightStep = (toRight - right) * share;
        for (int i = from; i < frames; i++)
        {
            long here = (long)_at, next = here + 1;
            if (next >= length) next = Loops ? loopStart : here;
            float part = (float)(_at - here), volume = _fade * Mixer.Unit;
            int one = (int)(here & places) * channels, other = (int)(next & places) * channels, second = channels - 1;
            stereo[2 * i] += (samples[one] + (samples[other] - samples[one]) * part) * volume * left;
            stereo[2 * i + 1] += (samples[one + second] + (samples[other + second] - samples[one + second]) * part)
                * volume * right;
            left += leftStep;
            right += rightStep;
            _fade = Math.Min(1, _fade + _fadeStep);
            if (_fade <= 0 && _fadeStep < 0) return false;
            _at += step;
            if (_at < length) continue;
            if (!Loops) return false;
            _at = AfterLoop(length);
        }
        (_left, _right) = (toLeft, toRight);
        return true;
    }

    double AfterLoop(long length) => Clip.LoopStart + (_at - length) % (length - Clip.LoopStart);
}
