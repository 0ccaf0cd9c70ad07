namespace Kazro.Client.World;

/// <summary>The record of the level run being played.</summary>
public class LevelContext
{
    /// <summary>Whole seconds played.</summary>
    public int LevelPassTime => 0;
    public int MasterCombo => 0;
    public int MasterBeHit => 0;

    public int GetTotalScore() => 0;
    public int GetLevelRank() => 1;
    public int GetLevelIntegral() => 0;

    /// <summary>The star conditions with their results.</summary>
    public List<VecInt2> GetLevelStarNeedReport() => [];

    /// <summary>The rank challenges measured here, with what was reached.</summary>
    public List<VecInt2> GetClearanceChallengeNeedReport() => [];

    public string GetLevelReportJsonStr() => "";
}
