namespace Kazro.Client.Framework;

/// <summary>Gathers the components of a type below it when it is created.</summary>
public abstract class SceneComponentArray<T> : Component where T : class
{
    [NotAuthored] public T[] array = [];

    protected abstract void Init();
    protected abstract void Term();

    protected override void OnCreated()
    {
        array = [.. Object.GetComponentsBelow<T>(inactiveToo: true)];
        Init();
    }
}
