namespace Kazro.Engine;

/// <summary>
/// A long clip as one voice hears it: the next second of it, unpacked from its file on another thread. Places count on where the
/// clip begins anew.
/// </summary>
sealed class SoundStream : IThreadPoolWorkItem
{
    /// <summary>Frames that are held, a power of two.</summary>
    public const int Room = 1 << 15;
    const int First = 1 << 12;

    readonly SoundClip _clip;
    readonly SampleReader[] _channels;
    readonly bool _loops;
    /// <summary>Unpacked up to there; the voice has come to <see cref="_from"/>.</summary>
    long _to, _from;
    /// <summary>The next frame to unpack, counted from the clip's beginning.</summary>
    int _place;
    int _isAsked;
    bool _isMarked;

    public SoundStream(SoundClip clip, SampleReader[] channels, bool loops)
    {
        (_clip, _channels, _loops) = (clip, channels, loops);
        Samples = new short[Room * clip.Channels];
        Unpack(First);
    }

    /// <summary>Each frame at its place's remainder by <see cref="Room"/>.</summary>
    public short[] Samples { get; }

    /// <summary>For the thread that mixes: the frames between are there when this returns, as a rule at once.</summary>
    public void Provide(long from, long to)
    {
        Volatile.Write(ref _from, from);
        long there = Volatile.Read(ref _to);
        if (there < to) Unpack(to);
        if (there - from < Room / 2 && Interlocked.Exchange(ref _isAsked, 1) == 0)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    void IThreadPoolWorkItem.Execute()
    {
        Unpack(Volatile.Read(ref _from) + Room);
        Volatile.Write(ref _isAsked, 0);
    }

    void Unpack(long to)
    {
        if (!_loops) to = Math.Min(to, _clip.Frames);
        lock (_channels)
            while (_to < to)
            {
                if (_place == _clip.LoopStart && !_isMarked)
                {
                    foreach (SampleReader channel in _channels) channel.Mark();
                    _isMarked = true;
                }
                if (_place == _clip.Frames)
                {
                    foreach (SampleReader channel in _channels) channel.Return();
                    _place = _clip.LoopStart;
                }
                int at = (int)(_to % Room), end = _isMarked ? _clip.Frames : _clip.LoopStart;
                int count = (int)Math.Min(to - _to, Math.Min(Room - at, end - _place));
                SampleReader.Read(_channels, Samples.AsSpan(at * _clip.Channels, count * _clip.Channels));
                _place += count;
                Volatile.Write(ref _to, _to + count);
            }
    }
}
