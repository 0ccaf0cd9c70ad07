namespace Kazro.Client.Battle;

/// <summary>The player's state in the survival activity.</summary>
public sealed class SurvivalPlayManager : IDisposable
{
    public int ActivityId => 0;
    /// <summary>The stage to pass next.</summary>
    public int NowNeedPassLv => 1;

    /// <summary>A stage has ended: reports it and shows the result.</summary>
    public void CallBack_lvEnd(bool in_win) { }

    public void Dispose() { }
}
