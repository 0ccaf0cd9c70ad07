/*
 * Start makes an object that runs Show as a task: it readies assets and texts, picks a way to show
 * the thing by its kind, and then starts the recording, if one is wanted. A name that isn't found
 * ends the program with a warning.
 */
namespace Kazro.Desktop;

/// <summary>Shows one authored screen, scene, figure or effect alone, without the game around it.</summary>
sealed class Showing : Component
{
    public static void Start(string kind, string name, (string File, float Seconds)? record)
    {
        SceneObject place = new("Showing");
        // ShowScene loads a scene while the task runs on this object, which must outlast that.
        Scenes.KeepThroughLoads(place);
        place.AddComponent<Showing>().BeginTask(Show(kind, name, record));
    }

    static IEnumerator Show(string kind, string name, (string File, float Seconds)? record)
    {
        AssetsManager assets = Singleton<AssetsManager>.Get();
        // Nothing can be loaded by name until this has finished.
        yield return assets.Init();
        if (assets.Load<TextAsset>("String/String") is { } texts) Localization.Load(texts.Bytes);
        Localization.Language = "ja-jp";
        if (kind == "portraits")
        {
            yield return Portraits.Take(name);
            yield break;
        }
        bool found = kind switch
        {
            "scene" => ShowScene(assets.LoadResBundleForScene(name)),
            "model" => Pedestal.Show(kind, assets.Load<SceneObject>("Model/" + name)),
            "effect" => Pedestal.Show(kind, assets.Load<SceneObject>("Prefab/Effect/" + name)),
            _ => ShowScreen(assets.Load<SceneObject>("Prefab/UI/" + name)),
        };
        // The pattern matches only when a recording was given; null skips it.
        if (found && record is var (file, seconds)) Recorder.Start(file, seconds);
        if (found) yield break;
        Log.Warning($"There is no {kind} {name}.");
        GameLoop.Quit();
    }

    static bool ShowScreen(SceneObject? template)
    {
        if (template == null) return false;
        Stage.Show(Objects.Copy(template!));
        return true;
    }

    static bool ShowScene(string name)
    {
        if (Assets.FindScene(name) == null) return false;
        Scenes.Load(name);
        Assets.Load<SceneFogProfile>("SceneFogProfile")?.Apply(name);
        // A scene with a camera keeps its view. Otherwise one is placed looking at the origin,
        // whose direction is the negated position.
        if (Objects.FindFirst<Camera>() != null) return true;
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 12, -25);
        camera.Transform.Rotation = Rotations.Look(-camera.Transform.Position);
        return true;
    }
}
