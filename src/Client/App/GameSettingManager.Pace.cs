namespace Kazro.Client.App;

// Where the processor draws, a full square costs more than an empty street: the world's picture gets smaller before the
// pace gives way, and grows again when there is time for it.
public sealed partial class GameSettingManager
{
    const float LeastHeight = 0.6f, HeightStep = 0.1f;
    /// <summary>Seconds of a frame's work: above the first it is too slow, below the second there is time for more.</summary>
    const float TooSlow = 0.03f, Easy = 0.017f;
    /// <summary>A single long frame says little.</summary>
    const float LongestCounted = 0.05f;
    const float Weight = 0.08f;
    const int FramesBetween = 45;

    /// <summary>Of the world's picture now, as a part of the window's.</summary>
    float _height;
    float _frameCost;
    int _nextFit;

    void KeepPace()
    {
        // Whoever chose another tier wants its picture as it is. And frames behind a full screen say nothing of the world.
        if (_tier != Drawn || _copiesStill) return;
        _frameCost += (Math.Min(GameLoop.FrameCost, LongestCounted) - _frameCost) * Weight;
        if (Clock.Frame < _nextFit && Clock.Frame > _nextFit - FramesBetween) return;
        float height;
        if (_frameCost > TooSlow) height = Math.Max(LeastHeight, _height - HeightStep);
        else if (_frameCost < Easy) height = Math.Min(1, _height + HeightStep);
        else height = _height;
        if (MathF.Abs(height - _height) < 0.01f) return;
        _height = height;
        _nextFit = Clock.Frame + FramesBetween;
        MakePicture();
    }

    void MakePicture()
    {
        SetMainRTSize((int)(GameLoop.Platform.ScreenSize.Y * _height));
        CreateMainRT();
        InitBlitCamera();
    }
}
