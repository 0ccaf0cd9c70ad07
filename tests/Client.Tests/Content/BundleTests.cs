using Kazro.ContentTool;

namespace Kazro.Client.Tests;

public sealed class BundleTests : IDisposable
{
    readonly AuthoredContent _content = new();
    readonly List<string> _log = [];

    public BundleTests()
    {
        Log.Written += Listen;
        _content.Write("texts/a.csv", "key,ja-jp\nUI_title,\"a,b\"")
            .Write("data/Words/one.txt", "one").Write("data/Words/two.txt", "two").Write("data/Words/Deep/one.txt", "deep")
            .Write("prefabs/sign.xml", """<Node><Looker words="Words/one"/></Node>""")
            .Write("scenes/Town.xml", """<Scene><Node name="a"><Looker target="b"/></Node><Node name="b"><Looker target="a"/></Node></Scene>""");
        Assert.True(_content.Build(), _content.Faults);
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        _content.Dispose();
    }

    void Listen(LogLevel level, string text) => _log.Add(text);

    public sealed class Looker : Component
    {
        public SceneObject? target;
        public TextAsset? words;
        public static int Created;
        protected override void OnCreated() => Created++;
    }

    string File(string bundle) => Path.Combine(_content.Target, "Bundle", bundle);

    [Fact]
    public void TakenAssetsLiveOnOrEndWithTheirBundle()
    {
        Bundle bundle = Bundle.Open(File("main/words_.bundle"))!;
        TextAsset one = bundle.Load<TextAsset>("one")!;
        Assert.Same(one, bundle.Load<TextAsset>("one"));
        Assert.Null(bundle.Load<SceneObject>("one"));
        Assert.Null(bundle.Load<TextAsset>("three"));
        bundle.Close(destroyTaken: false);
        Assert.True(one != null);

        bundle = Bundle.Open(File("main/words_.bundle"))!;
        TextAsset again = bundle.Load<TextAsset>("one")!;
        Assert.NotSame(one, again);
        bundle.Close(destroyTaken: true);
        Assert.True(again == null);
        Assert.True(one != null);
        Assert.Empty(_log);
    }

    [Fact, Logs("bundle ")]
    public void ABrokenFileIsNamedInOneLineAndCountsAsAbsent()
    {
        string file = File("main/words_.bundle");
        uint crc = Crc.OfFile(file);
        Bundle.Open(file, crc)!.Close(false);
        byte[] bytes = System.IO.File.ReadAllBytes(file);

        Assert.Null(Bundle.Open(file, crc + 1));
        System.IO.File.WriteAllBytes(file, bytes[..^2]);
        Bundle half = Bundle.Open(file)!;
        Assert.Null(half.Load<TextAsset>("two"));
        Assert.NotNull(half.Load<TextAsset>("one"));
        half.Close(false);
        System.IO.File.WriteAllBytes(file, [1, 2, 3]);
        Assert.Null(Bundle.Open(file));
        Assert.Null(Bundle.Open(File("main/none.bundle")));
        Assert.Equal(4, _log.Count);
        Assert.All(_log, line => Assert.Contains(".bundle", line));
    }

    [Fact, Logs("there is no such scene")]
    public void ASceneComesUpAtOnceOrOverFramesWithItsReferences()
    {
        _content.Install();
        Looker.Created = 0;
        Scene town = Scenes.Load(_content.Assets.LoadResBundleForScene("Town"));
        _content.Assets.UnloadResBundleForScene("Town");
        Assert.Equal(2, Looker.Created);
        Assert.Same(town.Roots[1].Object, town.Roots[0].Object.GetComponent<Looker>()!.target);
        Assert.Same(town.Roots[0].Object, town.Roots[1].Object.GetComponent<Looker>()!.target);

        SceneLoad load = Scenes.LoadOverFrames(_content.Assets.LoadResBundleForScene("Town"), SceneMode.Additive);
        while (!load.IsDone) GameLoop.RunFrame();
        Assert.Equal((4, 3), (Looker.Created, Scenes.AllLoaded.Count));
        Assert.Equal("none", _content.Assets.LoadResBundleForScene("none"));
        Assert.Empty(Scenes.Load("none").Roots);
    }

