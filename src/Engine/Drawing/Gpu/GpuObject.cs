using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>Something on the graphics device. Dropped or collected on any thread, it is freed on the main one.</summary>
abstract class GpuObject : IDisposable
{
    /// <summary>How many of each kind there are, and their bytes.</summary>
    public static readonly Dictionary<Type, (int Count, long Bytes)> Held = [];

    long _bytes;

    protected GpuObject() => Count(1, 0);

    public int Context { get; } = Gpu.Context;

    /// <summary>About what it takes on the device.</summary>
    protected long Bytes
    {
        set
        {
            Count(0, value - _bytes);
            _bytes = value;
        }
    }

    protected abstract void Free(GL gl);

    /// <summary>On the main thread, once nobody uses it any more.</summary>
    public void End()
    {
        Count(-1, -_bytes);
        // With its context it went by itself.
        if (Context == Gpu.Context) Free(Gpu.Gl);
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Gpu.Drop(this);
    }

    void Count(int more, long bytes)
    {
        (int count, long sum) = Held.GetValueOrDefault(GetType());
        Held[GetType()] = (count + more, sum + bytes);
    }

    ~GpuObject() => Gpu.Drop(this);
}
