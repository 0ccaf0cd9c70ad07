/*
 * Checks what HelperGotoUI.Go makes of a text link whose parts are split by slashes: which screens
 * it opens, which commands they are sent, and which web addresses are handed to the platform.
 * Follow empties the command log, follows one link and writes the new commands as one line, which
 * the tests compare with the expected text. xUnit builds the class anew for each case, so each has
 * its own game, and Dispose ends it.
 */
namespace Kazro.Client.Tests.Helpers;

public sealed class JumpLinkTests : IDisposable
{
    readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>What a link does: screens opened and commands sent to them, by the ends of their names.</summary>
    string Follow(string link, bool switchUI = true)
    {
        // Commands sent while the game was built, or by an earlier link in the same test, would
        // otherwise be part of the answer.
        _game.Game.Commands.Clear();
        HelperGotoUI.Go(link, switchUI);
        // A name such as UICmd_UI_PopConfirm__setContent is cut after its last underscore to
        // setContent. Callbacks become an ellipsis, since their own text would tell nothing worth
        // comparing.
        return string.Join(' ', _game.Game.Commands.Select(static command => command.Name == nameof(UICmd_OpenUI)
            ? ((string)command.Args[0]!)["UI_".Length..]
            : $"{command.Name[(command.Name.LastIndexOf('_') + 1)..]}"
                + $"({string.Join(',', command.Args.Select(static value => value is Action action ? "…" : $"{value}"))})"));
    }

    /// <summary>
    /// Words in place of a number end differently: 商店/x passes -1, 设置/foo goes to page -1, 目标/abc
    /// to page 1. With switchUI false the page command is sent without opening a screen.
    /// </summary>
    [Theory]
    [InlineData("商店/1", "Shop openTypeIndex(1,0)")]
    [InlineData("商店/x", "Shop openTypeIndex(1,-1)")]
    [InlineData("商店", "")]
    [InlineData("商店/1/2", "")]
    [InlineData("商店切页/Skin/2", "Shop openTypeIndex(4,2)")]
    [InlineData("礼包", "Shop openTypeIndex(3,0)")]
    [InlineData("设置/", "Setting goPage(5)")]
    [InlineData("设置", "Setting")]
    [InlineData("设置/foo", "Setting goPage(-1)")]
    [InlineData("活动/100", "Activity setContent(…)")]
    [InlineData("目标/活跃度/赛季任务", "TaskEveryDay goPage(1002,0)")]
    [InlineData("目标/限时签到/3", "TaskEveryDay goPage(1101,3)")]
    [InlineData("目标/限时签到", "TaskEveryDay goPage(6,0)")]
    [InlineData("目标/abc", "TaskEveryDay goPage(1,0)")]
    [InlineData("目标", "")]
    [InlineData("目标/签到", "FloatText SetContent(UI_Clearance_v2_intro__checkClose,)")]
    [InlineData("目标2/月卡", "goPage(4,0)", false)]
    [InlineData("抽卡/0/10", "Gacha selectPool(0,False,…)")]
    [InlineData("抽卡/3/10/5", "Gacha")]
    [InlineData("角色/xyz", "Character")]
    [InlineData("挑战/4/10", "Chapter setContent()")]
    [InlineData("委托", "TaskDelegate centerOnId(-1)")]
    [InlineData("任務", "")]
    public void A_link_opens_its_place(string link, string does, bool switchUI = true) =>
        Assert.Equal(does, Follow(link, switchUI));

    [Fact]
    public void Only_addresses_of_the_web_leave_the_game()
    {
        // Three of these contain http without beginning with it, so a mere search for the word
        // would let them out.
        foreach (string link in (string[])["https://kazro.test/news?id=1", "商店http", "file:///etc/passwd#http",
            "http://kazro.test/", "shell:calc http"])
        {
            Assert.Equal("", Follow(link));
        }
        Assert.Equal(["https://kazro.test/news?id=1", "http://kazro.test/"], _game.Game.Platform.OpenedLinks);
    }

    [Fact]
    public void A_closed_feature_says_why_and_opens_nothing()
    {
        // The feature's name goes into close_notify, so the notice tells which row stopped the
        // link. Type 4 with param 50 keeps it closed until the clearance level is 50.
        string Closed(EnumSystemOpen feature) => $$"""{"id":{{(int)feature}},"type":4,"param":50,"close_notify":"closed_{{feature}}"}""";
        ClientCsvCacheSystem.Proto_RefreshSystemOpenCsv(null, false);
        _game.Answer("/SystemOpen/",
            $$$"""{"DATA":{"version":1,"gameData":[{{{Closed(EnumSystemOpen.Shop)}}},{{{Closed(EnumSystemOpen.DailyGoal)}}},{{{Closed(EnumSystemOpen.Character_awake)}}}]}}""");
        Singleton<SystemOpenManager>.Get().Init();

        foreach ((string link, string does) in ((string, string)[])
            [("商店", "closed_Shop"), ("目标/活跃度/赛季任务", "closed_DailyGoal"), ("角色/觉醒", "closed_Character_awake")])
        {
            Assert.Equal($"FloatText SetContent({does},)", Follow(link));
        }
        // The closed row is for Character_awake, so another page of the same screen still opens.
        Assert.Equal("Character", Follow("角色/核心"));

        _game.Master.ClearanceSubSystem.Level = 50;
        Assert.Equal("Shop openTypeIndex(1,0)", Follow("商店/1"));
    }
}
