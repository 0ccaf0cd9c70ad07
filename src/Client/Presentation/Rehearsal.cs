namespace Kazro.Client.Presentation;

/// <summary>
/// Draws one of each kind of thing behind the boot screen. A graphics driver prepares each way of drawing when it is first
/// used, and the game would stall for that in the title and in the city. What hangs below appears one a frame, so that the
/// boot screen goes on moving.
/// </summary>
public sealed class Rehearsal : Component
{
    /// <summary>Frames before the last one comes: things that have stood for a while are drawn in another way, and their shadows anew when it does.</summary>
    const int Rest = 30;
    const int LastFrames = 4;

    int _frames;

    /// <summary>A world that loads meanwhile ends it.</summary>
    public static void Begin() => Singleton<GameSceneManager>.Get().LoadScene("Rehearsal", SceneMode.Additive, false, null);

    /// <summary>The whole of it, for those who go to a world without a boot screen.</summary>
    public static System.Collections.IEnumerator Run()
    {
        Begin();
        while (Objects.FindFirst<Rehearsal>() is null) yield return null;
        while (Objects.FindFirst<Rehearsal>() is not null) yield return null;
    }

    protected override void Update()
    {
        IReadOnlyList<Transform> things = Transform.Children;
        int last = things.Count - 1;
        if (_frames < last) Show(things[_frames].Object);
        else if (_frames == last + Rest) Show(things[last].Object);
        else if (_frames > last + Rest + LastFrames) Scenes.Unload(Object.Scene!);
        _frames++;
    }

    static void Show(SceneObject thing)
    {
        foreach (Camera camera in thing.GetComponentsBelow<Camera>(inactiveToo: true)) Singleton<GameSettingManager>.Get().SetupCamera(camera);
        foreach (TextureWidget picture in thing.GetComponentsBelow<TextureWidget>(inactiveToo: true)) picture.Texture = RenderTexture.Screen;
        thing.Active = true;
    }
}
