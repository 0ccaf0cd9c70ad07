namespace Kazro.Engine;

public enum DeviceKind { Desktop, Handheld, Console }

/// <summary>What the device says of itself.</summary>
public sealed record DeviceFacts
{
    public DeviceKind Kind { get; init; }
    /// <summary>What its owner calls it.</summary>
    public string Name { get; init; } = "Headless";
    public string Model { get; init; } = "Headless";
    public string OperatingSystem { get; init; } = "None";
    public string Processor { get; init; } = "None";
    public int MemoryMegabytes { get; init; } = 1024;
    /// <summary>The model alone, without its maker.</summary>
    public string GraphicsDevice { get; init; } = "None";
    /// <summary>0 to 1; -1 without a battery.</summary>
    public float Battery { get; init; } = -1;
    /// <summary>Made once per installation and kept in the preferences.</summary>
    public string UniqueId { get; init; } = "headless";
}
