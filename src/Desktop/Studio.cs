using System.Globalization;
using SkiaSharp;

namespace Kazro.Desktop;

/// <summary>
/// Pictures for whoever makes figures and places: a figure from all sides, strips of its clips, a scene from any spot.
/// </summary>
static class Studio
{
    const int Tall = 560, Narrow = 400, Frames = 8, FrameSide = 220;
    /// <summary>Room around a figure, for what it holds and wears; in a clip it also leaps and lunges.</summary>
    const float Standing = 1.14f, Moving = 1.4f;

    /// <summary>
    /// Writes NAME.png, the figure in its first clip, and NAME_clips.png with a row for each of the others.
    /// The last whole view is drawn as small as it is shown, so it has the plainer form that figures take at that size.
    /// </summary>
    /// <returns>Its triangles.</returns>
    public static string Sheet(string folder, string name, string[] clips)
    {
        SceneObject shown =
            Objects.Copy(Assets.Load<SceneObject>("Model/" + name) ?? throw new ArgumentException($"there is no model {name}"));
        SkinnedRenderer body = shown.GetComponentBelow<SkinnedRenderer>()!;
        AnimationPlayer player = shown.GetComponentBelow<AnimationPlayer>(inactiveToo: true)!;
        Camera camera = Camera.Main!;
        Bounds box = body.Mesh!.Bounds;
        float height = Math.Max(box.Max.Y * 1.03f, Math.Max(box.Size.X, box.Size.Z) * 1.35f);

        Pose(player, clips[0], 0.4f);
        Vector3 middle = new(0, height * 0.53f, 0);
        Transform? head = Misc.GetChildRecursively(shown.Transform, "eyes");
        using (var sheet = new SKBitmap(Narrow * 4 + Tall, Tall))
        using (var canvas = new SKCanvas(sheet))
        {
            float[] turns = [15, 90, 200, -30];
            for (int i = 0; i < turns.Length; i++)
            {
                Draw(canvas, SKRectI.Create(i * Narrow, 0, Narrow, Tall), turns[i], middle, height * Standing,
                    i == turns.Length - 1 ? 1 : 2);
            }
            Draw(canvas, SKRectI.Create(Narrow * 4, 0, Tall, Tall), 15, head?.Position ?? middle,
                box.Max.Y * (IsPerson(shown) ? 0.3f : 0.7f), 2);
            Save(sheet, $"{folder}/{name}.png");
        }
        if (clips.Length > 1) Strips();

        int held = shown.GetComponentsBelow<MeshRenderer>().Sum(static prop => Triangles(prop.Mesh!));
        string triangles =
            $"{name}: {Triangles(body.Mesh)} triangles, {Triangles(body.FarMesh!)} when small, {held} in what it holds";
        Objects.DestroyNow(shown);
        return triangles;

        void Strips()
        {
            using var sheet = new SKBitmap(FrameSide * Frames, FrameSide * (clips.Length - 1));
            using var canvas = new SKCanvas(sheet);
            using var font = new SKFont { Size = 16 };
            using var paint = new SKPaint { Color = SKColors.White };
            for (int row = 0; row < clips.Length - 1; row++)
            {
                for (int i = 0; i < Frames; i++)
                {
                    // Closer together at the start, where the blows fall.
                    Pose(player, clips[row + 1], MathF.Pow(i / (Frames - 0.5f), 1.4f));
                    Draw(canvas, SKRectI.Create(i * FrameSide, row * FrameSide, FrameSide, FrameSide), 55,
                        new Vector3(0, Math.Max(player.Bones[0].Position.Y, height * 0.6f), 0), height * Moving, 2);
                }
                canvas.DrawText(clips[row + 1], 6, row * FrameSide + 18, SKTextAlign.Left, font, paint);
            }
            Save(sheet, $"{folder}/{name}_clips.png");
        }

        void Draw(SKCanvas canvas, SKRectI place, float turn, Vector3 at, float metres, int finer)
        {
            shown.Transform.EulerAngles = new Vector3(0, -turn, 0);
            using SKBitmap picture = Shoot(camera, Vector3.Transform(at, shown.Transform.Rotation), new Vector3(0, 0.1f, 1),
                metres, place.Size, finer);
            canvas.DrawBitmap(picture, place.Left, place.Top, SKSamplingOptions.Default);
            shown.Transform.EulerAngles = Vector3.Zero;
        }
    }

    /// <summary>Puts the scene's camera at "x,y,z", turned by "pitch,yaw".</summary>
    public static string View(string place, string angles)
    {
        Transform camera = Camera.Main!.Transform;
        camera.Position = Read(place);
        camera.EulerAngles = Read(angles + ",0");
        return place;

        static Vector3 Read(string text) =>
            new(Array.ConvertAll(text.Split(','), static n => float.Parse(n, CultureInfo.InvariantCulture)));
    }

    /// <param name="from">The direction in which the camera stands.</param>
    /// <param name="height">Of what the picture shows, in metres.</param>
    /// <param name="finer">How much larger it is drawn before it is made smaller.</param>
    public static SKBitmap Shoot(Camera camera, Vector3 middle, Vector3 from, float height, SKSizeI size, int finer)
    {
        from = Vector3.Normalize(from) * (height / 2 / MathF.Tan(camera.FieldOfView / 2 * MathF.PI / 180));
        camera.Transform.Position = middle + from;
        camera.Transform.Rotation = Rotations.Look(-from);
        camera.Target = new RenderTexture(size.Width * finer, size.Height * finer);
        camera.Render();
        using SKBitmap large = SKBitmap.Decode(camera.Target.ToPng()!);
        Objects.DestroyNow(camera.Target);
        camera.Target = null;
        return large.Resize(new SKImageInfo(size.Width, size.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    public static void Save(SKBitmap picture, string file)
    {
        using SKData data = picture.Encode(file.EndsWith(".png", StringComparison.Ordinal)
            ? SKEncodedImageFormat.Png
            : SKEncodedImageFormat.Webp, 88);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, data.ToArray());
    }

    static bool IsPerson(SceneObject model) => Misc.GetChildRecursively(model.Transform, "spine") is not null;

    static int Triangles(Mesh mesh) =>
        mesh.Levels.Where(static level => level.Detail == 0).Sum(static level => level.IndexCount) / 3;

    static void Pose(AnimationPlayer player, string clip, float part)
    {
        AnimationState state = player.Play(clip) ?? throw new ArgumentException($"there is no clip {clip}");
        state.Time = state.Length * part;
        player.Sample();
        // On the spot, wherever the clip would carry it.
        player.Bones[0].LocalPosition *= Vector3.UnitY;
    }
}
