namespace Kazro.Client.Combat;

/// <summary>Turn speeds as trees name them.</summary>
public enum btGameDefineSmoothType { Still = 0, Slower = 90, Slow = 270, Fast = 360, Faster = 720, Immediate = 65536 }
