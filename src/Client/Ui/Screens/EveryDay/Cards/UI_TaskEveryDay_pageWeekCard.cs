namespace Kazro.Client.Ui;

/// <summary>The week card.</summary>
public sealed class UI_TaskEveryDay_pageWeekCard() : CardPage(10001, "WeekCardBg@dither565", "FFE000")
{
    protected override Card? Data => Programmes.WeekCardData is { } card ? new Card(card.expired, card.count, card.flag) : null;

    public void CB_RefreshData() => Refresh(true);

    protected override void RequestState(Action answered) => Programmes.Proto_getWeekCardInfo(false, answered);
    protected override void RequestReward() =>
        _claim.Send<Proto_WeekCard__getAward>(Proto_WeekCard__getAward.GetUrl(), body => Received(body.DATA));
    protected override string SubtitleKey(bool isRunning) =>
        isRunning ? "UI_TaskEveryDay_v2__weekCard_next" : "UI_TaskEveryDay_v2__weekCard";
}
