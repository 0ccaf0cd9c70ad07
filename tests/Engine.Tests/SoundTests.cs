using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Xunit;

namespace Kazro.Engine.Tests;

public class SoundTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("sounds").FullName;
    readonly SceneObject _place;

    public SoundTests()
    {
        GameLoop.Start(new HeadlessPlatform());
        _place = new SceneObject("Place");
        Sounds.AddFolder(_folder);
    }

    public void Dispose()
    {
        GameLoop.Shutdown();
        Directory.Delete(_folder, true);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void PackedSamplesComeBack(int bitsLeftOut)
    {
        Random dice = new(3);
        short[] samples = new short[2 * 3 * Mixer.Rate];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = i < 9000 ? (short)dice.Next(short.MinValue, short.MaxValue + 1) : (short)(Math.Sin(i * 0.003) * 32767);
        SoundClip read = SoundClip.Read(new SoundClip(Mixer.Rate, 2, samples).Write(bitsLeftOut));
        for (int i = 0; i < samples.Length; i++)
            Assert.InRange(read.Samples![i] - samples[i], -(1 << bitsLeftOut) + 1, (1 << bitsLeftOut) - 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LongClipsSoundTheSameFromTheirFile(bool loops)
    {
        const int rate = 2000, loopStart = 7000;
        short[] samples = new short[2 * 11 * rate];
        new Random(5).NextBytes(MemoryMarshal.AsBytes(samples.AsSpan()));
        SoundClip held = new(rate, 2, samples, loopStart), streamed = SoundClip.Read(held.Write());
        Assert.Null(streamed.Samples);
        float[][] heard = [.. new[] { held, streamed }.Select(clip =>
        {
            Mixer mixer = new();
            mixer.Start(new Voice { Clip = clip, Loops = loops, Left = 0.2f, Right = 0.1f, Pitch = 3.7f });
            float[] all = new float[4096 * 200];
            for (int at = 0; at < all.Length; at += 4096) mixer.Mix(all.AsSpan(at, 4096));
            return all;
        })];
        Assert.Equal(heard[0], heard[1]);
    }

    [Fact]
    public void LoopsVolumesAndStopsMakeNoClick()
    {
        const int period = 480;
        short[] wave = [.. Enumerable.Range(0, period * 10).Select(i => (short)(Math.Sin(Math.Tau * i / period) * 30000))];
        Mixer mixer = new();
        Voice voice = new() { Clip = new SoundClip(Mixer.Rate, 1, wave), Loops = true, Left = 0.5f, Right = 0.5f, Pitch = 1.01f };
        mixer.Start(voice);
        List<float> heard = [];
        float[] block = new float[1024];
        for (int i = 0; i < 60; i++)
        {
            if (i == 20) voice.Left = 0.9f;
            if (i == 30) voice.Left = 0.1f;
            if (i == 40) voice.Stop(0.1f);
            mixer.Mix(block);
            for (int at = 0; at < block.Length; at += 2) heard.Add(block[at]);
        }
        float steepest = 0, loudest = 0;
        for (int i = 1; i < heard.Count; i++) steepest = Math.Max(steepest, Math.Abs(heard[i] - heard[i - 1]));
        for (int i = 512 * 12; i < 512 * 13; i++) loudest = Math.Max(loudest, Math.Abs(heard[i]));
        const float full = 32768 * Mixer.Unit;
        Assert.InRange(loudest / full, 0.4f, 0.5f);
        Assert.InRange(steepest / full, 0.001f, 0.9f * (float)Math.Tau / period * 1.1f);
        Assert.Equal(0, heard[^1]);
        Assert.True(mixer.TakeEnded(out Voice ended) && ended == voice && !mixer.TakeEnded(out _));
    }

    [Fact, Logs("missing sound")]
    public void AnEventEndsOnceAlsoWhenItIsStopped()
    {
        WriteBank("ui", [Event("short", "beep"),
            Event("long", "beep") with { Parts = [new SoundPart { Clip = "beep", Loops = true }] }]);
        Assert.Equal(0u, Sounds.LoadBank("../ui"));
        Assert.Equal(0u, Sounds.Post("short", _place));
        uint bank = Sounds.LoadBank("ui");
        Assert.True(bank != 0 && Sounds.LoadBank("ui") == bank);

        List<uint> ended = [];
        uint played = Sounds.Post("short", _place, ended.Add), looping = Sounds.Post("long", _place, ended.Add),
            other = Sounds.Post("long", new SceneObject("Other"), ended.Add);
        Assert.Empty(ended);
        for (int i = 0; i < 30; i++) GameLoop.RunFrame();
        Assert.Equal([played], ended);
        Sounds.Stop("long", _place, 0.1f);
        Sounds.UnloadBank(bank);
        for (int i = 0; i < 30; i++) GameLoop.RunFrame();
        Assert.Equal([played, looping], ended);
        Assert.NotEqual(0u, other);
    }

    [Theory]
    [InlineData("metal", "metal")]
    [InlineData("wood", "plain")]
    public void TheObjectsSwitchChoosesTheVariant(string state, string expected)
    {
        SoundPart[] parts = [new() { Clip = "beep", Switch = "material/metal", Gain = 0.1f },
            new() { Clip = "beep", Gain = 0.9f }];
        WriteBank("hits", [new SoundEvent { Name = "hit", Parts = parts }]);
        Sounds.LoadBank("hits");
        Sounds.SetSwitch("material", state, _place);
        Sounds.Post("hit", _place);
        float[] heard = new float[2048];
        Sounds.Mixer.Mix(heard);
        Assert.Equal(expected, heard.Max() > 0.3f ? "plain" : "metal");
    }

    [Fact]
    public void OneBlowThatMeetsManyIsAsLoudAsOne()
    {
        WriteBank("hits", [Event("hit", "beep") with { Most = 1 }]);
        Sounds.LoadBank("hits");
        for (int i = 0; i < 5; i++) Sounds.Post("hit", _place);
        float[] heard = new float[2048];
        Sounds.Mixer.Mix(heard);
        Assert.InRange(heard.Max(), 0.5f, 0.55f);
    }

    [Fact]
    public void WhatIsAloneOnItsBusSilencesTheRestUntilItEnds()
    {
        SoundEvent Music(string name, float gain) =>
            new() { Name = name, Bus = "music", Parts = [new SoundPart { Clip = "beep", Loops = true, Gain = gain }] };
        WriteBank("music", [Music("street", 0.9f), Music("draw", 0.1f) with { IsAlone = true }]);
        Sounds.LoadBank("music");
        Sounds.Post("street", _place);
        float Heard()
        {
            float[] heard = new float[4096];
            for (int i = 0; i < 80; i++) GameLoop.RunFrame();
            Sounds.Mixer.Mix(heard);  // volumes glide there
            Sounds.Mixer.Mix(heard);
            return heard.Max();
        }
        float before = Heard();
        Sounds.Post("draw", _place);
        Assert.InRange(Heard(), before * 0.05f, before * 0.2f);
        Sounds.Stop("draw", _place);
        Assert.InRange(Heard(), before * 0.9f, before * 1.1f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(180)]
    public void RightIsWhatThePictureShowsThereWhereverTheHeroLooks(float turned)
    {
        new SceneObject("Hero").AddComponent<SoundListener>().Transform.EulerAngles = new Vector3(0, turned, 0);
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        WriteBank("hits", [Event("hit", "beep") with { Range = 20 }]);
        Sounds.LoadBank("hits");
        _place.Transform.Position = new Vector3(5, 0, 0);
        Sounds.Post("hit", _place);
        float[] heard = new float[2048];
        Sounds.Mixer.Mix(heard);
        Assert.True(heard.Where((_, i) => i % 2 == 1).Max() > heard.Where((_, i) => i % 2 == 0).Max() * 1.2f);
    }

    [Fact]
    public void MusicThatFadesInAlsoFadesOutWhenItIsStopped()
    {
        SoundPart loop = new() { Clip = "beep", Loops = true };
        WriteBank("music", [new SoundEvent { Name = "draw", FadeIn = 0.2f, Parts = [loop] }]);
        Sounds.LoadBank("music");
        Sounds.Post("draw", _place);
        float Heard(float seconds)
        {
            float[] heard = new float[2 * (int)(seconds * Mixer.Rate)];
            Sounds.Mixer.Mix(heard);
            return heard[^2000..].Max();
        }
        float before = Heard(0.33f);
        Sounds.Stop("draw", _place);
        Assert.InRange(Heard(0.1f), before * 0.3f, before * 0.7f);
        Assert.Equal(0, Heard(0.2f));
    }

    static SoundEvent Event(string name, string clip) => new() { Name = name, Parts = [new SoundPart { Clip = clip }] };

    void WriteBank(string name, SoundEvent[] events)
    {
        short[] beep = [.. Enumerable.Range(0, Mixer.Rate / 10).Select(i => (short)(Math.Sin(i * 0.05) * 30000))];
        (string Name, string Kind, byte[] Data)[] assets = [(SoundBank.Index, "bank", new SoundBank(events).Write()),
            ("beep", "sound", new SoundClip(Mixer.Rate, 1, beep).Write())];
        using MemoryStream index = new();
        using BinaryWriter names = new(index, Encoding.UTF8);
        names.Write(assets.Length);
        foreach (var asset in assets)
        {
            names.Write(asset.Name);
            names.Write(asset.Kind);
            names.Write(asset.Data.Length);
        }
        using BinaryWriter file = new(File.Create(Path.Combine(_folder, name + ".bundle")));
        file.Write(Bundle.Mark);
        file.Write((int)index.Length);
        file.Write(index.ToArray());
        foreach (var asset in assets) file.Write(asset.Data);
    }
}
