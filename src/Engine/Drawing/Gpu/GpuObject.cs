using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>Something on the graphics device. Dropped or collected on any thread, it is freed on the main one.</summary>
abstract class GpuObject : IDisposable
{
    public int Context { get; } = Gpu.Context;

    public abstract void Free(GL gl);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Gpu.Drop(this);
    }

    ~GpuObject() => Gpu.Drop(this);
}
