namespace Kazro.Client.Presentation;

/// <summary>The numbers that hits raise.</summary>
public sealed class UIDamageTextMgr : Component
{
    public void Clear() { }
}
