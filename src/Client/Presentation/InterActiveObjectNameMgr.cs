namespace Kazro.Client.Presentation;

/// <summary>The names over things that can be used.</summary>
public sealed class InterActiveObjectNameMgr : Component
{
    public void Clear() { }
}
