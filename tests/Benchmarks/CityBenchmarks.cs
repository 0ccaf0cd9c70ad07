using System.Numerics;
using Kazro.Client.Presentation;
using Kazro.ContentTool;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>Submitting the city square's passes (shadows, mirror, picture) against bare calls that draw the same meshes as often.</summary>
static class CityBenchmarks
{
    const int Passes = 3;

    public static void Run()
    {
        // A small picture: what counts is how it is submitted, not how it is filled.
        if (!Display.Start("world.city", 64, 36)) return;
        Dictionary<string, BuiltAsset> built = Build();
        var loaded = new Dictionary<string, EngineObject>();
        Assets.Source = (path, _) =>
        {
            if (!loaded.TryGetValue(path, out EngineObject? asset) && built.TryGetValue(path, out BuiltAsset? made)) loaded[path] = asset = AssetKinds.Read(made.Kind, made.Data);
            return asset;
        };
        var tree = new TreeReader(built["Plaza"].Data);
        tree.Continue();
        Scenes.Open("Plaza", SceneMode.Single, tree);
        Camera camera = Camera.Main!;
        camera.GetComponent<PostProcessing>()!.IsOn = false;
        for (int i = 0; i < 30; i++) GameLoop.RunFrame();

        List<(Mesh Mesh, Matrix4x4 Place)> seen = [.. Objects.FindAll<MeshRenderer>().Where(static renderer => renderer.SeenInFrame == Clock.Frame).Select(static renderer => (renderer.Mesh!, renderer.Transform.World))];
        using var bare = new DrawingBenchmarks.BareLoop(seen);
        Ratio.Report("world.city", 2, () => { for (int i = 0; i < 10; i++) GameLoop.RunFrame(); Finish(); }, () => { for (int i = 0; i < 10 * Passes; i++) bare.Draw(); Finish(); });
        GameLoop.Shutdown();

        static void Finish() => GameLoop.Platform.Graphics!.Finish();
    }

    static Dictionary<string, BuiltAsset> Build()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(folder + "/Kazro.slnx")) folder = Path.GetDirectoryName(folder)!;
        List<SourceFile> files = SourceFile.All(folder + "/content");
        var built = new Dictionary<string, BuiltAsset>();
        foreach (Builder builder in Builders.All.Where(static builder => builder is SolidBuilder or MaterialBuilder or ObjectBuilder { Folder: "scenes" }))
            foreach (Job job in builder.Jobs(files.FindAll(builder.Takes), files))
            {
                if (builder is ObjectBuilder && job.File.Name != "Plaza") continue;
                var output = new Output();
                builder.Build(job, output);
                foreach (BuiltAsset asset in output.Assets) built[asset.Path] = asset;
            }
        return built;
    }
}
