namespace Kazro.Client.Combat;

// Where commands are made, and where a player's input becomes a fighter's request.
public sealed partial class DCombatManager
{
    public void CreateMoveCmd(DCombater combater, Vector3[] dest, float speed, bool withRunAction, SmoothType smooth, bool manual)
    {
        var cmd = (DCombatCmdMove)combater.CreateCmd(DCombatDefine.Cmd.Move);
        cmd.dest = dest;
        cmd.speed = speed;
        cmd.withRunAction = withRunAction;
        cmd.smooth = smooth;
        cmd.manual = manual;
        Submit(combater, cmd, false);
    }

    public void CreateShiftCmd(DCombater combater, Vector3[] dest, float speed, SmoothType smooth, int bindStateNum)
    {
        var cmd = (DCombatCmdShift)combater.CreateCmd(DCombatDefine.Cmd.Shift);
        cmd.dest = dest;
        cmd.speed = speed;
        cmd.smooth = smooth;
        cmd.bindStateNum = bindStateNum;
        Submit(combater, cmd, false);
    }

    public void CreateTurnCmd(DCombater combater, Vector3 dir, SmoothType smooth, int bindStateNum)
    {
        var cmd = (DCombatCmdTurn)combater.CreateCmd(DCombatDefine.Cmd.Turn);
        cmd.dir = dir;
        cmd.smooth = smooth;
        cmd.bindStateNum = bindStateNum;
        Submit(combater, cmd, false);
    }

    public void CreateStopCmd(DCombater combater) => Submit(combater, combater.CreateCmd(DCombatDefine.Cmd.Stop), false);

    /// <param name="syncDenied">Every client makes this command by itself.</param>
    public void CreateAttackCmd(DCombater combater, SkillAction skillAction, DCombater? target, Collider? targetHitBody,
        Vector3 refDir, bool syncDenied)
    {
        var cmd = (DCombatCmdAttack)combater.CreateCmd(DCombatDefine.Cmd.Attack);
        cmd.skillAction = skillAction;
        cmd.target = target;
        cmd.targetHitBody = targetHitBody;
        cmd.refDir = refDir;
        combater.LockSkillPoint(skillAction);
        Submit(combater, cmd, syncDenied);
    }

    // Every client sees the fighter fall in the same step. Sent, it would leave its owner's battle later than the others'.
    public void CreateFailCmd(DCombater combater) => Submit(combater, combater.CreateCmd(DCombatDefine.Cmd.Fail), true);

    /// <param name="isNext">The player hasn't chosen him.</param>
    public void CreateSwitchCmd(int teamID, int teamIndex, bool isNext = false)
    {
        var cmd = (DCombatCmdSwitch)DCombatCmd.Create(DCombatDefine.Cmd.Switch, null, true);
        cmd.teamID = teamID;
        cmd.teamIndex = teamIndex;
        cmd.isNext = isNext;
        Submit(cmd);
    }

    public void CreateRespawnCmd(int teamID)
    {
        var cmd = (DCombatCmdRespawn)DCombatCmd.Create(DCombatDefine.Cmd.Respawn, null, true);
        cmd.teamID = teamID;
        Submit(cmd);
    }

    /// <summary>The empty command for an action that the server has relayed; none when its fighter isn't here.</summary>
    public DCombatCmd? CreateRemoteCmd(uint rs, DCombatDefine.Cmd type) =>
        type is DCombatDefine.Cmd.Switch or DCombatDefine.Cmd.Respawn
            ? DCombatCmd.Create(type, null, true)
            : GetCombater(rs)?.CreateCmd(type);

    public void ManualAttack(DCombater? player, int key, bool pressButton)
    {
        if (player?.BindChar?.SkillSystem.GetSelectSkillByKey(key)?.EntryAction is { } entry)
            player.RequestAttack(entry, pressButton ? SkillInvoke.Press : SkillInvoke.Release);
    }

    public void ManualMove(DCombater? player, Vector3 dir, bool runSpeed) =>
        player?.RequestMove(dir, runSpeed, SmoothType.Faster, true);
    public void ManualTurn(DCombater? player, Vector3 dir) => player?.RequestTurn(dir, SmoothType.Fast);
    public void ManualStop(DCombater? player) => player?.RequestStop();

    /// <param name="index">Place in the team's standings.</param>
    public void ManualSwitch(int teamID, int index) =>
        GetCombatTeamByID(teamID)?.GetStagedCombater()?.RequestSwitch(teamID, index);

    public void ManualSwitchNext(int teamID)
    {
        if (GetCombatTeamByID(teamID) is not { } team) return;
        team.GetCombaterNext(out int index);
        if (index != -1) CreateSwitchCmd(teamID, index, isNext: true);
    }

    static void Submit(DCombater combater, DCombatCmd cmd, bool madeEverywhere)
    {
        if (madeEverywhere) cmd.CanSync = false;
        // What another player's fighter does comes from his client: made here too, it would happen twice.
        if (!madeEverywhere && !cmd.CanSync && combater.Team is not null && DCombatFramePlayer.InLockstep) cmd.Dispose();
        else Submit(cmd);
    }

    static void Submit(DCombatCmd cmd)
    {
        if (DCombatFramePlayer.Current is { } loop) loop.SubmitCmd(cmd);
        else cmd.Dispose();
    }
}
