namespace Kazro.Client.World;

/// <summary>Which of its two faces a world shows; Invalid when there is no world.</summary>
public enum WorldMode { WorldA, WorldB, Invalid }

/// <summary>What a change of the world's mode takes along.</summary>
[Flags]
public enum WorldChangeMode
{
    Scene = 1,
    /// <summary>Characters take the model of the new mode.</summary>
    Role = 2,
    /// <summary>With Role: models stand in their replaced ready action.</summary>
    ReplaceReady = 4,

    Mode0 = Scene,
    Mode1 = Scene | Role,
    Mode2 = Scene | Role | ReplaceReady,
}
