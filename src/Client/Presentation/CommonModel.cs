namespace Kazro.Client.Presentation;

/// <summary>The animated model of a character, monster or preview.</summary>
public class CommonModel : MotionBody
{
    /// <summary>Goes into the action that the model stands in.</summary>
    public void PlayDefault(bool queued, float fadeLength) { }
}
