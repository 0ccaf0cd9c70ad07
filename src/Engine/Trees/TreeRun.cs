namespace Kazro.Engine;

/// <summary>Where one agent stands in its tree: a number or two for each node that goes on over ticks.</summary>
sealed class TreeRun(TreeAgent agent, BehaviourTree tree)
{
    public readonly TreeAgent Agent = agent;
    public readonly int[] Places = new int[tree.PlaceCount];
    public readonly double[] Times = new double[tree.PlaceCount];
}
