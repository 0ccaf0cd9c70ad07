namespace Kazro.Client.Players;

/// <summary>
/// What waits for a buddy: asked for each that the player owns, and for the one chosen on the character screen.
/// </summary>
public sealed class HintObject_Role__Buddy : HintObjectTrunk
{
    /// <summary>Paths of the single buddies, "menu/role/buddy[7]".</summary>
    readonly Dictionary<int, string> _paths = [];
    Buddy? _activeBuddy;

    /// <summary>The buddy that the leaves below look at.</summary>
    public static Buddy? IterBuddy { get; set; }

    /// <summary>A buddy was chosen on the character screen.</summary>
    public static void SetActiveBuddy(Buddy? buddy)
    {
        if (Singleton<HintManager>.Get().GetObject<HintObject_Role__Buddy>(HintUIManager.HINT_TRUNK_PATH_ROLE_BUDDY) is { } node)
            node._activeBuddy = buddy;
        IterBuddy = buddy;
    }

    public override bool CheckState() => EachBuddy(null);

    /// <summary>The leaves' own paths tell about the chosen buddy, the paths of the buddies about these.</summary>
    internal override bool Report(Signal_Player__HintObjectInstigated report)
    {
        bool any = EachBuddy(report);
        ReportChildren(report);
        return any;
    }

    bool EachBuddy(Signal_Player__HintObjectInstigated? report)
    {
        bool any = false;
        using (BagSurvey.Keep())
            foreach (Buddy buddy in Singleton<PlayerManager>.Get().Master.BuddySubSystem.Collection ?? [])
            {
                IterBuddy = buddy;
                bool state = base.CheckState();
                report?.Invoke(PathOf(buddy.ID), state);
                any |= state;
            }
        IterBuddy = _activeBuddy;
        return any;
    }

    string PathOf(int buddyId)
    {
        if (!_paths.TryGetValue(buddyId, out string? path)) _paths.Add(buddyId, path = $"{Path}[{buddyId}]");
        return path;
    }
}
