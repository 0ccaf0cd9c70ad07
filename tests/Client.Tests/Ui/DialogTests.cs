/*
 * Drives the question, page, message and wait screens on a stage through the same commands and
 * signals that the game uses. Answers are gathered as text in _answers, so a test can compare
 * which callbacks ran, in what order and how often. Time is let pass between steps because screens
 * fade in and out and messages expire. The last test puts a question under the wait indicator to
 * show that input is held back while requests are open.
 */
namespace Kazro.Client.Tests.Ui;

/// <summary>Questions, messages and the wait indicator, as the game's content has them.</summary>
public sealed class DialogTests : IDisposable
{
    readonly ScreenStage _stage = new();
    readonly List<string> _answers = [];

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Yes carries id 7 and no id 8, so a mix-up of callbacks or ids shows in the record. The
    /// answer is noted before then runs, which keeps the order right when that asks again. Without
    /// canRefuse there is no callback for no.
    /// </summary>
    void Ask(string text, bool canRefuse = true, Action? then = null)
    {
        UI_PopConfirm.Delegate_click yes = id => { _answers.Add($"{text} yes {id}"); then?.Invoke(); };
        UI_PopConfirm.Delegate_click no = id => _answers.Add($"{text} no {id}");
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm);
        UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send("", text, yes, 7, canRefuse ? no : null, 8);
    }

    static UI_PopConfirm? Dialog => UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm);

    static void Say(string key, string info = "")
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_FloatText);
        UIMgr.CmdUI<UICmd_UI_FloatText__SetContent>.Send(key, info);
    }

    [Fact]
    public void The_newest_question_is_the_one_that_is_answered()
    {
        Ask("one");
        Ask("two^lines");
        Assert.Equal(("確認", "two\nlines"), (Dialog!.uiLabel_title.Text, Dialog.uiLabel_text.Text));
        _stage.Seconds(0.5);
        _stage.Click("OK");
        Assert.Null(Dialog);
        _stage.Seconds(0.5);
        // The first question was replaced, not queued: it is neither answered nor shown again.
        Assert.Equal(["two^lines yes 7"], _answers);
        Assert.False(UIMgr.IsProhibit());
    }

    [Fact]
    public void A_question_asked_in_an_answer_stays()
    {
        // The second question opens while the first is being closed by its own click; that closing
        // must not take the new one with it.
        Ask("one", then: () => Ask("two"));
        _stage.Seconds(0.5);
        _stage.Click("OK");
        _stage.Seconds(0.5);
        _stage.Click("キャンセル");
        _stage.Seconds(0.5);
        Assert.Null(Dialog);
        Assert.Equal(["one yes 7", "two no 8"], _answers);
    }

    [Fact]
    public void The_back_key_is_a_no()
    {
        Ask("one");
        Assert.True(UIMgr.CloseTopUI());
        // A second press may find the dialog closing or already gone. Either way, the no must not
        // be given twice.
        Assert.True(UIMgr.CloseTopUI() || Dialog is null);
        Assert.Equal(["one no 8"], _answers);

        Ask("only", canRefuse: false);
        // With nothing to refuse, the no button is hidden and yes moves to the middle.
        Assert.False(Dialog!.uitrans_btnNo.Object.Active);
        Assert.Equal(0, Dialog.uitrans_btnYes.LocalPosition.X);
    }

    /// <summary>
    /// Leaving the terms with the back key counts as not agreeing, while the notice calls back the
    /// same either way. Comparing the joined record also catches a callback that runs twice.
    /// </summary>
    [Theory]
    [InlineData("back", "terms False|notice")]
    [InlineData("button", "terms True|notice")]
    public void Pages_are_answered_once_however_they_are_left(string way, string answers)
    {
        bool byKey = way == "back";
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Agreement);
        UIMgr.CmdUI<UICmd_UI_Agreement__InitUrl>.Send("page:terms", "Terms",
            (Action<bool>)(agrees => _answers.Add($"terms {agrees}")));
        _stage.Seconds(0.5);
        if (byKey) Assert.True(UIMgr.CloseTopUI());
        else UIMgr.GetUI<UI_Agreement>(Name_UI.UI_Agreement)!.CB_Agree();
        _stage.Seconds(0.5);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Notice);
        UIMgr.CmdUI<UICmd_UI_Web__InitContent>.Send("<p>Hello</p>", "News", "", (Action)(() => _answers.Add("notice")));
        _stage.Seconds(0.5);
        if (byKey) Assert.True(UIMgr.CloseTopUI());
        else UIMgr.GetUI<UI_Notice>(Name_UI.UI_Notice)!.CB_Close();
        _stage.Seconds(0.5);
        Assert.Equal(answers, string.Join('|', _answers));
        Assert.Null(UIMgr.GetUI<UI_Agreement>(Name_UI.UI_Agreement));
        Assert.Null(UIMgr.GetUI<UI_Notice>(Name_UI.UI_Notice));
    }

    [Fact]
    public void A_page_opens_its_links_in_the_browser_but_only_those_into_the_web()
    {
        const string Page = """<p>See <a href="https://example.org/?a=1&amp;b=2">the news</a> or <a href="file:///etc/passwd">this</a>.</p>""";
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Notice);
        UIMgr.CmdUI<UICmd_UI_Web__InitContent>.Send(Page, "News", "", static () => { });
        _stage.Seconds(0.5);
        Transform page = UIMgr.GetUI<UI_Notice>(Name_UI.UI_Notice)!.Content.uiLabel_link.Transform.Parent!;
        // Clicks every visible part of the page, plain text included; parts without a click
        // handler are passed over. Only the web link may open, with its &amp; turned into a plain
        // &.
        foreach (Transform part in page.Children.Where(static part => part.Object.Active))
            (part.Object.GetComponent<EventTrigger>() as IClickHandler)?.OnClick();
        Assert.Equal(["https://example.org/?a=1&b=2"], ((HeadlessPlatform)GameLoop.Platform).OpenedLinks);
    }

    [Fact]
    public void Messages_pass_and_newer_ones_take_their_place()
    {
        Say(Name_FloatText.CommonUse, "one");
        _stage.Seconds(1.2);
        Say(Name_FloatText.CommonUse, "two^lines");
        UI_FloatText text = UIMgr.GetUI<UI_FloatText>(Name_UI.UI_FloatText)!;
        Assert.Equal("two\nlines", text.uiLabel_text.Text);
        Assert.Equal((106, 232), (text.uiLabel_text.Height, text.uiSprite_bg.Height));
        // That is 2.6 seconds after the first message but 1.4 after the second, which is still
        // fully opaque: the newer one starts the time anew. At 1.9 it is fading, at 2.7 gone.
        _stage.Seconds(1.4);
        Assert.Equal(1, text.TopPanel!.Alpha);
        _stage.Seconds(0.5);
        Assert.InRange(text.TopPanel.Alpha, 0.2f, 0.8f);
        _stage.Seconds(0.8);
        Assert.False(text.IsAlive());
    }

    [Fact]
    public void Input_waits_for_the_server()
    {
        Signal_Net__HttpRequest sent = Signals.Find<Signal_Net__HttpRequest>()!;
        Signal_Net__HttpResponse answered = Signals.Find<Signal_Net__HttpResponse>()!;
        WaitNetShowMgr wait = SceneSingleton<WaitNetShowMgr>.Get()!;
        Ask("one");
        _stage.Seconds(0.5);

        // The report of a tutorial's progress is sent without holding up the player.
        sent(Proto_Tutorial__set.GetUrl());
        _stage.Frames(2);
        Assert.False(WaitNetShowMgr.BlocksInput);

        sent("/a");
        sent("/b");
        _stage.Frames(2);
        Assert.True(WaitNetShowMgr.BlocksInput);
        // Input is blocked at once, but the indicator appears only when the wait drags on.
        Assert.False(wait.uiObj_showContent.IsActiveInTree);
        // Mouse, gamepad, back key and keyboard are tried in turn. CloseTopUI still returns true,
        // so the back key counts as handled, yet the question gets no answer.
        _stage.Click("OK");
        Signals.Find<Signal_Input__KeyRelease>()!(0, "A");
        Assert.True(UIMgr.CloseTopUI());
        Input.PostKey(Key.Down, true);
        Input.PostKey(Key.Enter, true);
        _stage.Frames(2);
        Assert.Empty(_answers);

        // One of two requests is answered, so the block stays until /b has its answer too. Whether
        // the flag is true or false, the request no longer counts as open.
        answered(true, "/a");
        _stage.Seconds(1.6);
        Assert.True(wait.uiObj_showContent.IsActiveInTree);
        answered(false, "/b");
        _stage.Frames(2);
        Assert.False(WaitNetShowMgr.BlocksInput);
        _stage.Click("OK");
        // The question has outlived the wait and takes its answer as usual.
        Assert.Equal(["one yes 7"], _answers);
    }
}
