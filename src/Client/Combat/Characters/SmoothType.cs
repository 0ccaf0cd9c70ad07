namespace Kazro.Client.Combat;

/// <summary>Turn speeds in degrees a second.</summary>
public enum SmoothType { Still = 0, Slower = 90, Slow = 270, Fast = 360, Faster = 720, Immediate = int.MaxValue }
