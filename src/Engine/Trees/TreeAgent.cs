namespace Kazro.Engine;

/// <summary>
/// Somebody who acts by a behaviour tree. The tree calls the agent's public methods and reads and writes its numbers, all by
/// name: a method that gives a <see cref="TreeStatus"/> decides the node's answer, one that gives true or false succeeds or
/// fails, any other succeeds.
/// </summary>
public abstract class TreeAgent : Component
{
    BehaviourTree? _tree;
    TreeRun? _run;

    public string TreeName { get; private set; } = "";

    /// <summary>
    /// Takes a tree by its name and begins it from its root. False, with a log line, when there is none or it doesn't fit.
    /// </summary>
    public bool SetTree(string name)
    {
        TreeName = name;
        _tree = BehaviourTree.Load(name, GetType());
        _run = _tree is null ? null : new TreeRun(this, _tree);
        if (_tree is not null) OnTreeLoaded();
        return _tree is not null;
    }

    /// <summary>It does nothing from now on.</summary>
    public void DropTree()
    {
        TreeName = "";
        _tree = null;
        _run = null;
    }

    /// <summary>One tick. Without a tree it is invalid; a tree that has ended begins anew.</summary>
    public virtual TreeStatus RunTree() => _run is null ? TreeStatus.Invalid : _tree!.Root.Tick(_run);

    protected virtual void OnTreeLoaded() { }

    /// <summary>Whoever is in a hurry doesn't wait.</summary>
    protected internal virtual bool IsInHurry => false;

    /// <summary>The clock by which its tree waits, in milliseconds.</summary>
    protected internal virtual double TreeTime => BehaviourTree.Time;

    /// <summary>That clock for the tree itself to read, as "$TreeNow".</summary>
    public int TreeNow => (int)TreeTime;

    /// <summary>
    /// 0 to below 1, for random choices of the tree. Each kind of agent says where they come from: a battle's must be its own.
    /// </summary>
    protected internal abstract float NextTreeRandom();
}
