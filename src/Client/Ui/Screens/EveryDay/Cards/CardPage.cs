namespace Kazro.Client.Ui;

/// <summary>A card that gives a reward each day while it runs.</summary>
/// <param name="firstRow">The key of its first day in the table that all cards share.</param>
/// <param name="daysColor">Markup for the number of days left.</param>
public abstract class CardPage(int firstRow, string picture, string daysColor) : ProgrammePage(Name_UI.UI_TaskEveryDay2)
{
    const int RowsOfCard = 10000;
    const double MillisecondsOfDay = 86_400_000;

    /// <param name="Flag">Today's reward can be claimed.</param>
    protected readonly record struct Card(long Expired, int Count, bool Flag);

    public Label uiLabel_Subscript, uiLabel_restDay;
    public SceneObject uiButton_getReward, uiObj_achieved, uiObj_notSub;
    public TextureWidget uiTexture_Bg;
    public UICtrl_monthCardRewardList uiCtrl_rewardList;

    /// <summary>The server was asked since the page was made.</summary>
    bool _isKnown;

    /// <summary>Always the manager's: a new day replaces it while the page is open.</summary>
    protected abstract Card? Data { get; }

    protected abstract void RequestState(Action answered);
    protected abstract void RequestReward();
    protected abstract string SubtitleKey(bool isRunning);

    public void Refresh(bool forceUpdate)
    {
        if (_isKnown && !forceUpdate) init();
        else
        {
            RequestState(() =>
            {
                Prizes.RefreshDots();  // the card may be new
                if (IsHubShown) init();
            });
        }
    }

    public void CB_Receive()
    {
        if (Data?.Expired > Misc.GetServerTime_tsMs()) RequestReward();
    }

    protected void Received(ProtoData_Item[]? items)
    {
        RequestState(() =>
        {
            Prizes.RefreshDots();
            if (IsHubOpen) refreshData();
        });
        Prizes.Receive(items, Prizes.PlainTitle);
    }

    protected virtual void init()
    {
        _isKnown = true;
        uiTexture_Bg.Texture = GLMisc.LoadUITexture(picture, "Clutters");
        refreshData();
    }

    void refreshData()
    {
        if (Data is not { } card) return;
        long left = card.Expired - Misc.GetServerTime_tsMs();
        bool isRunning = left > 0;
        uiLabel_Subscript.Text = Localization.Get(SubtitleKey(isRunning));
        uiLabel_restDay.Transform.Parent!.Object.Active = isRunning;
        uiLabel_restDay.Text = GLMisc.Format(Localization.Get("UI_TaskEveryDay_v2__restDay"),
            $"[{daysColor}]{Math.Ceiling(left / MillisecondsOfDay)}[-]");

        int days = ClientCsvCacheSystem.GetAll_monthlyCard().Count(row => row.day / RowsOfCard == firstRow / RowsOfCard);
        if (days < 1) return;
        int day = isRunning ? Math.Max(1, card.Flag ? card.Count + 1 : card.Count) : 1;
        if (ClientCsvCacheSystem.Get_monthlyCard(firstRow + (day - 1) % days) is { } reward)
        {
            uiCtrl_rewardList.RefreshData([Belongings.Record(reward.item_id, reward.num, reward.star, reward.level)],
                isRunning && !card.Flag);
        }
        uiObj_notSub.Active = !isRunning;
        uiButton_getReward.Active = isRunning && card.Flag;
        uiObj_achieved.Active = isRunning && !card.Flag;
    }
}
