namespace Kazro.Client.Ui;

/// <summary>An arrow that shows while a list goes on below its view.</summary>
public sealed class MoreIndicator : Component
{
    const int FramesBetweenChecks = 6;

    public ScrollView uiScrollView;
    public Transform uiTrans_content;
    public SceneObject uiObj_more;

    float _contentSizeY;
    int _frames;

    /// <summary>For when the content has changed.</summary>
    public void Measure() => Measure(WidgetBounds.Of(uiTrans_content, uiTrans_content).Size.Y);

    /// <summary>For a list that has rows for a part of its length only.</summary>
    public void Measure(float height)
    {
        _contentSizeY = height;
        Check();
    }

    protected override void Update()
    {
        if (++_frames % FramesBetweenChecks == 0) Check();
    }

    void Check() => uiObj_more.Active = _contentSizeY > uiScrollView.Size.Y + uiScrollView.Transform.LocalPosition.Y + 1;
}
