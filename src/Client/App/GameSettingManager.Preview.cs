namespace Kazro.Client.App;

// A scene that shows on the settings screen what a tier looks like.
public sealed partial class GameSettingManager
{
    sealed class PreviewScene
    {
        public required Scene scene;
        public required Camera main;
        public MirrorCamera? mirror;
        public VecInt2 size = VecInt2.zero;
        public required Action<RenderTexture> targetHandler;
    }

    PreviewScene? _previewScene;
    /// <summary>Counts what was asked for: a scene that comes too late belongs to nobody.</summary>
    int _previewRequest;

    /// <summary>
    /// Loads the scene; <paramref name="cb"/> gets the texture that it is drawn into, and each that replaces it.
    /// </summary>
    public void CreatePreviewScene(VecInt2 size, Action<RenderTexture> cb)
    {
        DestroyPreviewScene();
        int request = _previewRequest;
        if (Main?.Graphic.OrNull() is not { graphicLevelPreview: { Length: > 0 } name }) return;
        Singleton<GameSceneManager>.Get().LoadScene(name, SceneMode.Additive, false, scene =>
        {
            if (request != _previewRequest || !TakePreviewScene(scene, size, cb)) Scenes.Unload(scene);
        });
    }

    bool TakePreviewScene(Scene scene, VecInt2 size, Action<RenderTexture> cb)
    {
        Camera? main = RootOf(scene, "MainCamera")?.GetComponent<Camera>();
        if (main == null) return false;
        if (Main?.Fog.OrNull() is { } fog)
        {
            fog.SaveFog();
            fog.Apply(scene.Name);
        }
        _previewScene = new PreviewScene
        {
            scene = scene,
            main = main!,
            mirror = RootOf(scene, "MirrorCamera")?.GetComponent<MirrorCamera>(),
            size = size,
            targetHandler = cb
        };
        ApplySettingToPreviewScene();
        return true;
    }

    static SceneObject? RootOf(Scene scene, string tag) => scene.Roots.FirstOrDefault(root => root.Object.Tag == tag)?.Object;

    void ApplySettingToPreviewScene()
    {
        if (_previewScene is not { } preview) return;
        float factor = EcoMode ? 0.9f : CurrentGraphicLevel switch
        {
            GraphicProfile.Level.Level0 or GraphicProfile.Level.Level1 => 1.05f,
            GraphicProfile.Level.Level2 or GraphicProfile.Level.Level3 => 1.2f,
            _ => 1.5f,
        };
        int width = (int)(preview.size.x * factor);
        int height = (int)(preview.size.y * factor);
        TextureFormat format = GetRTFormat(HDR);
        RenderTexture? old = preview.main.Target;
        if (old == null || (old!.Width, old.Height, old.Format, old.Samples) != (width, height, format, Samples))
        {
            preview.main.Target = new RenderTexture(width, height, format, true, Samples) { Name = "PreviewSceneRT" };
            preview.targetHandler(preview.main.Target);
            if (old != null) Objects.DestroyNow(old);
        }
        ApplySettingToCamera(preview.main);
        if (preview.mirror != null) preview.mirror!.IsOn = MirrorReflect;
    }

    public void DestroyPreviewScene()
    {
        _previewRequest++;
        if (_previewScene is not { } preview) return;
        _previewScene = null;
        if (preview.main != null)
        {
            RenderTexture? target = preview.main.Target;
            preview.main.Object.Active = false;  // without its picture it would draw on the screen
            preview.main.Target = null;
            if (target != null) Objects.DestroyNow(target);
        }
        Scenes.Unload(preview.scene);
        Main?.Fog.OrNull()?.RestoreFog();
    }
}
