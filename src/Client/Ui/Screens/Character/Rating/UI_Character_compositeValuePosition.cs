using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>Places the buddies that count for the player's rating.</summary>
public sealed class UI_Character_compositeValuePosition : CharacterPage
{
    public BuddyFigure uiScript_figure;
    public UICtrl_compositeValueBuddy uiCtrl_buddy;
    public Label uiLabel_total, uiLabel_ratio, uiLabel_taken, uiLabel_positions;

    /// <summary>The row that the list clicks by itself is only shown.</summary>
    bool _firstTime = true;

    public static UI_Character_compositeValuePosition? Opened =>
        UIMgr.GetUI<UI_Character_compositeValuePosition>(Name_UI.UI_Character_compositeValuePosition);

    static CompositeValueSystem Rating => Master.CompositeValueSubSystem;

    /// <summary>The player's buddies from the highest rating down.</summary>
    public static IEnumerable<Buddy> Best() =>
        (Master.BuddySubSystem.Collection ?? [])
            .OrderByDescending(static buddy => CompositeValueCalculator.GetCompositeValue(buddy, 0));

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiCtrl_buddy.ResetPanelPosition();
        uiCtrl_buddy.RefreshData(Best(), Rating);
        uiCtrl_buddy.AnimateUI();
        refresh_cvInfo(false);
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        uiScript_figure.ShowModel(false);
    }

    public void CallBack_chooseBuddy(Buddy? in_buddy)
    {
        if (in_buddy is null) return;
        uiCtrl_buddy.SetChoose(in_buddy.ID);
        uiScript_figure.Show(in_buddy, GLMisc.GetAwakenData(in_buddy));
        if (!_firstTime) switchBuddyCompositeValuePosition(in_buddy.ID);
        _firstTime = false;
    }

    public void CB_autoArrange()
    {
        List<int> best = [.. Best().Take(Rating.GetPositionStatus().y).Select(static buddy => buddy.ID)];
        if (Rating.IsPositionSame(best)) TellArranged();
        else if (!WaitNetShowMgr.IsWaiting)
        {
            ServerRequest.Send<Proto_CompositeValue__autoExchangeAll>(Proto_CompositeValue__autoExchangeAll.GetUrl(), _ =>
            {
                Rating.UpdateData_buddyUp(best);
                Changed();
                if (Opened != null) TellArranged();
            }, $"[{string.Join(',', best)}]");
        }

        static void TellArranged() =>
            UI_FloatText.Tell(Name_FloatText.CommonUse, Text("UI_Character_compositeValuePosition__autoIntro"));
    }

    static void switchBuddyCompositeValuePosition(int buddyId)
    {
        int held = Rating.GetPositionOfBuddyId(buddyId), free = Rating.GetFirstFreePosition();
        if (held > 0) Exchange(held, buddyId, 0, () => Rating.UpdateData_buddyDown(buddyId));
        else if (free >= 0) Exchange(0, buddyId, free, () => Rating.UpdateData_buddyUp(buddyId, free));
        else UI_FloatText.Tell(Name_FloatText.CompositeValueFull);
    }

    static void Exchange(int from, int buddyId, int to, Action done)
    {
        if (WaitNetShowMgr.IsWaiting) return;
        ServerRequest.Send<Proto_CompositeValue__exchangePosition>(Proto_CompositeValue__exchangePosition.GetUrl(), _ =>
        {
            done();
            Changed();
        }, from, buddyId, to, 0);
    }

    static void Changed()
    {
        CompositeValueNotify.UpdateValue();
        RefreshHints();
        Opened?.uiCtrl_buddy.UpdateComponents(Rating);
        Opened?.refresh_cvInfo(true);
    }

    void refresh_cvInfo(bool counts)
    {
        VecInt2 positions = Rating.GetPositionStatus();
        RollingNumber.Show(uiLabel_total, Rating.GetCompositeValue(0, 0), counts);
        uiLabel_ratio.Text = (GlobalConfig.Get(GlobalConfigKey.COMPOSITE_VALUE_MAIN) / 100f).ToString("G7",
            CultureInfo.InvariantCulture) + "%";
        uiLabel_taken.Text = $"{positions.x}";
        uiLabel_positions.Text = $"/{positions.y}";
    }
}
