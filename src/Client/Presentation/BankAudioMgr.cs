namespace Kazro.Client.Presentation;

/// <summary>Every sound of the game goes through this: banks, effects by bus, one background music.</summary>
public sealed class BankAudioMgr : Component
{
    /// <summary>What a sound belongs to; also the names of the volumes.</summary>
    public enum Bus { SFX_Normal, SFX_Voice, SFX_UI, BGM, Main, Func }

    /// <summary>Carries the ears: it follows the player's character.</summary>
    [Optional] public Transform? listener;

    /// <summary>Plays "bank/event"; the callback gets its playing id, 0 when it failed.</summary>
    public void PlaySFX(Bus bus, string path, Action<uint>? cb = null) { }

    public void PlayBGM(string path) { }
    public void StopBGM() { }
    /// <summary>By the event's name, without its bank.</summary>
    public bool IsPlayingBGM(string bgm) => false;
    public void SetSoundParam(string soundParam, float value) { }

    public void SetMainVolume(float vol) { }
    public void SetBGMVolume(float vol) { }
    public void SetSFXVolume(Bus bus, float vol) { }

    /// <summary>Plays "bank/event" for what it does, such as muting.</summary>
    public void PlayFunc(string path) { }
}
