namespace Kazro.Client.Presentation;

/// <summary>
/// Draws one of each kind of thing behind the boot screen. A graphics driver prepares each way of drawing when it is first
/// used, and the game would stall for that in the title and in the city. What hangs below appears one a frame, so that the
/// boot screen goes on moving.
/// </summary>
public sealed class Rehearsal : Component
{
    /// <summary>Frames after the last one: things that have stood for a while are drawn in another way.</summary>
    const int Rest = 30;

    int _frames;

    /// <summary>A world that loads meanwhile ends it.</summary>
    public static void Begin() => Singleton<GameSceneManager>.Get().LoadScene("Rehearsal", SceneMode.Additive, false, null);

    protected override void Update()
    {
        IReadOnlyList<Transform> things = Transform.Children;
        if (_frames < things.Count)
        {
            SceneObject next = things[_frames].Object;
            foreach (Camera camera in next.GetComponentsBelow<Camera>(inactiveToo: true)) Singleton<GameSettingManager>.Get().SetupCamera(camera);
            next.Active = true;
        }
        if (_frames++ > things.Count + Rest) Scenes.Unload(Object.Scene!);
    }
}
