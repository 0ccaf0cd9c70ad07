namespace Kazro.Client.Players;

/// <summary>A node where something waits when it does so at one of its children.</summary>
public class HintObjectTrunk : HintObject
{
    public sealed override bool Leaf => false;
    public int ChildCount => 0;

    public void AddChild(HintObject ho) { }
    public HintObject? GetChild(int index) => null;
    public override bool CheckState() => false;
    public override void Instigate() { }
}
