namespace Kazro.Client.Tests;

public sealed class SceneLogicTests
{
    const string Sound = """
        <Scene>
          <Node name="Start" with="WorldMarker"/><Node name="Level_Victory_Marker" with="WorldMarker"/>
          <Node><WorldTrigger triggerEvent="GenMonster"><Record field="param" intParams="1|7" stringParams="pack|Start"/></WorldTrigger></Node>
          <Node><WorldReceiver responseName="EnableGameObject"><Record field="eventParam" stringParams="pack"/></WorldReceiver></Node>
        </Scene>
        """;

    [Theory]
    [InlineData("", "", "")]
    [InlineData("pack|Start", "pack|Strat", "Wood_game.xml(3): there is no marker Wood_game/Strat")]
    [InlineData("1|7", "1|8", "Wood_game.xml(3): there is no GameData_Character 8")]
    [InlineData("1|7", "2|7", "Wood_game.xml(3): a group of monsters needs")]
    [InlineData("\"pack\"", "\"pack;herd\"", "Wood_game.xml(4): there is no monster group herd")]
    [InlineData("EnableGameObject", "Explode", "Wood_game.xml(4): there is no ResponseFuncExplode")]
    [InlineData("2 0 pack", "2 0 herd", "GameData_Level.csv(2): there is no monster group Wood_game/herd")]
    [InlineData(",Wood_game,", ",Desert_game,", "GameData_World.csv(2): there is no scene Desert_game")]
    public void What_a_level_names_must_be_there(string right, string wrong, string fault)
    {
        string Spoil(string text) => right.Length == 0 ? text : text.Replace(right, wrong);
        using AuthoredContent content = new AuthoredContent().Write("scenes/Wood_game.xml", Spoil(Sound))
            .Write("tables/GameData_World.csv", Spoil("ID,type,gameScene[0],playerMarker\n1,2,Wood_game,Start"))
            .Write("tables/GameData_Level.csv", Spoil("ID,worldId,endCondition\n1,1,2 0 pack"))
            .Write("tables/GameData_Character.csv", "ID\n7");
        Assert.Equal(fault.Length == 0, content.Build());
        Assert.Contains(fault, content.Faults);
    }
}
