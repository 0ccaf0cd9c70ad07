namespace Kazro.Client.Players;

/// <summary>A node that knows by itself whether something waits.</summary>
public abstract class HintObjectLeaf : HintObject
{
    public sealed override bool Leaf => true;
    public override void Instigate() => Signal<Signal_Player__HintObjectInstigated>.Instance?.Invoke(Path, CheckState());
}
