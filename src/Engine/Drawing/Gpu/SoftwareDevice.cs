using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>What helps where the processor does the drawing.</summary>
public static unsafe class SoftwareDevice
{
    const int Megabyte = 1 << 20, Page = 4096;
    /// <summary>Of each frame, for taking memory ahead.</summary>
    const double MostMilliseconds = 6;

    static byte* _room;
    static int _roomSize, _taken, _takenIn = -1;
    static long _takingSince;

    /// <param name="renderer">The device's name as its driver gives it.</param>
    public static bool IsOne(string renderer) =>
        renderer.Contains("llvmpipe", StringComparison.Ordinal) || renderer.Contains("softpipe", StringComparison.Ordinal)
            || renderer.Contains("SwiftShader", StringComparison.Ordinal);

    /// <summary>
    /// Such a driver takes its memory anew in every frame. Given back to the system each time, it costs more than the drawing:
    /// 20 of 27 ms for a square with seven figures.
    /// </summary>
    internal static void KeepMemory()
    {
        Allocator.Set(Allocator.TrimThreshold, 512 * Megabyte);
        Allocator.Set(Allocator.TopPad, 16 * Megabyte);
        Allocator.Set(Allocator.MapThreshold, 32 * Megabyte);
    }

    /// <summary>
    /// The system hands out new memory page by page as it is first written to, and for a large picture that is longer than a frame. So
    /// it is taken ahead, some in each frame, and freed for the driver when all is there: only then is the answer yes.
    /// </summary>
    internal static bool HasRoomFor(int bytes)
    {
        if (_takenIn != Clock.Frame) (_takenIn, _takingSince) = (Clock.Frame, Stopwatch.GetTimestamp());
        if (_roomSize < bytes)
        {
            NativeMemory.Free(_room);
            _room = (byte*)NativeMemory.Alloc((nuint)bytes);
            (_roomSize, _taken) = (bytes, 0);
        }
        for (; _taken < _roomSize; _taken += Page)
        {
            if (Stopwatch.GetElapsedTime(_takingSince).TotalMilliseconds > MostMilliseconds) return false;
            _room[_taken] = 0;
        }
        NativeMemory.Free(_room);
        _room = null;
        _roomSize = 0;
        return true;
    }
}
