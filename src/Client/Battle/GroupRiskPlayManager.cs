namespace Kazro.Client.Battle;

/// <summary>What is played in a run of dungeons.</summary>
public enum EnumGroupRiskPlayType { LongLevel, BaseDefence }

/// <summary>The state of a run of dungeons.</summary>
public sealed class GroupRiskPlayManager : IDisposable
{
    public List<ProtoData_Item> ListGotItem { get; } = [];
    public EnumGroupRiskPlayType PlayType => EnumGroupRiskPlayType.LongLevel;
    public int BaseHp => 0;
    public int TotalRound => 0;

    /// <summary>The design that was chosen for a dungeon, 0 when there is none yet.</summary>
    public int GetLongLevelTutorial(int dungeonId) => 0;
    public int GetLongLevelTutorialCount() => 0;

    public void Callback_LevelContextCreated() { }
    public void Proto_FinishNowDungeon(int in_leveId, int in_dungeonId, bool b_isWin) { }

    public void Dispose() { }
}
