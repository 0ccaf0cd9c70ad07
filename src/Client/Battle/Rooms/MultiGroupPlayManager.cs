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

    public void Dispose() { }
}
