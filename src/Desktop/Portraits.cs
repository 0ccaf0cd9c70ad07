using SkiaSharp;

namespace Kazro.Desktop;

/// <summary>Takes the pictures of all characters from the models that the game shows, as files for the content.</summary>
static class Portraits
{
    const float Angle = 20, FaceOfHeight = 0.33f, FaceOfShoulder = 2.6f, LeastFace = 0.48f;
    const int Settling = 30;

    /// <summary>How the cast stands while the player waits: an action, and the frames until it is at its best.</summary>
    static readonly (string Action, int Frames)[] Poses = [("show_01", 30), ("show_02", 30)];

    /// <summary>Only their levels' scenes say who they are.</summary>
    static readonly (int Boss, int Model)[] GuildBosses = [(1, 211), (2, 212)];

    /// <summary>
    /// Faces go to "PortraitIcon", named as the tables name them: square, round, and wide for the rows of lists; those of
    /// monsters also to "EnemyPortrait". Whole skins go to "Skin", and the cast's figures to "LoadingPortrait", by id and pose.
    /// </summary>
    public static IEnumerator Take(string folder)
    {
        Scenes.LoadEmpty("Portraits");
        Atmosphere.Now = new AtmosphereSettings();
        Light sun = new SceneObject("Sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(30, 165, 0);
        sun.Color = new Color(1, 0.94f, 0.84f);
        sun.Intensity = 0.8f;
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.IsOn = false;
        camera.FieldOfView = Angle;
        camera.Clear = ClearMode.Color;
        camera.ClearColor = default;

        Singleton<DataHub>.Get().GetDataList(out List<GameData_ModelAvatar> skins);
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Character> characters);
        foreach (GameData_ModelAvatar skin in skins.DistinctBy(static skin => skin.icon))
            yield return TakeSkin(camera, skin, folder);
        foreach (GameData_Character monster in characters.Where(static one => one.type > 1 && one.icon.Length > 0)
            .DistinctBy(static one => one.icon))
        {
            yield return TakeFace(camera, monster.model, face =>
            {
                Save(face(1, 192, 192), $"{folder}/PortraitIcon/{monster.icon}_f.png");
                Save(Round(face(1.15f, 448, 448)), $"{folder}/EnemyPortrait/{monster.icon}.webp");
            });
        }
        foreach (GameData_Character character in characters.Where(static character => character.type is 0 or 1))
            for (int pose = 0; pose < Poses.Length; pose++)
            {
                yield return TakeFigure(camera, character.model, Poses[pose],
                    $"{folder}/LoadingPortrait/{character.ID}_{pose + 1}.png");
            }
        foreach ((int boss, int model) in GuildBosses) yield return TakeWhole(camera, model, $"{folder}/GuildBoss/gb{boss}.webp");
        GameLoop.Quit();
    }

    static IEnumerator TakeWhole(Camera camera, int model, string file)
    {
        if (Show(model) is not { } shown) yield break;
        shown.GetComponent<CommonModel>()?.PlayDefault(false, 0);
        for (int i = 0; i < Settling; i++) yield return null;
        Bounds box = BoxOf(shown);
        Save(Shoot(camera, box.Center, Math.Max(box.Size.X, box.Size.Y) * 1.1f, new SKSizeI(800, 800), 2), file);
        Objects.DestroyNow(shown);
    }

    static IEnumerator TakeSkin(Camera camera, GameData_ModelAvatar skin, string folder)
    {
        string faces = $"{folder}/PortraitIcon/{skin.icon}";
        yield return TakeFace(camera, skin.modelId, face =>
        {
            Save(face(1, 192, 192), faces + "_f.png");
            Save(Round(face(1.05f, 320, 320)), faces + "_y.webp");
            Save(face(0.88f, 300, 240), faces + "_h.webp");
            if (skin.type != 0) Save(face(0.88f, 300, 240), faces + "_x.webp");
        });
        if (Show(skin.modelId) is not { } shown) yield break;
        shown.GetComponent<CommonModel>()?.PlayActionNow(Poses[0].Action, false, 0, 0);
        for (int i = 0; i < Poses[0].Frames; i++) yield return null;
        Save(Shoot(camera, new Vector3(0, 0.95f, 0), 2.05f, new SKSizeI(600, 1000), 2), $"{folder}/Skin/{skin.icon}.webp");
        Objects.DestroyNow(shown);
    }

