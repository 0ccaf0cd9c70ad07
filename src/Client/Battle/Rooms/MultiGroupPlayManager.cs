namespace Kazro.Client.Battle;

/// <summary>The room of a co-op team.</summary>
public sealed class MultiGroupPlayManager : IDisposable
{
    public bool InTeam => false;
    public long TeamID => 0;
    public bool CheckItemEnough() => false;
    public int GetToken(long in_roomId) => 0;
    public void SendReq_joinTeamRoom(long in_teamId, int in_actId, int in_token, string in_pwd) { }
    public long StepId => 0;
    public int RandomSeed => 0;
    /// <summary>The activity that the room plays.</summary>
    public int NowDungeonId { get; set; }

    /// <summary>Shows the first invitation that waits.</summary>
    public void HandleInviteTip() { }

    /// <summary>A saved battle is being shown.</summary>
    public bool IsReplay => false;

    public List<Player?> GetAllPlayerData() => [];
    public void SendReq_pvpOver(int in_userId, bool b_isWin, List<VecDCombatStatistic> in_statistics) { }
    public void SendReq_leaveTeamRoom(long in_teamId) { }
    public void Proto_reportPlayer(int in_actId, int in_userId, int in_type, Action? callback) { }
    public void Proto_getUserData(int in_userId, Action<Proto_Buddy_getUserData_userData?> callback) { }
    public void Proto_makeFriend(int in_userId, string in_message) { }

    public void Dispose() { }
}
