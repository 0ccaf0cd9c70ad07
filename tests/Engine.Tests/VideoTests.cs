using Xunit;

namespace Kazro.Engine.Tests;

public sealed class VideoTests : IDisposable
{
    /// <summary>A red, a green and a blue picture, a tenth of a second each.</summary>
    public const string ThreeColors =
        "UklGRg4BAABXRUJQVlA4WAoAAAACAAAABwAABwAAQU5JTQYAAAAAAAAAAQBBTk1GRgAAAAAAAAAAAAcAAAcAAGQAAAJWUDggLgAAANABAJ0BKggA"
        + "CAACgEIloAJ0ugH4AAOwAP7vdtf+FW4Yhmq/+9gvuwX3YL/WwABBTk1GSAAAAAAAAAAAAAcAAAcAAGQAAAJWUDggMAAAABACAJ0BKggACAACgEIl"
        + "oAJ0ugH4AfgAA8gA/uFHf/qcGDnz8oj/27NMY/f3JgAAAEFOTUZEAAAAAAAAAAAABwAABwAAZAAAAlZQOCAsAAAAkAEAnQEqCAAIAAKAQiWgAnS6"
        + "AAOYAP725gf+9gv/dgv/dgv9mPrvFpKQAAA=";

    readonly HeadlessPlatform _platform = new() { SecondsPerFrame = 0.02 };
    readonly List<string> _heard = [];
    readonly VideoPlayer _player;

    public VideoTests()
    {
        GameLoop.Start(_platform);
        _player = new SceneObject("Video").AddComponent<VideoPlayer>();
        _player.Started += () => _heard.Add("started");
        _player.LoopPointReached += () => _heard.Add("end");
        _player.Failed += () => _heard.Add("failed");
    }

    public void Dispose() => GameLoop.Shutdown();

    char Shown => "RGB"[Array.IndexOf(_player.Texture!.Pixels![..3], _player.Texture.Pixels[..3].Max())];

    /// <summary>The colours seen in that time, which stands still until the picture has come that belongs to it.</summary>
    string Watch(double seconds)
    {
        string seen = "";
        for (double end = _platform.Seconds + seconds; _platform.Seconds < end;)
        {
            GameLoop.RunFrame();
            if (!_player.IsRolling) continue;
            double perFrame = _platform.SecondsPerFrame;
            _platform.SecondsPerFrame = 0;
            Assert.True(SpinWait.SpinUntil(() =>
            {
                GameLoop.RunFrame();
                return Shown == "RGB"[(int)((double)_player.Seconds * 1000) / 100];
            }, TimeSpan.FromMinutes(1)));
            _platform.SecondsPerFrame = perFrame;
            if (!seen.EndsWith(Shown)) seen += Shown;
        }
        return seen;
    }

    [Fact]
    public void Pictures_follow_their_time_and_the_sound()
    {
        var sound = new SoundClip(1000, 1, [.. Enumerable.Range(0, 300).Select(static i => (short)(i * 100))]);
        _player.Clip = VideoClip.Read(VideoClip.Join(Convert.FromBase64String(ThreeColors), sound.Write()));
        Assert.Equal(300, _player.Clip.Sound!.Frames);
        _player.Roll();
        Texture texture = _player.Texture!;
        Assert.Equal('R', Shown);
        Assert.Equal("RGB", Watch(0.4));
        Assert.Equal(["started", "end"], _heard);
        Assert.False(_player.IsRolling);

        _player.Loops = true;
        _player.Roll();
        Assert.Contains("RGBRG", Watch(0.9));
        Assert.Same(texture, _player.Texture);
    }

    [Fact, Logs("video ")]
    public void What_is_no_clip_fails()
    {
        _player.Roll();
        byte[] file = Convert.FromBase64String(ThreeColors);
        Assert.Throws<InvalidDataException>(() => VideoClip.Read(file[..100]));
        Assert.Throws<InvalidDataException>(() => VideoClip.Read(new byte[] { 1, 2, 3 }));
        _player.Address = "file:///etc/passwd";
        _player.Roll();
        Watch(0.1);
        Assert.Equal(["failed", "failed"], _heard);
    }
}
