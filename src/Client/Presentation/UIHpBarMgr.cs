namespace Kazro.Client.Presentation;

/// <summary>The hit point bars over fighters.</summary>
public sealed class UIHpBarMgr : Component
{
    public void Clear() { }
}
