namespace Kazro.Game.Tests;

public sealed class CodexTests
{
    [Fact]
    public void Every_page_has_its_modules_texts_and_pictures_and_none_lie_over_another()
    {
        using RealGame game = new("veteran");
        game.Click("Menu");
        game.Click("GoCodex");
        UI_Codex codex = game.UntilScreen<UI_Codex>(Name_UI.UI_Codex);
        string[] pages =
            [.. codex.uiCtrl_listButtonLeft.Rows.SelectMany(chapter => chapter.ChildBtnList).Select(page => page.Data.drama)];
        foreach (string page in pages.Except([codex.Drama]))
        {
            codex.Callback_clickFAQ(page);
            game.Frames(3);
            Bounds[] modules =
                [.. codex.uiCtrl_listCommon.Modules.Select(module => WidgetBounds.Of(module.Transform, codex.Transform))];
            Assert.True(modules.Length > 0 && !modules.Zip(modules.Skip(1)).Any(pair => pair.First.Intersects(pair.Second)),
                page);
        }
    }

    [Fact]
    public void A_link_reaches_its_page_before_the_catalogue_is_there_and_a_locked_page_says_what_opens_it()
    {
        using RealGame game = new("newcomer");
        Singleton<TaskManager>.Get().ProtoPhrase_ParamStr("{}");
        HelperGotoUI.Go("图鉴/Codex_5_1", true);
        UI_Codex codex = game.UntilScreen<UI_Codex>(Name_UI.UI_Codex);
        Assert.Equal([0, -110, -220, -330, -440, -550 - 3 * 71],
            codex.uiCtrl_listButtonLeft.Rows.Select(chapter => chapter.Transform.LocalPosition.Y));
        game.Click("Monster5002");
        Assert.IsType<UIComponent_CodexModule_enemyMap>(Assert.Single(codex.uiCtrl_listCommon.Modules));

        game.Click("Codex_5_2");
        Assert.True(codex.uiObj_pageLock.Active && game.Shows(Localization.Get("UI_Codex_afterChapter1")));
    }
}
