namespace Kazro.Client.Players;

/// <summary>A node where something waits when it does so at one of its children.</summary>
public class HintObjectTrunk : HintObject
{
    readonly List<HintObject> _children = [];

    public sealed override bool Leaf => false;
    public int ChildCount => _children.Count;

    public void AddChild(HintObject ho)
    {
        if (!_children.Contains(ho)) _children.Add(ho);
    }

    public HintObject? GetChild(int index) => index >= 0 && index < _children.Count ? _children[index] : null;

    // Every child is asked, also after one has said yes: some tidy up when they are.
    public override bool CheckState()
    {
        bool any = false;
        foreach (HintObject child in _children) any |= child.CheckState();
        return any;
    }

    internal override bool Report(Signal_Player__HintObjectInstigated report)
    {
        bool any = ReportChildren(report);
        report(Path, any);
        return any;
    }

    private protected bool ReportChildren(Signal_Player__HintObjectInstigated report)
    {
        bool any = false;
        foreach (HintObject child in _children) any |= child.Report(report);
        return any;
    }
}
