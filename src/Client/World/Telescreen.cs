namespace Kazro.Client.World;

/// <summary>A surface that shows a video.</summary>
public class Telescreen : Component
{
    /// <summary>Puts the video's picture where this kind of screen shows it.</summary>
    protected virtual void Show(Texture picture) { }
}
