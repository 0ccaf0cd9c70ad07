using System.Collections;
using System.Numerics;
using Kazro.Client.Data;
using Kazro.Client.Framework;
using Kazro.Client.Presentation;
using Kazro.Engine;
using Kazro.Tables;
using SkiaSharp;

namespace Kazro.Desktop;

/// <summary>Takes the square portraits of all characters, from the models that the game shows, as files for the content.</summary>
static class Portraits
{
    const int Size = 192, Finer = 4;
    const float Angle = 20, PersonSize = 0.5f;

    /// <summary>Files are named as the tables name the portraits.</summary>
    public static IEnumerator Take(string folder)
    {
        Directory.CreateDirectory(folder);
        Scenes.LoadEmpty("Portraits");
        Atmosphere.Now = new AtmosphereSettings();
        Light sun = new SceneObject("Sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(28, 215, 0);
        (sun.Color, sun.Intensity) = (new Color(1, 0.94f, 0.84f), 0.8f);
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.IsOn, camera.FieldOfView, camera.Clear, camera.ClearColor) = (false, Angle, ClearMode.Color, default);
        camera.Target = new RenderTexture(Size * Finer, Size * Finer);

        foreach ((string name, int model) in Wanted())
        {
            if (Singleton<DataHub>.Get().GetData<GameData_Model>(model) is not { } row || Assets.Load<SceneObject>(row.resPath + "_show") is not { } template) continue;
            SceneObject shown = Objects.Copy(template);
            if (shown.GetComponent<CommonModel>() is { } figure) figure.PlayDefault(false, 0);
            // What is held may hide the face.
            foreach (string hand in (string[])["v_Rweapon", "v_Lweapon"])
                if (Misc.GetChildRecursively(shown.Transform, hand) is { } held) held.Object.Active = false;
            for (int i = 0; i < 5; i++) yield return null;
            Aim(camera, shown);
            camera.Render();
            File.WriteAllBytes($"{folder}/{name}_f.png", Shrink(camera.Target!.ToPng()!));
            Objects.DestroyNow(shown);
        }
        GameLoop.Quit();
    }

    static IEnumerable<(string Name, int Model)> Wanted()
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ModelAvatar> skins);
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Character> characters);
        return skins.Select(static skin => (skin.icon, skin.modelId)).Concat(characters.Select(static character => (character.icon, character.model))).Where(static one => one.icon.Length > 0).DistinctBy(static one => one.icon);
    }

    static void Aim(Camera camera, SceneObject model)
    {
        Bounds box = Bounds.Empty;
        foreach (Renderer renderer in model.GetComponentsBelow<Renderer>()) box = box.With(renderer.WorldBounds);
        Transform? head = Misc.GetChildRecursively(model.Transform, "head");
        float height = box.Size.Y, size = head is null ? Math.Max(height, box.Size.X) * 1.05f : PersonSize * height / 1.65f;
        Vector3 middle = head is null ? box.Center : head.Position + new Vector3(0, size * 0.16f, 0);
        Vector3 from = Vector3.Normalize(new Vector3(0.28f, 0.06f, 1)) * (size / 2 / MathF.Tan(Angle / 2 * MathF.PI / 180));
        camera.Transform.Position = middle + from;
        camera.Transform.Rotation = Rotations.Look(-from);
    }

    static byte[] Shrink(byte[] png)
    {
        using SKBitmap large = SKBitmap.Decode(png);
        using SKBitmap small = large.Resize(new SKImageInfo(Size, Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using SKData data = small.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
