/*
 * Tests the queue through which the client sends its web requests: order, signing, bad answers and
 * retries, reset, the server's clock, secrets in logs, error texts and batches. One request is on
 * its way at a time, and the next leaves when the current one has been answered or given up. Tests
 * issue requests, answer the latest through _game.Web.Last and run a few frames so that the
 * pipeline can react. What callers were told gathers in _answers, what the player would see in
 * _game.Commands.
 */
namespace Kazro.Client.Tests.Net;

public sealed class HttpPipelineTests : IDisposable
{
    readonly TestGame _game = new();
    readonly List<string> _answers = [];

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Notes path, RESULT and raw text in one string, so that a single comparison covers both the
    /// order and the content of answers.
    /// </summary>
    void Send(string path) =>
        _game.Online.ApiRequest<Proto_PayInfo>(path, (body, text) => _answers.Add($"{path} {body.RESULT} {text}"));

    [Fact, Logs("API Runtime exception")]
    public void Requests_leave_one_at_a_time_in_the_order_of_issue()
    {
        Send("/a");
        _game.Online.ApiRequest<Proto_PayInfo>("/b", (_, _) => throw new InvalidOperationException("caller"));
        Send("/c");
        Assert.Single(_game.Web.Requests);
        foreach (string path in new[] { "/a", "/b", "/c" })
        {
            Assert.Equal(TestGame.Server + path, _game.Web.Last.Address);
            // Frames without an answer must not let the next request go, which the address check
            // of the following round would miss if nothing ran here.
            _game.Frames(3);
            _game.Web.Last.Answer("""{"RESULT":1}""");
            _game.Frames(3);
        }
        // "/b" is missing because its callback threw. The exception is logged, and "/c" still gets
        // its turn.
        Assert.Equal(["/a 1 {\"RESULT\":1}", "/c 1 {\"RESULT\":1}"], _answers);
        Assert.Contains("API Runtime exception: caller\n", _game.LogText);
    }

    [Fact, Logs("Request Error")]
    public void A_request_is_signed()
    {
        _game.Online.ApiRequest<Proto_SnGet>("/sn/get/7", (_, _) => { }, "code");
        FakeServer.Exchange sent = _game.Web.Last;
        Assert.Equal(["sncode", "ts", "cs", "ver", "bver", "mkt"], sent.Fields);
        Assert.Equal($"{_game.Online.ApiServerTimeSec}", sent["ts"]);
        // The check value is the first five characters of an MD5 sum over the path without the
        // server, the time sent in "ts" and a fixed string. The form's own fields aren't part of
        // it.
        Assert.Equal(Misc.Md5Sum("/sn/get/7" + sent["ts"] + "0123456789abcdef")[..5], sent["cs"]);
        Assert.Equal(("code", "7", "2"), (sent["sncode"], sent["ver"], sent["mkt"]));
    }

    [Fact, Logs("can't be sent")]
    public void A_form_that_cant_be_made_is_answered_with_an_error_and_holds_up_nobody()
    {
        _game.Online.ApiRequest<Proto_SnGet>("/sn/get/7", (body, text) => _answers.Add($"{body.RESULT} {text}"), 1, "code");
        Send("/b");
        // Even a failure known at once is reported in a later frame, so a callback doesn't run
        // inside the call that issued the request.
        Assert.Empty(_answers);
        _game.Frames(3);
        Assert.Equal(["0 The form can't be made"], _answers);
        Assert.EndsWith("/b", _game.Web.Last.Address);
    }

    /// <summary>
    /// The last three entries are orders to AnswerBadly; the others are sent as bodies. Among them
    /// are cut-off JSON, a wrong outermost type, RESULT as text, half a surrogate pair and a
    /// hundred unclosed brackets.
    /// </summary>
    public static TheoryData<string> BadAnswers =>
        ["", "{\"RESULT\":1,\"DATA\":{", "[]", "null", "<html>", "{\"RESULT\":\"1\"}",
            "{\"RESULT\":1,\"ERROR_MESSAGE\":\"\\ud800\"}", new('[', 100), "500", "fail", "silence"];

