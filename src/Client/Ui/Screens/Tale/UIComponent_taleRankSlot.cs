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

    public void Init(UICtrl_RankList.ProtoData_RankBar? bar, EnumRankType in_type, bool isLast)
    {
        if (bar is null) return;
        for (int i = 0; bar.rank > 0 && i < RANK_TYPE; i++)
            uiArrObj_rank[i].Active = i + 1 == Math.Min(bar.rank, RANK_TYPE);
        if (bar.rank >= RANK_TYPE) uiLabel_rank.Text = $"{bar.rank}";
        uiLabel_name.Text = StrangerText.Plain(bar.user_name);
        uiObj_line.Active = !isLast;
        if (in_type == EnumRankType.Activity)
        {
            uiLabel_count.Text = Localization.Get("UI_Activity_Boss__damage2") + bar.harmHp;
            return;
        }
        uiLabel_count.Text = Localization.Get("UI_TaleStory_v2__completedCount") + bar.count;
        if (bar.lvl < 1) uiLabel_clearance.Text = Localization.Get("UI_TaleStory_v2__rnk");
        else if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(bar.lvl) is { } rank)
            uiLabel_clearance.Text = rank.name;
    }
}
