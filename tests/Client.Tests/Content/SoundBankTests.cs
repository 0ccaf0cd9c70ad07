namespace Kazro.Client.Tests;

public class SoundBankTests : IDisposable
{
    readonly AuthoredContent _content = new();

    public void Dispose() => _content.Dispose();

    [Fact]
    public void ARecipeBecomesABankThatPlays()
    {
        _content.Write("sounds/instruments.xml", "<Instruments><Instrument name='soft' wave='triangle'/></Instruments>");
        _content.Write("sounds/ui.xml", """
            <Bank>
              <Clip name="beep"><Tone pitch="C5 880>440" time="0.05"/></Clip>
              <Clip name="tune" tempo="240" beats="4"><Phrase name="a" notes="C4 Am7"/><Track use="soft" notes="(@a)*2"/></Clip>
              <Event name="Open Close" clip="beep"/>
              <Event name="Tune" clip="tune" loops="true" bus="bgm"/>
            </Bank>
            """);
        Assert.True(_content.Build(), _content.Faults);
        Sounds.AddFolder(_content.Target + "/Bundle/Audio");
        Assert.NotEqual(0u, Sounds.LoadBank("ui"));
        SceneObject place = new("Place");
        List<uint> ended = [];
        uint close = Sounds.Post("Close", place, ended.Add);
        Assert.NotEqual(0u, Sounds.Post("Tune", place, ended.Add));
        for (int i = 0; i < 300; i++) GameLoop.RunFrame();
        Assert.Equal([close], ended);
    }

    [Theory]
    [InlineData("<Clip name='a'><Tone pitch='H5'/></Clip>", "is no pitch")]
    [InlineData("<Clip name='a'><Tone colour='1'/></Clip>", "no attribute colour")]
    [InlineData("<Clip name='a' beats='4'><Track use='harp' notes='C4'/></Clip>", "no instrument harp")]
    [InlineData("<Event name='x' clip='b'/>", "no clip b")]
    public void FaultsAreFoundByTheBuild(string inner, string fault)
    {
        _content.Write("sounds/ui.xml", $"<Bank>\n{inner}\n</Bank>");
        Assert.False(_content.Build());
        Assert.Contains("sounds/ui.xml(2): ", _content.Faults);
        Assert.Contains(fault, _content.Faults);
    }
}
