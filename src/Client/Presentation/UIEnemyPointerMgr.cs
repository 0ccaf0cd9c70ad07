namespace Kazro.Client.Presentation;

/// <summary>Point to enemies beside the picture.</summary>
public sealed class UIEnemyPointerMgr : Component
{
    public void Clear() { }
}
