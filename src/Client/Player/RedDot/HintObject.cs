namespace Kazro.Client.Players;

/// <summary>A node of the tree of red dots. Nothing is remembered: its state is found out whenever somebody asks.</summary>
public abstract class HintObject
{
    public string Path { get; internal set; } = "";
    /// <summary>None for a root.</summary>
    public HintObject? Parent { get; internal set; }
    public abstract bool Leaf { get; }

    /// <summary>Whether something waits here now.</summary>
    public abstract bool CheckState();

    public virtual string Serialize() => "";

    /// <summary>Reports the state of this node, after those below.</summary>
    public void Instigate()
    {
        if (Signals.Find<Signal_Player__HintObjectInstigated>() is { } report) Report(report);
    }

    /// <summary>Reports, and gives the state back: nothing is found out twice.</summary>
    internal abstract bool Report(Signal_Player__HintObjectInstigated report);
}
