/*
 * Checks how long sound banks stay loaded, what stopping a sound affects, and how loud effects
 * share a channel. The constructor builds a small bank and a prefab, and Run moves the game loop
 * at 60 frames a second so that sounds end and banks expire. Whether a bank was unloaded is seen
 * from outside: LoadBank gives a new id, or posting one of its events gives 0.
 */
using static Kazro.Client.Presentation.BankAudioMgr;

namespace Kazro.Client.Tests;

public class AudioTests : IDisposable
{
    readonly AuthoredContent _content = new();
    readonly BankAudioMgr _banks;

    public AudioTests()
    {
        _content.Write("sounds/ui.xml", """
            <Bank>
              <Clip name="beep"><Tone time="0.1" release="0.05"/></Clip>
              <Event name="Beep" clip="beep"/>
              <Event name="Hum" clip="beep" loops="true"/>
            </Bank>
            """);
        _content.Write("prefabs/Beep.xml", "<Node><SoundSource clip='Audio/ui/beep'/><AudioControl/></Node>");
        Assert.True(_content.Build(), _content.Faults);
        _content.Install();
        _banks = new SceneObject("Banks").AddComponent<BankAudioMgr>();
    }

    public void Dispose() => _content.Dispose();

    [Fact]
    public void ABankStaysWhileItIsUsedAndTenSecondsLonger()
    {
        // A beep lasts about 0.15 seconds. The one played at 9 seconds keeps the bank until about
        // 19.15, so it is still there at 18.5 and gone at 20.5. Without that renewal it would have
        // expired near 10.15.
        _banks.PlaySFX(Bus.SFX_UI, "ui/Beep");
        _banks.PlaySFX(Bus.SFX_UI, "ui/Beep");
        uint bank = Sounds.LoadBank("ui");
        Run(9);
        _banks.PlaySFX(Bus.SFX_UI, "ui/Beep");
        Run(9.5f);
        Assert.Equal(bank, Sounds.LoadBank("ui"));
        Run(2);
        Assert.NotEqual(bank, Sounds.LoadBank("ui"));
    }

    [Fact, Logs("missing sound", "Play BGM Error")]
    public void StoppingOneSoundStopsAllOfItsEventAndNoOther()
    {
        List<uint> ids = [];
        _banks.PlaySFX(Bus.SFX_UI, "ui/Hum", ids.Add);
        _banks.PlaySFX(Bus.SFX_UI, "ui/Hum", ids.Add);
        _banks.PlaySFX(Bus.SFX_UI, "ui/Unknown", ids.Add);
        _banks.PlaySFX(Bus.SFX_UI, "nowhere/Hum", ids.Add);
        _banks.PlayBGM("ui/Beep");
        _banks.PlayBGM("no bank");
        // Four calls give three ids: one of the two failing calls reports 0, and the other doesn't
        // call back.
        Assert.True(ids.Count == 3 && ids[0] != 0 && ids[2] == 0);
        // The failed second request leaves the first music playing.
        Assert.True(_banks.IsPlayingBGM("Beep"));
        // Hum loops, so if its second instance went on, it would hold the bank and the last
        // assertion would fail.
        _banks.StopSFX(ids[0]);
        _banks.StopBGM();
        Run(11);
        // Nobody held the bank any more: it was unloaded, so the event is unknown.
        Assert.Equal(0u, Sounds.Post("Hum", _banks.Object));
    }

    [Fact]
    public void LoudEffectsShareWhatTheirChannelMayReach()
    {
        AudioMgr sounds = new SceneObject("Sounds").AddComponent<AudioMgr>();
        AudioControl first = sounds.PlayEffectAsset("Prefab/Beep", AudioMgr.Channel.Normal, 0, true, 2)!;
        Run(0.05f);
        Assert.Equal(2, first.Source.Volume);
        AudioControl second = sounds.PlayEffectAsset("Prefab/Beep", AudioMgr.Channel.Normal, 0, false, 2)!;
        Run(0.05f);
        // Two sounds at 2 would make 4; they are scaled to 1.5 each, 3 together. One sound alone
        // stays below that and keeps its 2.
        Assert.Equal((1.5f, 1.5f), (first.Source.Volume, second.Source.Volume));
        Run(1);
        // The second doesn't loop and has ended, so the first gets its full volume back.
        Assert.False(second.IsAlive());
        Assert.Equal(2, first.Source.Volume);
    }

    static void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++) GameLoop.RunFrame();
    }
}
