namespace Kazro.Client.Tests;

public sealed class ContentRuleTests
{
    [Theory]
    [InlineData("tables/GameData_LevelStar.csv", "ID,type\n1,4\n2,99",
        "GameData_LevelStar.csv(3): type: there is no EnumLevelStarType 99")]
    [InlineData("tables/GameData_Level.csv", "ID,endCondition\n1,77 0 0",
        "endCondition: there is no EnumLevelEndConditionType 77")]
    [InlineData("tables/GameData_Level.csv", "ID,iconPosition\n1,12 -7\n2,left bottom",
        "GameData_Level.csv(3): iconPosition: \"left bottom\"")]
    [InlineData("tables/GameData_Level.csv", "ID,dungeonId\n1+1..6,1", "level 7: the map of a dungeon has 5 places")]
    [InlineData("tables/GameData_Level.csv", "ID,timeStandard,rankScore\n1,120,90000|70000",
        "GameData_Level.csv(2): rankScore: the best rank asks for more")]
    [InlineData("tables/GameData_Item.csv", "ID,itemType,decomposeGet\n1,33,2 1 1 1\n2,33,",
        "(3): itemType: a buddy's shards need")]
    [InlineData("tables/GameData_SkillLevel.csv", "ID,skillId,skillLevel,cd\n1,1,1,-9\n2,2,2,0\n3,1,2,-8",
        "SkillLevel.csv(4): cd: level 2 is worse")]
    [InlineData("tables/GameData_BuddyAwaken.csv", "ID,buddyID,level,skillBonus\n1,1,2,5 1\n2,1,3,6 1",
        "(3): skillBonus: skill 5 loses a level")]
    [InlineData("server/Activity.csv", "act_id,type\n1,9", "Activity.csv(2): type: there is no ActivityType 9")]
    [InlineData("prefabs/dot.xml", "<Node><UIRedDot hintPaths=\"menu|menu/soup\"/></Node>",
        "dot.xml(1): there is no red dot menu/soup")]
    [InlineData("layouts/UI_Soup.xml", "<Layout class=\"UI_LevelTime\" hideJoyStick=\"true\"><EventTrigger/></Layout>",
        "UI_Soup.xml(1): UI_Soup takes the controls")]
    public void What_the_game_would_pass_over_without_a_word_is_a_fault(string file, string text, string fault)
    {
        using AuthoredContent content = new AuthoredContent().Write("tables/GameData_Menu.csv", "ID\n1").Write(file, text);
        Assert.False(content.Build());
        Assert.Contains(fault, content.Faults);
    }
}
