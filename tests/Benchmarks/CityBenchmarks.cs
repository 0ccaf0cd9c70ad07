/*
 * Builds the Plaza scene and what is needed to show it from the content sources into a dictionary
 * in memory, then measures twice with it: the drawing of the square against bare draw calls, and a
 * crowd of walkers on a headless platform. Each measurement starts the engine, has Open route
 * asset loading to the dictionary, and shuts the engine down at its end, so the second begins
 * afresh. Open must come after the start and before anything asks for the camera or loads a model.
 */
using System.Numerics;
using Kazro.Client.Combat;
using Kazro.Client.Presentation;
using Kazro.ContentTool;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>
/// Submitting the city square's passes (shadows, mirror, picture) against bare calls that draw the same meshes as often, and
/// what thirty people on it cost without the device's work.
/// </summary>
static class CityBenchmarks
{
    const int Passes = 3, People = 30, Frames = 60;
    static readonly string[] Looks = ["ren", "ruri", "npc_citizen1"];

    public static void Run()
    {
        Dictionary<string, BuiltAsset> built = Build();
        RunSquare(built);
        RunCrowd(built);
    }

    /// <summary>Milliseconds of a frame, and the bytes that sixty of them allocate.</summary>
    static void RunCrowd(Dictionary<string, BuiltAsset> built)
    {
        GameLoop.Start(new HeadlessPlatform());
        Open(built);
        Transform eye = Camera.Main!.Transform;
        // The view direction is flattened and normalized again, so that a tilted camera doesn't
        // shorten the distances on the ground; aside is it turned by a quarter, and so of length 1
        // too.
        Vector3 ahead = Vector3.Normalize(eye.Forward with { Y = 0 }), aside = new(ahead.Z, 0, -ahead.X);
        for (int i = 0; i < People; i++)
        {
            CommonModel person = Objects.Copy(Assets.Load<SceneObject>($"Model/{Looks[i % Looks.Length]}_city")!)
                .GetComponent<CommonModel>()!;
            // Rows of six, 3 apart, the first 6 ahead of the camera: person 8 is in row 8 / 6 = 1,
            // so 9 ahead, and at 2 - 2.5 = -0.5 aside.
            person.Transform.Position = (eye.Position with { Y = 0 }) + ahead * (6 + i / 6 * 3) + aside * (i % 6 - 2.5f);
            person.Move(person.Transform.Position + aside * 1000, 1, MotionBody.MoveAction.Walk, (int)SmoothType.Fast);
        }
        Ratio.ReportTime("world.crowd", 6, Step, 1.0 / Frames);
        Ratio.ReportAllocation("world.crowd.bytes", Step);
        GameLoop.Shutdown();

        static void Step() { for (int i = 0; i < Frames; i++) GameLoop.RunFrame(); }
    }

    static void Open(Dictionary<string, BuiltAsset> built)
    {
        var loaded = new Dictionary<string, EngineObject>();
        // The first request for a path decodes its bytes and keeps the object, so later ones share
        // that instance; a path in neither dictionary gives null.
        Assets.Source = (path, _) =>
        {
            if (!loaded.TryGetValue(path, out EngineObject? asset) && built.TryGetValue(path, out BuiltAsset? made))
                loaded[path] = asset = AssetKinds.Read(made.Kind, made.Data);
            return asset;
        };
        var tree = new TreeReader(built["Plaza"].Data);
        tree.Continue();
        Scenes.Open("Plaza", SceneMode.Single, tree);
    }

    static void RunSquare(Dictionary<string, BuiltAsset> built)
    {
        // A small picture: what counts is how it is submitted, not how it is filled.
        Display.Start(64, 36);
        Open(built);
        Camera camera = Camera.Main!;
        camera.GetComponent<PostProcessing>()!.IsOn = false;
        for (int i = 0; i < 30; i++) GameLoop.RunFrame();

        // Taken only after frames have run, since the filter keeps the renderers seen in the
        // latest one; the matrices are those of this moment.
        List<(Mesh Mesh, Matrix4x4 Place)> seen = [.. Objects.FindAll<MeshRenderer>()
            .Where(static renderer => renderer.SeenInFrame == Clock.Frame)
            .Select(static renderer => (renderer.Mesh!, renderer.Transform.World))];
        using var bare = new DrawingBenchmarks.BareLoop(seen);
        // Both sides do ten frames' worth: the bare loop draws its list 10 * 3 = 30 times, once
        // for each pass. Both end with Finish, so that work still queued counts for the side that
        // queued it.
        Ratio.Report("world.city", 2, () => { for (int i = 0; i < 10; i++) GameLoop.RunFrame(); Finish(); },
            () => { for (int i = 0; i < 10 * Passes; i++) bare.Draw(); Finish(); });
        GameLoop.Shutdown();

        static void Finish() => GameLoop.Platform.Graphics!.Finish();
    }

    static Dictionary<string, BuiltAsset> Build()
    {
        // Climbs from the program's folder to the nearest one that holds Kazro.slnx, so the
        // benchmark has to run from within the source tree.
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(folder + "/Kazro.slnx")) folder = Path.GetDirectoryName(folder)!;
        List<SourceFile> files = SourceFile.All(folder + "/content");
        var built = new Dictionary<string, BuiltAsset>();
        foreach (Builder builder in Builders.All.Where(static builder =>
            builder is SolidBuilder or MaterialBuilder or ModelBuilder or MotionBuilder or ObjectBuilder { Folder: "scenes" }))
        {
            foreach (Job job in builder.Jobs(files.FindAll(builder.Takes), files))
            {
                // Of the scenes only Plaza is built and of the models only those in Looks; solids,
                // materials and motions are built whole.
                if (builder is ObjectBuilder && job.File.Name != "Plaza"
                    || builder is ModelBuilder && !Looks.Contains(job.File.Name))
                {
                    continue;
                }
                var output = new Output();
                builder.Build(job, output);
                foreach (BuiltAsset asset in output.Assets) built[asset.Path] = asset;
            }
        }
        return built;
    }
}
