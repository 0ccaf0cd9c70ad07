namespace Kazro.Engine;

/// <summary>Critically damped motion: fast at first, softly at the end, never past the target.</summary>
public static class Damping
{
    /// <summary>The value after some seconds on its way. <paramref name="speed"/> is kept between the calls.</summary>
    /// <param name="time">About as long as it takes to come near.</param>
    public static float Step(float value, float target, ref float speed, float time, float seconds)
    {
        float omega = 2 / MathF.Max(0.0001f, time), x = omega * seconds;
        float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float way = value - target, pull = (speed + omega * way) * seconds;
        float next = target + (way + pull) * decay;
        speed = (speed - omega * pull) * decay;
        if (value < target != next > target) return next;
        speed = 0;
        return target;
    }
}
