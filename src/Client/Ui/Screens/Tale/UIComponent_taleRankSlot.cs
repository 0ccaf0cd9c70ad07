namespace Kazro.Client.Ui;

/// <summary>A place in the ranking of tales, or of the damage done to a boss.</summary>
public sealed class UIComponent_taleRankSlot : UIComponentBase
{
    /// <summary>The number of marks; the last is for all places behind the first three.</summary>
    public const int RANK_TYPE = 4;

    public SceneObject[] uiArrObj_rank;
    public Label uiLabel_rank, uiLabel_clearance, uiLabel_name, uiLabel_count;
    public SceneObject uiObj_line;

    public override void Reset() => uiLabel_rank.Text = uiLabel_clearance.Text = uiLabel_name.Text = uiLabel_count.Text = "";

    public void Init(UICtrl_RankList.ProtoData_RankBar? in_bar, EnumRankType in_type, bool in_isLast)
    {
        if (in_bar is null) return;
        for (int i = 0; in_bar.rank > 0 && i < RANK_TYPE; i++)
            uiArrObj_rank[i].Active = i + 1 == Math.Min(in_bar.rank, RANK_TYPE);
        if (in_bar.rank >= RANK_TYPE) uiLabel_rank.Text = $"{in_bar.rank}";
        uiLabel_name.Text = StrangerText.Plain(in_bar.user_name);
        uiObj_line.Active = !in_isLast;
        if (in_type == EnumRankType.Activity)
        {
            uiLabel_count.Text = Localization.Get("UI_Activity_Boss__damage2") + in_bar.harmHp;
            return;
        }
        uiLabel_count.Text = Localization.Get("UI_TaleStory_v2__completedCount") + in_bar.count;
        if (in_bar.lvl < 1) uiLabel_clearance.Text = Localization.Get("UI_TaleStory_v2__rnk");
        else if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(in_bar.lvl) is { } rank)
            uiLabel_clearance.Text = rank.name;
    }
}
