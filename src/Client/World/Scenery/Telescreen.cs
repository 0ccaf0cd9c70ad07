namespace Kazro.Client.World;

/// <summary>
/// A surface that shows a video. Surfaces with the same one share its player, which rests while none of them is seen.
/// </summary>
public class Telescreen : Component
{
    /// <summary>The web address of a clip; counts before <see cref="path"/>.</summary>
    public string url = "";
    /// <summary>The asset of a clip.</summary>
    public string path = "";

    VideoRef? _ref;
    Texture? _tex;

    public static Func<string, VideoClip?>? VideoClipLoadHandler { get; set; }
    /// <summary>Told of each new surface before it shows anything: may choose its video.</summary>
    public static Action<Telescreen>? AwakeNotifyHandler { get; set; }
    public static Action<Telescreen>? DestroyNotifyHandler { get; set; }

    /// <summary>Some camera sees it.</summary>
    public bool Visible
    {
        get;
        set
        {
            field = value;
            _ref.OrNull()?.CheckVisible();
        }
    } = true;

    /// <summary>Shows a clip from its beginning.</summary>
    public void Play(string resPath) => Switch("", resPath);
    public void PlayUrl(string newUrl) => Switch(newUrl, "");

    /// <summary>Ends the video on all surfaces that show it.</summary>
    public void Stop() => _ref.OrNull()?.video.Halt();

    /// <summary>Takes the player of what is to be shown now.</summary>
    public void Refresh()
    {
        VideoRef? player;
        if (url.Length > 0) player = VideoRef.Get(url);
        else if (path.Length > 0 && LoadClip(path) is { } clip) player = VideoRef.Get(clip);
        else player = null;
        if (player != _ref)
        {
            _ref.OrNull()?.Unbind(this);
            _ref = player;
            _tex = null;
        }
        player?.Bind(this);
    }

    static VideoClip? LoadClip(string resPath) =>
        (VideoClipLoadHandler is { } load ? load(resPath) : Assets.Load<VideoClip>(resPath)).OrNull();

    void Switch(string newUrl, string newPath)
    {
        _ref.OrNull()?.Unbind(this);
        _ref = null;
        url = newUrl;
        path = newPath;
        Refresh();
        _ref.OrNull()?.video.Roll();
    }

    protected override void OnCreated()
    {
        AwakeNotifyHandler?.Invoke(this);
        if (GetComponent<Renderer>() is { } renderer) renderer.VisibilityChanged += seen => Visible = seen;
        Refresh();
    }

    protected override void Update()
    {
        if (_tex != null || _ref == null || _ref!.video.Texture is not { } picture) return;
        _tex = picture;
        Show(picture);
    }

    protected override void OnDestroyed()
    {
        _ref.OrNull()?.Unbind(this);
        DestroyNotifyHandler?.Invoke(this);
    }

    /// <summary>Puts the video's picture where this kind of surface shows it.</summary>
    protected virtual void Show(Texture picture) => GetComponent<Renderer>()?.OwnMaterials()[0].SetTexture("_MainTex", picture);

    /// <summary>The player of one clip or address.</summary>
    public sealed class VideoRef : Component
    {
        static readonly Dictionary<object, VideoRef> _pool = [];

        readonly List<Telescreen> _bindScreen = [];
        object _key = "";

        public VideoPlayer video { get; private set; } = null!;

        public static VideoRef Get(string url) => Find(url) ?? Make(url, player => player.Address = url);
        public static VideoRef Get(VideoClip clip) => Find(clip) ?? Make(clip, player => player.Clip = clip);

        public void Bind(Telescreen screen)
        {
            if (!_bindScreen.Contains(screen)) _bindScreen.Add(screen);
        }

        /// <summary>The last one to go takes the player with it.</summary>
        public void Unbind(Telescreen screen)
        {
            if (!_bindScreen.Remove(screen) || _bindScreen.Count > 0) return;
            _pool.Remove(_key);
            video.Halt();
            Objects.Destroy(Object);
        }

        public void CheckVisible()
        {
            bool isSeen = _bindScreen.Exists(static screen => screen.Visible);
            if (isSeen == video.IsRolling) return;
            if (isSeen) video.Roll();
            else video.Halt();
        }

        static VideoRef? Find(object key) => _pool.GetValueOrDefault(key).OrNull();

        static VideoRef Make(object key, Action<VideoPlayer> choose)
        {
            SceneObject place = new("Video");
            Scenes.KeepThroughLoads(place);
            VideoRef made = place.AddComponent<VideoRef>();
            made._key = key;
            made.video = place.AddComponent<VideoPlayer>();
            choose(made.video);
            made.video.Loops = true;
            made.video.Roll();
            return _pool[key] = made;
        }
    }
}