    [Fact]
    public void BundlesAreHeldByWhatIsTakenFromThem()
    {
        _content.Install();
        AssetsManager assets = _content.Assets;
        ResBundle words = assets.GetResBundle("words_@")!;
        TextAsset one = assets.Load<TextAsset>("Words/one")!, two = assets.Load<TextAsset>("Words/two")!;
        Assert.Same(one, assets.Load<TextAsset>("Words/one"));
        Assert.Null(assets.Load<TextAsset>("Words/three"));
        Assert.Equal(2, words.RefCount);
        Assert.Equal("deep", assets.Load<TextAsset>("Words/Deep/one")!.Text);
        Assert.Equal("key,ja-jp\nUI_title,\"a,b\"\n", assets.Load<TextAsset>("String/String")!.Text);

        Objects.DestroyNow(one);
        assets.UnloadUnusedResBundles();
        Assert.Equal((1, true), (words.RefCount, words.IsOpen));
        Assert.True(two != null);
        assets.UnloadResBundleByResPath("Words/two");
        Assert.Equal((0, false), (words.RefCount, words.IsOpen));
        Assert.True(two == null);
        words.Unload(false, true);
        Assert.Equal(0, words.RefCount);
    }

    [Fact]
    public void WhatAnAssetNeedsIsHeldWithIt()
    {
        _content.Install();
        SceneObject sign = _content.Assets.Load<SceneObject>("Prefab/sign")!;
        Assert.Equal("one", sign.GetComponent<Looker>()!.words!.Text);
        Assert.Equal(["words_@"], _content.Assets.GetResBundle("prefab_@")!.deps);
        Assert.Equal(2, _content.Assets.GetResBundle("words_@")!.RefCount);
        _content.Assets.UnloadResBundleByResPath("Prefab/sign");
        Assert.True(sign == null);
        Assert.Equal(1, _content.Assets.GetResBundle("words_@")!.RefCount);
    }

    [Fact]
    public void AssetsEndOnlyWhenNobodyHoldsThem()
    {
        _content.Install();
        TextAsset held = _content.Assets.Load<TextAsset>("Words/one")!;
        WeakReference dropped = Take();
        // One pass may miss what another thread has its hands on.
        Assert.True(SpinWait.SpinUntil(() => { Unload(); return !dropped.IsAlive; }, TimeSpan.FromMinutes(1)));
        Assert.Equal(1, _content.Assets.GetResBundle("words_@")!.RefCount);
        Assert.Same(held, _content.Assets.Load<TextAsset>("Words/one"));

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        WeakReference Take() => new(_content.Assets.Load<TextAsset>("Words/two"));

        void Unload()
        {
            EngineOperation unload = Assets.UnloadUnused();
            while (!unload.IsDone) Thread.Sleep(1);
            _content.Assets.UnloadUnusedResBundles();
        }
    }

    [Fact]
    public void OnlyWhatChangedIsBuiltAgain()
    {
        string manifest = File(ResBundleInfo.FileName), before = System.IO.File.ReadAllText(manifest);
        Assert.True(_content.Build());
        Assert.Equal((0, before), (_content.Built, System.IO.File.ReadAllText(manifest)));

        string words = File("main/words_.bundle");
        byte[] whole = System.IO.File.ReadAllBytes(words);
        System.IO.File.WriteAllBytes(words, new byte[whole.Length]);
        Assert.True(_content.Build());
        Assert.Equal(whole, System.IO.File.ReadAllBytes(words));

        // Never seen before: finished parts are shared among all builds on a machine.
        _content.Write("data/Words/one.txt", Guid.NewGuid().ToString());
        Assert.True(_content.Build());
        Assert.Equal(1, _content.Built);
        ResBundleInfo a = ResBundleInfo.FromJson(before), b = ResBundleInfo.FromJson(System.IO.File.ReadAllText(manifest));
        Assert.Equal("words_@", Assert.Single(b.All, bundle => !a.All.Any(old => old.hash == bundle.hash)).name);
        Assert.True(AssetsManager.CompareBundleVersionString(b.version, a.version) >= 0);
    }

    [Fact]
    public void ADamagedFinishedPartIsntTaken()
    {
        string file = Path.Combine(_content.Target, "part");
        Output part = new();
        part.AddText("Words/one", [.. Enumerable.Repeat((byte)1, 10_000)]);
        part.Save(file, "key");
        Assert.Single(Output.Load(file, "key")!.Assets);
        Assert.Null(Output.Load(file, "another"));

        byte[] whole = System.IO.File.ReadAllBytes(file);
        foreach (int left in new[] { 0, 2, 10, 9000 })
        {
            System.IO.File.WriteAllBytes(file, whole[..left]);
            Assert.Null(Output.Load(file, "key"));
            System.IO.File.WriteAllBytes(file, [.. whole[..left], .. new byte[whole.Length - left]]);
            Assert.Null(Output.Load(file, "key"));
        }
    }
}
