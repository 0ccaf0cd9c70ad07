namespace Kazro.Client.Ui;

/// <summary>Whether an object shows in a look.</summary>
[Authored]
public sealed class StateNode : UIStateController.IState
{
    [Authored] Transform? _node;

    public Transform? node { get => _node; set => _node = value; }

    public override EngineObject? GetComponent() => _node;
    public override EngineObject? CopyComToData() => _node;

    public override EngineObject? CopyDataToCom()
    {
        if (_node != null) Show(_node!.Object, enable);
        return _node;
    }

    public override EngineObject? DefauleHide()
    {
        if (_node != null) Show(_node!.Object, false);
        return _node;
    }
}
