namespace Kazro.Client.Combat;

/// <summary>
/// A player's team in battle: a fighter for each member, one of them on stage, and the companion that he may bring.
/// </summary>
public sealed class DCombatTeam(int teamID, Team team, Camp camp, bool manual) : IDisposable
{
    const string DaemonPoint = "v_daemon", SwitchVoice = "Prefab/SkillSound/switch_charactar_vo";
    /// <summary>Seconds by which a companion trails its place.</summary>
    const float DaemonLag = 0.2f;

    /// <summary>One buddy of the team.</summary>
    public sealed class Member
    {
        public int teamIndex;
        public required Character bindChar;
        /// <summary>None from its fall until a respawn.</summary>
        public DCombater? combater;
        public Character? daemonChar;
        public DCombater? daemonCombater;
    }

    /// <summary>The one on stage, then the bench.</summary>
    readonly List<Member> _standings = [];
    readonly List<Member> _members = [];
    int _baseSerial = teamID << 8;
    Character? _curBindChar;
    Vector3 _daemonSpeed;

    static DCombatManager Manager => Singleton<DCombatManager>.Get();

    /// <summary>Its player's user id.</summary>
    public int ID { get; } = teamID;
    public Team BindTeam { get; } = team;
    public Camp Camp { get; } = camp;
    /// <summary>The player at this machine steers it.</summary>
    public bool InManual { get; } = manual;

    public long Hp
    {
        get
        {
            long sum = 0;
            foreach (Member member in _standings) sum += member.combater?.Hp ?? 0;
            return sum;
        }
    }

    public void Init(Vector3 pos, Quaternion rot)
    {
        RefreshMembers(true);
        RefreshStandings();
        Reposition(pos, rot);
    }

    /// <summary>Takes the members of the bound team anew, all off stage.</summary>
    /// <param name="respawn">Those without a living fighter get one.</param>
    public void RefreshMembers(bool respawn)
    {
        List<Member> old = [.. _members];
        _members.Clear();
        for (int i = 0; i < BindTeam.Count; i++)
        {
            if (BindTeam[i]?.BindChar.OrNull() is not { } character) continue;
            Member member = old.Find(known => known.bindChar == character) ?? new Member { bindChar = character };
            old.Remove(member);
            member.teamIndex = i;
            if (respawn && member.combater is not { Hp: > 0 }) Revive(member);
            member.combater?.ShutdownCombat();
            _members.Add(member);
        }
        foreach (Member gone in old) Remove(gone);
        foreach (Member member in _members) DestroyDaemon(member);
    }

    /// <summary>The bound team's seats have changed, and with them the places of its members.</summary>
    public void FollowTeamOrder()
    {
        for (int i = 0; i < BindTeam.Count; i++)
        {
            Character? character = BindTeam[i]!.BindChar;
            _members.Find(member => member.bindChar == character)?.teamIndex = i;
            if (BindTeam.Active is not null && character == _curBindChar) BindTeam.ActiveIndex = i;
        }
    }

    /// <summary>Lines the members up by their seats, and puts the first on stage.</summary>
    public void RefreshStandings()
    {
        _standings.Clear();
        foreach (Buddy? buddy in BindTeam.Standings)
            if (buddy is not null && _members.Find(known => known.bindChar == buddy.BindChar) is { } member)
                _standings.Add(member);
        if (_standings.Count == 0) return;
        foreach (Member member in _standings) Signals.Find<Signal_Combat__SwitchCDEnd>()?.Invoke(member.combater);

        Character? old = _curBindChar;
        foreach (Member member in _members) member.combater?.SetManual(false);
        BindTeam.Deactivate(true);
        Activate(_standings[0]);
        if (_curBindChar != null && old != null) _curBindChar!.SetLocation(old!.Position, old.Rotation);
        _standings[0].combater?.SetManual(InManual);
        _standings[0].combater?.StartCombat();
        CreateDaemon(_standings[0]);
        Signals.Find<Signal_Combat__SwitchCombater>()?.Invoke();
    }

    public void Reposition(Vector3 pos, Quaternion rot)
    {
        if (_standings is not [var staged, ..]) return;
        staged.bindChar.SetLocation(pos, rot);
        PlaceDaemon(staged);
    }

    /// <summary>Asks nothing more: whoever made the command has.</summary>
    public void SwitchCombater(int teamIndex)
    {
        int place = _standings.Count - 1;
        while (place > 0 && _standings[place].teamIndex != teamIndex) place--;
        if (place <= 0 || _standings[place].combater is not { } incoming) return;
        Member leaving = _standings[0];
        Member coming = _standings[place];
        if (leaving.combater is { } outgoing)
        {
            outgoing.SetManual(false);
            outgoing.ShutdownCombat();
            outgoing.CheckSkillAux(SkillAuxCond.SwitchOut, incoming, null);
            outgoing.CurCD = outgoing.MaxCD / 1000f;
            Signals.Find<Signal_Combat__SwitchCDStart>()?.Invoke(outgoing, outgoing.CurCD);
            DestroyDaemon(leaving);
        }
        Activate(coming);
        incoming.SetManual(InManual);
        incoming.StartCombat();
        incoming.CheckSkillAux(SkillAuxCond.SwitchIn, leaving.combater, null);
        CreateDaemon(coming);
        _standings[0] = coming;
        _standings[place] = leaving;
        if (InManual) coming.bindChar.PlaySfxVoice(SwitchVoice);
    }

    /// <summary>The fallen come back as new fighters; the living stay as they are.</summary>
    public void Respawn()
    {
        RefreshMembers(true);
        RefreshStandings();
        Signals.Find<Signal_Combat__RefreshRiskGroup>()?.Invoke(true);
        Signals.Find<Signal_Combat__RefreshWatchBattleUI>()?.Invoke(InManual);
    }

