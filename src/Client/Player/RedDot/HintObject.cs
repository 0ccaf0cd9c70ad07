namespace Kazro.Client.Players;

/// <summary>A node of the tree of red dots.</summary>
public abstract class HintObject
{
    public string Path { get; internal set; } = "";
    public HintObject? Parent { get; internal set; }
    public abstract bool Leaf { get; }

    /// <summary>Whether something waits here now.</summary>
    public abstract bool CheckState();
    public virtual string Serialize() => "";
    /// <summary>Reports the state of this node, and of those below.</summary>
    public abstract void Instigate();
}
