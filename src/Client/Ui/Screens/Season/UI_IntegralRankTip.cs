namespace Kazro.Client.Ui;

/// <summary>Who has the most points in the season.</summary>
public sealed class UI_IntegralRankTip : SeasonTip
{
    public Label uiLabel_no, uiLabel_rank, uiLabel_name, uiLabel_count;
    public UICtrl_IntegralRankList uiCtrl_integralRankList;

    protected override void refresh()
    {
        (uiLabel_no.Text, uiLabel_rank.Text, uiLabel_name.Text, uiLabel_count.Text) = ActivityDetail__Integral.Unranked is { } why
            ? ("", "", why, "")
            : ("NO.", $"{Play.Rank}", StrangerText.Plain(Singleton<PlayerManager>.Get().Master.Name), $"{Play.Points}");
        ServerRequest.Send<Proto_IntegralActivity__rank>(Proto_IntegralActivity__rank.GetUrl(), body =>
        {
            if (this == null || body.LIST is null) return;
            uiCtrl_integralRankList.RefreshData(body.LIST);
            uiScript_more.Measure(uiCtrl_integralRankList.GetCount() * UICtrl_IntegralRankList.Pitch);
        }, Play.ActivityId);
    }
}

public sealed class UICtrl_IntegralRankList()
    : WindowedList<UIComponent_integralRankSlot, ProtoData_IntegralActivity__rank>(Pitch, rows: 10, rowsInView: 7)
{
    public const int Pitch = 76;
    const int _NUMBER_MAX_LINE = 100;

    /// <summary>Says that nobody has points yet.</summary>
    public SceneObject uiObj_nobody;

    public void RefreshData(ProtoData_IntegralActivity__rank[] places)
    {
        ResetPanelPosition();
        Rebuild(places.Take(_NUMBER_MAX_LINE).Where(static place => place is not null));
        uiObj_nobody.Active = places.Length == 0;
    }

    protected override int IdOf(ProtoData_IntegralActivity__rank place) => place.sort;
    protected override void Fill(UIComponent_integralRankSlot row, ProtoData_IntegralActivity__rank place, int index) =>
        row.Init(place);
}

public sealed class UIComponent_integralRankSlot : UIComponentBase
{
    const int Medals = 3;

    /// <summary>The medals, and the number of any other place.</summary>
    public SceneObject[] uiObj_rankNode = [];
    public Label uiLabel_rank, uiLabel_name, uiLabel_integral;

    public override void Reset() => uiLabel_rank.Text = uiLabel_name.Text = uiLabel_integral.Text = "";

    public void Init(ProtoData_IntegralActivity__rank place)
    {
        uiLabel_rank.Text = $"{place.sort}";
        uiLabel_name.Text = StrangerText.Plain(place.name);
        uiLabel_integral.Text = $"{place.score}";
        LevelLooks.ShowOne(uiObj_rankNode, place.sort is >= 1 and <= Medals ? place.sort : Medals + 1);
    }
}
