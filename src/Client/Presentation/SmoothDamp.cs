namespace Kazro.Client.Presentation;

/// <summary>
/// Critically damped smoothing: a value goes to its goal in about the given time, without swinging. It runs on the frame's
/// time, whoever steps it.
/// </summary>
public static class SmoothDamp
{
    const float ShortestTime = 0.0001f;

    public static float Step(float from, float to, ref float speed, float smoothTime)
    {
        (float omega, float fade, float dt) = Shape(smoothTime, Clock.Delta);
        float change = from - to, way = (speed + omega * change) * dt;
        speed = (speed - omega * way) * fade;
        float reached = to + (change + way) * fade;
        if (to - from > 0 != reached > to) return reached;
        speed = 0;
        return to;
    }

    public static Vector3 Step(Vector3 from, Vector3 to, ref Vector3 speed, float smoothTime) =>
        Step(from, to, ref speed, smoothTime, Clock.Delta);

    /// <summary>The same by a step of one's own.</summary>
    public static Vector3 Step(Vector3 from, Vector3 to, ref Vector3 speed, float smoothTime, float deltaTime)
    {
        (float omega, float fade, float dt) = Shape(smoothTime, deltaTime);
        Vector3 change = from - to, way = (speed + change * omega) * dt;
        speed = (speed - way * omega) * fade;
        Vector3 reached = to + (change + way) * fade;
        if (Exact.Dot(to - from, reached - to) <= 0) return reached;
        speed = Vector3.Zero;
        return to;
    }

    static (float Omega, float Fade, float Time) Shape(float smoothTime, float dt)
    {
        float omega = 2 / MathF.Max(ShortestTime, smoothTime), x = omega * dt;
        return (omega, 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x), dt);
    }
}
