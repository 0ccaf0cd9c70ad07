namespace Kazro.Client.Presentation;

/// <summary>The length of a bar, which jumps, and of the trail behind it, which follows in a second of real time.</summary>
public struct BarSlide()
{
    const float _HP_FADE_SECONDS = 1;

    float _from = 1, _startTime;

    public float Target { get; private set; } = 1;
    public float Trail { get; private set; } = 1;
    public bool Slides { get; private set; }

    /// <summary>False when that is its length already.</summary>
    public bool Set(float phase)
    {
        phase = Math.Clamp(phase, 0, 1);
        if (phase == Target) return false;
        _from = Target;
        Trail = Target;
        Target = phase;
        _startTime = Hud.Now;
        Slides = true;
        return true;
    }

    /// <summary>Moves the trail; false while it rests.</summary>
    public bool Step()
    {
        if (!Slides) return false;
        float part = (Hud.Now - _startTime) / _HP_FADE_SECONDS;
        Slides = part < 1;
        Trail = Slides ? float.Lerp(_from, Target, part) : Target;
        return true;
    }
}
