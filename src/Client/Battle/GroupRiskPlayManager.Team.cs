namespace Kazro.Client.Battle;

// The team of a run: three seats, and every other buddy behind them.
public sealed partial class GroupRiskPlayManager
{
    /// <summary>Its place among the player's teams.</summary>
    const int RiskTeam = 0;
    const int Nobody = 0;

    /// <summary>How a fighter is, for the screens; all 0 for one who has fallen.</summary>
    public sealed record DCombaterData(long Hp, int Sp, long MaxHp, int MaxSp, Character BindChar);

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    /// <summary>None outside a run.</summary>
    public Team? GetRiskGroupTeam() =>
        SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType == WorldType.GroupRisk
            ? Master.TeamSubSystem.GetTeam(RiskTeam)
            : null;

    public DCombatTeam? GetNowDCombatTeam() =>
        Singleton<DCombatManager>.Valid() ? Singleton<DCombatManager>.Get().GetManualCombatTeam() : null;

    public Team? SetRiskGroupTeam(Buddy?[]? standings)
    {
        if (Master.BuddySubSystem.Collection is not [var first, ..] all) return null;
        Buddy?[] seats = standings is { Length: >= Team.Seats } ? standings : [first, null, null];
        Team team = new();
        team.Init(RiskTeam, 0, "", seats, [.. all.Where(buddy => !seats.Any(seated => seated?.ID == buddy.ID))]);
        Master.TeamSubSystem.SetTeamPool(team);
        return team;
    }

    /// <summary>Everybody of the run; none without buddies or outside a battle.</summary>
    public List<DCombaterData>? GetCurrentRiskGroup() =>
        Master.BuddySubSystem.Collection is { Length: > 0 } all && GetNowDCombatTeam() is not null
            ? [.. all.Select(buddy => getCombaterData(buddy.BindChar)).OfType<DCombaterData>()]
            : null;

    /// <summary>Who sits in each seat. The fallen leave theirs by this.</summary>
    public DCombaterData?[] GetStandingDCombaterData()
    {
        var seated = new DCombaterData?[Team.Seats];
        if (GetRiskGroupTeam() is not { } team) return seated;
        for (int i = 0; i < seated.Length; i++)
        {
            DCombaterData? fighter = getCombaterData(team.Standings[i]?.BindChar);
            if (fighter is { Hp: < 1 }) Seat(team, i, Nobody);
            else seated[i] = fighter;
        }
        return seated;
    }

    /// <summary>
    /// Seats a buddy where there is room; one who sits already leaves the seat <paramref name="pos"/>, unless that is -1.
    /// </summary>
    public void JoinOrRemoveAdvanceTeam(int pos, Buddy? buddy)
    {
        if (buddy is null) return;
        if (Master.TeamSubSystem.GetTeam(RiskTeam) is { } team)
        {
            int free = Array.IndexOf(team.Standings, null);
            if (team.Standings.Any(seated => seated?.ID == buddy.ID)) Seat(team, pos, Nobody);
            else if (free >= 0) Seat(team, free, buddy.ID);
            else UI_FloatText.Tell(Name_FloatText.TeamFull);
        }
        Signals.Find<Signal_Combat__RefreshRiskGroup>()?.Invoke(false);
    }

    void Seat(Team team, int seat, int buddyId)
    {
        if (seat < 0) return;
        team.SubstituteBuddy(seat, buddyId);
        GetNowDCombatTeam()?.FollowTeamOrder();
    }

    DCombaterData? getCombaterData(Character? character)
    {
        if (character == null) return null;
        return GetNowDCombatTeam()?.GetMemberCombater(character) is { } fighter
            ? new(fighter.Hp, fighter.Sp, fighter.MaxHp, fighter.MaxSp, character!)
            : new(0, 0, 0, 0, character!);
    }
}
