namespace Kazro.Client.Presentation;

/// <summary>The animated model of a character, monster or preview.</summary>
public partial class CommonModel : MotionBody
{
    /// <summary>The visual root, which carries the renderers; the first child when not authored.</summary>
    [Optional] public Transform? appearance;

    protected override void OnCreated()
    {
        if (appearance == null) appearance = Transform.Children.FirstOrDefault() ?? Transform;
        SetupRenderers(appearance!, null);
        ResetRenderers();
    }

    protected override void Update() => ApplyMatModifier();

    public void EnableColliders(bool enable) { }

    /// <summary>Goes into the action that the model stands in.</summary>
    public void PlayDefault(bool queued, float fadeLength) { }
}
