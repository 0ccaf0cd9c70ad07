/*
 * Gives a test a temporary folder in which it writes content, builds it and loads it back. The
 * calls go in that order: Write for each file, Build, then Install once the build has succeeded,
 * after which Assets can load. The game loop and the managers are shared statics, so two of these
 * can't be used side by side.
 */
using Kazro.ContentTool;

namespace Kazro.Client.Tests;

/// <summary>A small content folder of its own, built by the tool and loaded by the game's asset manager.</summary>
sealed class AuthoredContent : IDisposable
{
    readonly string _root = Directory.CreateTempSubdirectory("content").FullName;

    /// <summary>
    /// Lets markup name component classes that are declared in the tests, such as Everything or
    /// Screen.
    /// </summary>
    static AuthoredContent() => ClassNames.Add(typeof(AuthoredContent).Assembly);

    public AuthoredContent()
    {
        Directory.CreateDirectory(Path.Combine(_root, "data"));
        GameLoop.Start(new HeadlessPlatform
        {
            Files = new Folders(Path.Combine(_root, "data"), Path.Combine(_root, "cache"), Target),
        });
    }

    public string Target => Path.Combine(_root, "built");
    public string Faults { get; private set; } = "";

    /// <summary>How many parts the last build made anew.</summary>
    public int Built { get; private set; }

    public AssetsManager Assets => Singleton<AssetsManager>.Get();

    public AuthoredContent Write(string path, string text)
    {
        string file = Path.Combine(_root, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return this;
    }

    public bool Build()
    {
        // Each call uses a new ContentBuild, so Faults and Built describe the latest run and not a
        // sum.
        var build = new ContentBuild(Path.Combine(_root, "content"), Target, Builders.All);
        bool right = build.Run(writes: true);
        Faults = string.Join('\n', build.Faults);
        Built = build.Built;
        return right;
    }

    /// <summary>Starts the asset manager as the game does.</summary>
    public void Install()
    {
        // A manager from before must go first, so that the new one reads what has just been built.
        // Its start is a task that advances with frames, hence the loop.
        Singleton<AssetsManager>.Destroy();
        TaskHandle start = new SceneObject("Host").AddComponent<Host>().BeginTask(Assets.Init());
        while (!start.IsDone) GameLoop.RunFrame();
    }

    public void Dispose()
    {
        // The game is shut down before its folders are deleted under it.
        GameStatics.Reset();
        Directory.Delete(_root, true);
    }

    sealed class Host : Component;
}
