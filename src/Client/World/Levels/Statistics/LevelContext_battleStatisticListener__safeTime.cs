/*
 * Keeps the latest safe time signalled for the living player's fighter, and plays a voice when it
 * has grown by more than VoiceSeconds since the last one.
 */
namespace Kazro.Client.World;

/// <summary>How long the player has gone without fighting. Now and then his character says something.</summary>
public sealed class LevelContext_battleStatisticListener__safeTime : LevelContext_battleStatisticListener
{
    const float VoiceSeconds = 15;

    /// <summary>
    /// -1 means that no reading has come yet.
    /// </summary>
    float _safeTime = -1, _lastPlayedVoiceTime;

    public LevelContext_battleStatisticListener__safeTime() => Listen<Signal_Combat__UpdateSafeTime>((fighter, safeTime) =>
    {
        if (fighter is not { Alive: true, InManual: true }) return;
        // The first reading only sets the mark: if it is 3, the voice waits until the time passes
        // 18.
        if (_safeTime < 0) _lastPlayedVoiceTime = safeTime;
        _safeTime = safeTime;
        if (safeTime - _lastPlayedVoiceTime <= VoiceSeconds) return;
        _lastPlayedVoiceTime = safeTime;
        fighter.BindChar.OrNull()?.PlaySfxVoice("Prefab/SkillSound/swicth_run_vo");
    });

    public override int GetValue() => (int)_safeTime;
}