    void AnswerBadly(string how)
    {
        // With "500" the body is a perfectly good one, so the status alone must make it a failure.
        // With "silence" nothing is answered, and 16 seconds are enough to run into the time
        // limit.
        if (how == "fail") _game.Web.Last.Fail();
        else if (how == "500") _game.Web.Last.Answer("""{"RESULT":1}""", 500);
        else if (how == "silence") _game.Seconds(16);
        else _game.Web.Last.Answer(how);
        _game.Frames(3);
    }

    [Theory, MemberData(nameof(BadAnswers)), Logs("Request Error")]
    public void Without_retries_the_caller_hears_of_a_bad_answer(string how)
    {
        _game.Online.RetryHttpRequest = false;
        Send("/a");
        Send("/b");
        AnswerBadly(how);
        // The caller sees a failed request as RESULT 0, the value that stands for no usable
        // answer.
        Assert.StartsWith("/a 0 ", Assert.Single(_answers));
        Assert.Equal(how == "silence", _answers[0].EndsWith("No answer in time"));
        Assert.EndsWith("/b", _game.Web.Last.Address);
    }

    [Fact, Logs("Request Error", "API Runtime exception")]
    public void A_caller_that_throws_over_a_failure_holds_up_nobody()
    {
        _game.Online.RetryHttpRequest = false;
        // The callback throws while being told of the failure, a different path from throwing over
        // a good answer; "/b" has to leave all the same.
        _game.Online.ApiRequest<Proto_PayInfo>("/a", static (_, _) => throw new InvalidOperationException());
        Send("/b");
        AnswerBadly("500");
        Assert.EndsWith("/b", _game.Web.Last.Address);
    }

    /// <summary>
    /// The first failure is repeated silently, giving two requests and no dialog. The second brings
    /// up a dialog and sends nothing until the player has clicked, hence still two requests.
    /// </summary>
    [Theory, MemberData(nameof(BadAnswers)), Logs("Request Error")]
    public void With_retries_the_player_decides_from_the_second_time_on(string how)
    {
        _game.ShowInterface();
        Send("/a");
        AnswerBadly(how);
        Assert.Equal(2, _game.Web.Requests.Count);
        Assert.Empty(_game.Commands);

        AnswerBadly(how);
        Assert.Equal(2, _game.Web.Requests.Count);
        object?[] dialog = _game.Commands.Last(c => c.Name == nameof(UICmd_UI_PopConfirm__setContent)).Args;
        // Argument 2 is the dialog's click handler. Calling it directly stands for the player's
        // click and brings the third request.
        Assert.NotNull(dialog[4]);
        ((UI_PopConfirm.Delegate_click)dialog[2]!)(-1);
        _game.Frames(3);
        Assert.Equal(3, _game.Web.Requests.Count);

        _game.Web.Last.Answer("""{"RESULT":1}""");
        _game.Frames(2);
        Assert.Equal(["/a 1 {\"RESULT\":1}"], _answers);
        // Attempts are counted from 0. The two failures log (0) and (1); the third attempt
        // succeeds, so there is no (2).
        Assert.Contains("Request Error (0): ", _game.LogText);
        Assert.Contains("Request Error (1): ", _game.LogText);
        Assert.DoesNotContain("Request Error (2): ", _game.LogText);
    }