    /// <param name="take">Gets a way to take the face: how much of it shows, and the picture's width and height.</param>
    static IEnumerator TakeFace(Camera camera, int model, Action<Func<float, int, int, SKBitmap>> take)
    {
        if (Show(model) is not { } shown) yield break;
        shown.GetComponent<CommonModel>()?.PlayDefault(false, 0);
        // What is held may hide the face.
        foreach (string hand in (string[])["v_Rweapon", "v_Lweapon"])
            if (Misc.GetChildRecursively(shown.Transform, hand) is { } held) held.Object.Active = false;
        for (int i = 0; i < Settling; i++) yield return null;

        Bounds box = BoxOf(shown);
        Transform? head = Misc.GetChildRecursively(shown.Transform, "head");
        // By the height of the head: hats, horns and wings don't make a face smaller.
        float size = head is null ? Math.Max(box.Size.Y, box.Size.X) * 0.9f : Math.Max(head.Position.Y * FaceOfHeight, LeastFace);
        // The heads of broad monsters are broad too.
        if (head is not null && Misc.GetChildRecursively(shown.Transform, "armR") is { } arm)
            size = Math.Max(size, Vector3.Distance(arm.Position, head.Position) * FaceOfShoulder);
        Vector3 middle = head is null
            ? box.Center
            : Misc.GetChildRecursively(head, "eyes")!.Position with { X = head.Position.X, Z = head.Position.Z };
        take((part, wide, high) => Shoot(camera, middle, size * part, new SKSizeI(wide, high), 4));
        Objects.DestroyNow(shown);
    }

    static IEnumerator TakeFigure(Camera camera, int model, (string Action, int Frames) pose, string file)
    {
        if (Show(model) is not { } shown) yield break;
        shown.GetComponent<CommonModel>()?.PlayActionNow(pose.Action, false, 0, 0);
        for (int i = 0; i < pose.Frames; i++) yield return null;
        Vector3 head = Misc.GetChildRecursively(shown.Transform, "head")?.Position ?? new Vector3(0, 1.4f, 0);
        Save(Shoot(camera, head - new Vector3(0, 0.05f, 0), 1.55f, new SKSizeI(1560, 1000), 2), file);
        Objects.DestroyNow(shown);
    }

    static SceneObject? Show(int model) =>
        Singleton<DataHub>.Get().GetData<GameData_Model>(model) is { } row
            && Assets.Load<SceneObject>(row.resPath + "_show") is { } template
            ? Objects.Copy(template)
            : null;

    static Bounds BoxOf(SceneObject model) => model.GetComponentBelow<SkinnedRenderer>()!.Mesh!.Bounds;

    static SKBitmap Shoot(Camera camera, Vector3 middle, float height, SKSizeI size, int finer) =>
        Studio.Shoot(camera, middle, new Vector3(0.28f, 0.06f, 1), height, size, finer);

    /// <summary>The picture on a disc of sky.</summary>
    static SKBitmap Round(SKBitmap square)
    {
        using (square)
        {
            var round = new SKBitmap(square.Width, square.Height);
            float radius = square.Width / 2f;
            using SKShader sky = SKShader.CreateLinearGradient(default, new SKPoint(0, square.Height),
                [new(0xFF6FA8D6), new(0xFF1B3152)], SKShaderTileMode.Clamp);
            using SKShader face = square.ToShader();
            using var canvas = new SKCanvas(round);
            using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateCompose(sky, face) };
            canvas.Clear();
            canvas.DrawCircle(radius, radius, radius - 1, paint);
            return round;
        }
    }

    static void Save(SKBitmap picture, string file)
    {
        using (picture) Studio.Save(picture, file);
    }
}
