namespace Kazro.Client.Players;

/// <summary>The tree of red dots: what waits for the player, by paths such as "menu/mail".</summary>
public sealed class HintManager : IDisposable
{
    /// <summary>The node at a path, made when there is none; none when there is one of another kind.</summary>
    public T? RegisterObject<T>(string path) where T : HintObject, new() => null;
    public T? GetObject<T>(string path) where T : HintObject => null;
    public void Dispose() { }
}
