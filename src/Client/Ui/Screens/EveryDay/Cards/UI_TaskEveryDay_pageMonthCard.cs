namespace Kazro.Client.Ui;

/// <summary>The month card.</summary>
public sealed class UI_TaskEveryDay_pageMonthCard() : CardPage(1, "MonthCardBg@dither565", "000000")
{
    const string Description = "UI_TaskEveryDay_v2__MonthCardDesc";

    protected override Card? Data => Programmes.MonthCardData is { } card ? new Card(card.expired, card.count, card.flag) : null;

    protected override void RequestState(Action answered) => Programmes.Proto_getMonthCardInfo(false, answered);
    protected override void RequestReward() =>
        _claim.Send<Proto_MonthCard__getAward>(Proto_MonthCard__getAward.GetUrl(), body => Received(body.DATA));
    protected override string SubtitleKey(bool isRunning) =>
        isRunning ? "UI_TaskEveryDay_v2__subscript_next" : "UI_TaskEveryDay_v2__subscript";

    protected override void init()
    {
        base.init();
        foreach ((int index, Transform line) in Transform.Find("Detail")!.Children.Index())
        {
            line.Find("labelRest")!.Object.GetComponent<Label>()!.Text = Localization.Get(Description + (index + 1))
                .Replace('^', '\n');
        }
    }
}
