namespace Kazro.Client.Presentation;

/// <summary>Plays visual effects and keeps them for reuse.</summary>
public sealed class EffectMgr : Component
{
    public CommonEffect? PlayEffect(string path, Transform parent, Action<CommonEffect>? callback) => null;
}
