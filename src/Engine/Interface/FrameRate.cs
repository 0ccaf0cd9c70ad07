namespace Kazro.Engine;

/// <summary>Writes how many frames a second there are onto the label of its object.</summary>
public sealed class FrameRate : Component
{
    const double Pause = 0.5;

    int _frames;
    double _since;

    protected override void Update()
    {
        _frames++;
        double now = Clock.RealTime;
        if (now - _since < Pause) return;
        if (GetComponent<Label>() is { } label) label.Text = $"{_frames / (now - _since):0} fps";
        _frames = 0;
        _since = now;
    }
}
