namespace Kazro.Client.Presentation;

/// <summary>Sounds made of templates: music, and effects on three channels.</summary>
public sealed class AudioMgr : Component
{
    public enum Channel { Normal, Voice, UI }

    public AudioControl? PlayEffectAsset(string assetPath, Channel channel, float delay, bool loop, float volume) => null;
    public void Terminate(AudioControl sound) { }
}
