namespace Kazro.Client.Story;

/// <summary>
/// What all stories can do, whoever plays them. Trees call these methods by name. What takes time comes in pairs: "X_pre"
/// begins it, then "X" is asked on every tick until it is done.
/// </summary>
public abstract partial class StoryAgent : TreeAgent
{
    /// <summary>The option that the player chose last, from 0.</summary>
    public int ChoosedDialogBranchIdx { get; set; }
    /// <summary>The tale that the player chose last, from 0; -1 for none.</summary>
    public int ChoosedTelestoryBranchIdx { get; set; }
    /// <summary>Free for the trees.</summary>
    public int RandomNumber { get; set; }

    /// <summary>The tree has run to its end.</summary>
    protected bool _end;

    protected static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    protected static TaskManager Tasks => Singleton<TaskManager>.Get();
    protected static float Now => (float)Clock.RealTime;

    protected override float NextTreeRandom() => Random.Shared.NextSingle();

    protected static void RaiseEnd(StoryAgent agent) => Signals.Find<Signal_BT__AgentEnd>()?.Invoke(agent);
}