    [Fact, Logs("Request Error")]
    public void A_dialog_that_was_closed_unanswered_comes_again()
    {
        _game.ShowInterface();
        Send("/a");
        AnswerBadly("fail");
        AnswerBadly("fail");
        int Dialogs() => _game.Commands.Count(c => c.Name == nameof(UICmd_UI_PopConfirm__setContent));
        Assert.Equal(1, Dialogs());
        // Closing the dialog without a click leaves the request undecided. Unless the dialog
        // returned, the request would block the queue for good.
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_PopConfirm);
        _game.Seconds(0.7);
        Assert.Equal(2, Dialogs());
    }

    /// <summary>
    /// ShowInterface isn't called here, so no dialog can be shown. After the silent repeat, the
    /// second failure goes to the caller instead.
    /// </summary>
    [Fact, Logs("Request Error")]
    public void Before_there_are_screens_a_dead_server_is_the_callers_matter()
    {
        _game.Online.DirRequest<Proto_CheckVersion>("/check", (body, _) => _answers.Add($"{body.RESULT}"));
        Assert.Equal(TestGame.Directory + "/check", _game.Web.Last.Address);
        AnswerBadly("fail");
        AnswerBadly("fail");
        Assert.Equal(["0"], _answers);
        Assert.Equal(2, _game.Web.Requests.Count);
    }

    [Fact]
    public void A_reset_gives_up_what_belongs_to_the_old_session()
    {
        // True for a request signal, false for a response signal. Both must balance even across a
        // reset, or a display that follows them would stay on.
        List<bool> shown = [];
        Signals.Subscribe<Signal_Net__HttpRequest>(_ => shown.Add(true));
        Signals.Subscribe<Signal_Net__HttpResponse>((_, _) => shown.Add(false));
        Send("/old");
        Send("/waits");
        FakeServer.Exchange old = _game.Web.Last;
        _game.Online.Reset();
        Send("/new");
        Assert.EndsWith("/new", _game.Web.Last.Address);
        // The answer to a request dropped by the reset arrives while "/new" is on its way. It must
        // neither reach its old callback nor be taken for the answer to "/new".
        old.Answer("""{"RESULT":1}""");
        _game.Frames(3);
        Send("/next");
        _game.Web.Last.Answer("""{"RESULT":1}""");
        _game.Frames(3);
        _game.Web.Last.Answer("""{"RESULT":1}""");
        _game.Frames(3);
        Assert.Equal(["/new", "/next"], _answers.Select(a => a.Split(' ')[0]));
        Assert.Equal(shown.Count(s => s), shown.Count(s => !s));
    }

    [Fact]
    public void The_servers_clock_is_learned_from_answers()
    {
        // The extra half second keeps the difference between 90 and 91 whichever way whole seconds
        // are cut.
        long ahead = new DateTimeOffset(_game.Platform.Utc).ToUnixTimeMilliseconds() + 90_500;
        Send("/a");
        _game.Web.Last.Answer($$"""{"RESULT":1,"CURRENT_TIME":{{ahead}}}""");
        _game.Frames();
        Assert.InRange(_game.Online.ApiServerTimeSec - Misc.GetTimestamp(), 90, 91);
        Assert.Equal(0, _game.Online.ApiServerTimeMs % 1000);
    }

    /// <summary>
    /// Each secret ends in 17, so one search for these digits finds any of them. The address really
    /// holds session and token, which makes the logged failure a true test; a foreign log line and
    /// a report are the other two ways out.
    /// </summary>
    [Fact, Logs("Request Error", "someone writes", "report :")]
    public void Logs_and_reports_hold_no_secrets()
    {
        SessionVarify.SetSession("SESSION17");
        SessionVarify.SetToken("TOKEN17");
        _game.Online.RetryHttpRequest = false;
        _game.Online.ApiRequest<Proto_SnGet>(Proto_SnGet.GetUrl(), (_, _) => { }, "CODE17");
        Assert.Contains("/SESSION17@TOKEN17", _game.Web.Last.Address);
        AnswerBadly("fail");
        Debug.LogError("someone writes TOKEN17");
        GLMisc.ReportLog("someone reports SESSION17");
        Assert.DoesNotContain("17", _game.Web.Last["data"]);
        Assert.Contains("Request Error", _game.LogText);
        Assert.DoesNotContain("17", _game.LogText);
    }

    /// <summary>
    /// The two texts are the first arguments of the last command, and null means that nothing is
    /// shown. -1002 passes on the server's own message, -16003 shares the text of 16001, and codes
    /// without a text, such as -12345, get the general network error. The caller receives the code
    /// in every case.
    /// </summary>
    [Theory]
    [InlineData(-10025, "FloatText__server10025", "")]
    [InlineData(-16003, "FloatText__server16001", "")]
    [InlineData(-1002, "Code_UI_title_Banlogin", "banned")]
    [InlineData(-10063, "Code_UI_FloatText__NotEnoughItem", "")]
    [InlineData(-10, "", "FloatText__bundleUpdate")]
    [InlineData(-9012, "", "FloatText__server9012")]
    [InlineData(0, "NET_ERROR", "Code_ApiServerErrorHandler__serverError")]
    [InlineData(-12345, "NET_ERROR", "Code_ApiServerErrorHandler__serverError")]
    [InlineData(-9999, null, null)]
    [InlineData(14, null, null)]
    public void Refusals_are_explained(int code, string? first, string? second)
    {
        _game.ShowInterface();
        Send("/a");
        _game.Web.Last.Answer($$"""{"RESULT":{{code}},"ERROR_MESSAGE":"banned"}""");
        _game.Frames();
        Assert.StartsWith($"/a {code} ", Assert.Single(_answers));
        if (first is null) Assert.Empty(_game.Commands);
        else Assert.Equal([first, second], _game.Commands[^1].Args[..2]);
    }

    [Fact, Logs("batch has fail", "report :")]
    public void A_batch_is_one_post_whose_answer_is_spread()
    {
        string token = _game.Online.CreateBatchHttpRequest("story");
        Assert.Equal("story_0", token);
        // Requests without a token now join this batch. "/alone" brings its own token argument and
        // so goes out separately, ahead of the batch.
        _game.Online.SetCurrentBatchHttpRequest(token);
        Send("/a");
        Send("/b");
        _game.Online.ApiRequest<Proto_PayInfo>("", "/alone", (_, _) => { });
        _game.Online.SubmitBatchHttpRequest(token);
        Send("/after");
        // Handing in a batch isn't enough: it counts as submitted once its answer has come.
        Assert.False(_game.Online.IsBatchHttpRequestSubmitted(token));

        _game.Web.Last.Answer("""{"RESULT":1}""");
        _game.Frames(2);
        FakeServer.Exchange post = _game.Web.Last;
        Assert.Equal(TestGame.Server + "/main/batches/story_0", post.Address);
        Assert.Equal($$"""[{"url":"{{TestGame.Server}}/a","body":""},{"url":"{{TestGame.Server}}/b","body":""}]""", post["list"]);
        // The batch has already left, so this request can't join it and queues as an ordinary one
        // behind "/after".
        _game.Online.ApiRequest<Proto_PayInfo>(token, "/late", (_, _) => _answers.Add("late"));

        // DATA is itself JSON inside a string, with one answer per request in the order of issue:
        // the first goes to "/a", the second to "/b".
        post.Answer("""{"RESULT":1,"DATA":"[{\"RESULT\":1},{\"RESULT\":-5}]"}""");
        _game.Frames(2);
        Assert.Equal(["/a 1 {\"RESULT\":1}", "/b -5 {\"RESULT\":-5}"], _answers);
        Assert.True(_game.Online.IsBatchHttpRequestSubmitted(token));
        Assert.Contains("batch has fail(1/2):{\"RESULT\":-5}", _game.LogText);
        Assert.Contains("report :BHF:/a({})|/b({})|<->{\"RESULT\":1}|{\"RESULT\":-5}|", _game.LogText);
        Assert.EndsWith("/after", _game.Web.Last.Address);
        _game.Web.Last.Answer("""{"RESULT":1}""");
        _game.Frames(2);
        Assert.EndsWith("/late", _game.Web.Last.Address);
    }

    /// <summary>
    /// The main answer is refused, its DATA can't be read, or it holds two answers for one request.
    /// The batch must count as submitted in each case, or code waiting for it would wait forever.
    /// </summary>
    [Theory, Logs("[Batch]")]
    [InlineData("""{"RESULT":-7}""", "[Batch] main response error ")]
    [InlineData("""{"RESULT":1,"DATA":"nonsense"}""", "[Batch] sub response error ")]
    [InlineData("""{"RESULT":1,"DATA":"[{\"RESULT\":1},{\"RESULT\":1}]"}""", "[Batch] sub response error ")]
    public void A_batch_that_goes_wrong_is_over_too(string answer, string logged)
    {
        string token = _game.Online.CreateBatchHttpRequest("story");
        _game.Online.ApiRequest<Proto_PayInfo>(token, "/a", (_, _) => { });
        _game.Online.SubmitBatchHttpRequest(token);
        _game.Web.Last.Answer(answer);
        _game.Frames();
        Assert.Contains(logged, _game.LogText);
        Assert.True(_game.Online.IsBatchHttpRequestSubmitted(token));
    }
}