    public void UpdateCoolDown(float deltaTime)
    {
        foreach (Member member in _standings)
        {
            if (member.combater is not { CurCD: not 0 } combater) continue;
            combater.CurCD = MathF.Max(0, combater.CurCD - deltaTime);
            if (combater.CurCD == 0) Signals.Find<Signal_Combat__SwitchCDEnd>()?.Invoke(combater);
        }
    }

    /// <summary>The companion follows by the battle's steps and not by frames: its shots begin where it is.</summary>
    public void UpdateDaemon(float deltaTime)
    {
        if (_standings is not [{ daemonCombater.BindChar: { } daemon, bindChar.ActiveModel: { } model }, ..]) return;
        Transform point = model[DaemonPoint];
        daemon.SetLocation(SmoothDamp.Step(daemon.Position, point.Position, ref _daemonSpeed, DaemonLag, deltaTime),
            point.Rotation);
    }

    /// <summary>A fighter has left the battle.</summary>
    public void RemoveCombater(DCombater combater)
    {
        if (_standings.Find(standing => standing.combater == combater) is not { } member) return;
        member.combater = null;
        DestroyDaemon(member);
    }

    /// <summary>Calls the companion that the member's attack core names.</summary>
    public void CreateDaemon(Member member)
    {
        if (member.bindChar.OwnerBuddy is not { } buddy || GLMisc.GetEquipCoreAttackData(buddy) is not { charId: not 0 } core)
            return;
        if (Singleton<CharacterManager>.Get().CreateCharacter(core.charId,
            CharacterTag.Zero.Add((TagEnum)Camp, TagEnum.Object)) is not { } daemon)
        {
            return;
        }
        member.daemonChar = daemon;
        member.daemonCombater = Manager.GetValidCombater(daemon);
        PlaceDaemon(member);
        if (member.daemonCombater is { } combater)
        {
            combater.Owner = member.combater;
            combater.NeedRectifyHeight = false;
        }
    }

    public void DestroyDaemon(Member member)
    {
        member.daemonCombater?.CreateBuff(BuffTerminate, -1, null);
        member.daemonCombater = null;
    }

    public void Dispose()
    {
        if (!Singleton<DCombatManager>.Valid()) return;  // the battle has taken its fighters with it
        foreach (Member member in _members.ToArray()) Remove(member);
    }

    public DCombater? GetStagedCombater() => GetCombaterInQueue(0);
    public DCombater? GetStagedDaemonCombater() => StandingAt(0)?.daemonCombater;
    public DCombater? GetCombater(Character? active) => CombaterOf(_standings, active);
    public DCombater? GetMemberCombater(Character? memberChar) => CombaterOf(_members, memberChar);
    public DCombater? GetCombaterInQueue(int qIndex) => StandingAt(qIndex)?.combater;
    public Character? GetBindCharInQueue(int qIndex) => StandingAt(qIndex)?.bindChar;
    public int GetTeamIndexInQueue(int qIndex) => StandingAt(qIndex)?.teamIndex ?? -1;
    public void GetAllMembers(out List<Member> members) => members = _members;

    /// <summary>The next living member round the team who is ready, else the first who is still cooling.</summary>
    /// <param name="index">His place in the bound team, or -1.</param>
    public DCombater? GetCombaterNext(out int index)
    {
        index = -1;
        DCombater? cooling = null;
        for (int k = 1; k <= BindTeam.Count; k++)
        {
            int i = (int)(((long)BindTeam.ActiveIndex + k) % BindTeam.Count);
            if (i == BindTeam.ActiveIndex || GetCombater(BindTeam[i]!.BindChar) is not { Hp: > 0 } next) continue;
            if (next.CurCD != 0 && cooling is not null) continue;
            index = i;
            if (next.CurCD == 0) return next;
            cooling = next;
        }
        return cooling;
    }

    public void GetAliveCombaters(List<DCombater> combaters)
    {
        foreach (Member member in _standings)
            if (member.combater is { Alive: true } combater) combaters.Add(combater);
    }

    /// <summary>All who have health, on stage or not.</summary>
    public void GetLongLevelBuffCombaters(List<DCombater> combaters)
    {
        foreach (Member member in _standings)
            if (member.combater is { Hp: > 0 } combater) combaters.Add(combater);
    }

    Member? StandingAt(int index) => index >= 0 && index < _standings.Count ? _standings[index] : null;

    static DCombater? CombaterOf(List<Member> members, Character? character)
    {
        foreach (Member member in members)
            if (ReferenceEquals(member.bindChar, character)) return member.combater;
        return null;
    }

    void Revive(Member member)
    {
        if (member.combater is not null) Manager.RemoveCombater(member.bindChar);
        member.combater = Manager.CreateCombater(member.bindChar, Camp, (uint)++_baseSerial);
        if (member.combater is { } combater) combater.Team = this;
    }

    static void Remove(Member member)
    {
        Manager.RemoveCombater(member.bindChar.OrNull());
        Manager.RemoveCombater(member.daemonChar.OrNull());
    }

    void Activate(Member member)
    {
        BindTeam.Activate(member.teamIndex, true, ModelType.Default);
        _curBindChar = BindTeam.Active?.BindChar;
    }

    void PlaceDaemon(Member member)
    {
        _daemonSpeed = Vector3.Zero;
        if (member.bindChar.ActiveModel?[DaemonPoint] is { } point)
            member.daemonChar.OrNull()?.SetLocation(point.Position, point.Rotation);
    }
}
