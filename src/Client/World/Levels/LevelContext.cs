namespace Kazro.Client.World;

/// <summary>The record of the level run being played.</summary>
public class LevelContext
{
    public GameData_Level? LevelGameData => null;
    /// <summary>Game time at which recording ended; 0 while the level is played.</summary>
    public float _recordStopTime;
    public bool IsRecordStopped => _recordStopTime != 0;

    /// <summary>Whole seconds played.</summary>
    public int LevelPassTime => 0;
    public int MasterCombo => 0;
    public int MasterBeHit => 0;
    public int ActivityId => -1;
    public bool IsWin => false;

    /// <summary>Stops the level's clock while a story plays.</summary>
    public void BtPause(bool in_pause) { }

    public int GetTotalScore() => 0;
    public int GetLevelRank() => 1;
    public int GetLevelIntegral() => 0;

    /// <summary>The star conditions with their results.</summary>
    public List<VecInt2> GetLevelStarNeedReport() => [];

    /// <summary>The rank challenges measured here, with what was reached.</summary>
    public List<VecInt2> GetClearanceChallengeNeedReport() => [];

    public string GetLevelReportJsonStr() => "";
}
