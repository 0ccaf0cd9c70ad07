using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws an object to a local position, fast first and softly at the end; on a panel the clip offset moves against it. Off when it is there.</summary>
public sealed class SpringMotion : Component
{
    public Vector3 Target;
    public float Strength = 10;
    public event Action? Finished;

    public static SpringMotion Begin(SceneObject o, Vector3 target, float strength = 10)
    {
        SpringMotion spring = o.GetComponent<SpringMotion>() ?? o.AddComponent<SpringMotion>();
        spring.Target = target;
        spring.Strength = strength;
        spring.IsOn = true;
        return spring;
    }

    internal void RaiseFinished() => Finished?.Invoke();
}
