using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Draws an object to a local position, fast first and softly at the end; on a panel the clip offset moves against it. Off when
/// it is there.
/// </summary>
public sealed class SpringMotion : Component, IMoves
{
    public Vector3 Target;
    /// <summary>Higher is faster: the part of the way that is left shrinks by this power of e a second.</summary>
    public float Strength = 10;
    /// <summary>It has arrived.</summary>
    public event Action? Finished;

    public static SpringMotion Begin(SceneObject o, Vector3 target, float strength = 10)
    {
        SpringMotion spring = o.GetComponent<SpringMotion>() ?? o.AddComponent<SpringMotion>();
        spring.Target = target;
        spring.Strength = strength;
        spring.IsOn = true;
        return spring;
    }

    MotionTurn IMoves.Turn => MotionTurn.Spring;
    protected override void OnEnabled() => InterfaceMotion.Add(this);
    protected override void OnDisabled() => InterfaceMotion.Remove(this);

    void IMoves.Step(float seconds)
    {
        Vector3 from = Transform.LocalPosition, next = Vector3.Lerp(from, Target, 1 - MathF.Exp(-Strength * seconds));
        bool isThere = (Target - next).LengthSquared() < 0.25f;
        if (isThere) next = Target;
        Transform.LocalPosition = next;
        if (GetComponent<Panel>() is { } panel) panel.ClipOffset -= new Vector2(next.X - from.X, next.Y - from.Y);
        if (!isThere) return;
        IsOn = false;
        Finished?.Invoke();
    }
}
