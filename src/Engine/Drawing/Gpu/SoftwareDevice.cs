namespace Kazro.Engine;

/// <summary>What helps where the processor does the drawing.</summary>
public static class SoftwareDevice
{
    const int Megabyte = 1 << 20;

    /// <param name="renderer">The device's name as its driver gives it.</param>
    public static bool IsOne(string renderer) =>
        renderer.Contains("llvmpipe", StringComparison.Ordinal) || renderer.Contains("softpipe", StringComparison.Ordinal)
            || renderer.Contains("SwiftShader", StringComparison.Ordinal);

    /// <summary>
    /// Such a driver takes its memory anew in every frame. Given back to the system each time, it costs more than the drawing:
    /// 20 of 27 ms for a square with seven figures. Pictures do go back, or each world would leave more holes among what stays.
    /// </summary>
    internal static void KeepMemory()
    {
        Allocator.Set(Allocator.TrimThreshold, 512 * Megabyte);
        Allocator.Set(Allocator.TopPad, 16 * Megabyte);
        Allocator.Set(Allocator.MapThreshold, Megabyte / 4);
    }
}
