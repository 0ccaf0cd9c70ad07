namespace Kazro.Client.Combat;

/// <summary>Whether the game fights for the player. It is loaded when a battle begins, and saved when it ends.</summary>
public sealed class DCombatSetting : IDisposable
{
    BATTSET? _dataCache;
    bool _enableAidedBattle, _pauseAidedBattle;

    static PlayerDataCacheManager Cache => Singleton<PlayerDataCacheManager>.Get();

    public bool InAidedBattle => _dataCache is { aided_battle: 1 } && _enableAidedBattle && !_pauseAidedBattle;
    /// <summary>The player is asked before it is switched on.</summary>
    public bool PromptAidedBattle => _dataCache is not { prompt_aided_battle: not 0 };

    public void Init()
    {
        _dataCache = Cache.Load<BATTSET>().FirstOrDefault() ?? new BATTSET();
        _enableAidedBattle = _pauseAidedBattle = false;
    }

    /// <summary>It stays on for the next battle only for a player who has been told what it is.</summary>
    public void Term()
    {
        if (_dataCache is null) return;
        // Who isn't asked any more was told, though a cache cleared in the past has forgotten it.
        if (PromptAidedBattle && Cache.Load<FIRSTOPEN>() is not [{ aided_open: not 0 }, ..]) _dataCache.aided_battle = 0;
        Cache.Save(_dataCache);
    }

    /// <summary>Allows or forbids it in this level.</summary>
    public void EnableAidedBattle(bool value) => _enableAidedBattle = value;

    /// <summary>Stops it while a story holds the player.</summary>
    public void PauseAidedBattle(bool pause) => _pauseAidedBattle = pause;

    public void ToggleAidedBattle(bool toggle) => _dataCache?.aided_battle = toggle ? 1 : 0;
    public void TogglePromptAidedBattle(bool toggle) => _dataCache?.prompt_aided_battle = toggle ? 0 : 1;

    public void Dispose() { }
}
