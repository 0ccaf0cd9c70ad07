/*
 * Fills an item cell, a stage label and a taken mark from one survival reward row; Reset blanks
 * them.
 */
namespace Kazro.Client.Ui;

/// <summary>What a stage of the survival gives, and whether it was taken.</summary>
public sealed class UIComponent_itemSurvival : UIComponentBase
{
    public UIComponent_item uiScript_item;
    public Label uiLabel_layer;
    public SceneObject uiObj_got;

    public override void Reset()
    {
        uiScript_item.Reset();
        uiLabel_layer.Text = "";
        uiObj_got.Active = false;
    }

    public void Init(GameData_SurvivalLevelReward? row)
    {
        // Needs exactly four parts: "1001 5 3 10" is item 1001, count 5, star 3, level 10. Any
        // other shape, or no row, leaves the cell untouched.
        if (row?.rewardShow.Split(' ') is not [var id, var count, var star, var level]) return;
        uiScript_item.Init(Belongings.Record(GLMisc.ToInt(id), GLMisc.ToInt(count), GLMisc.ToInt(star), GLMisc.ToInt(level)));
        uiScript_item.uiObj_bottom.Active = false;
        uiLabel_layer.Text = LevelLooks.Text("Code_UIComponent_itemSurvival__lv", row.level);
        SurvivalPlayManager climb = Singleton<SurvivalPlayManager>.Get();
        // With NowNeedPassLv at 5, stage 4 can carry the mark and stage 5 can't.
        uiObj_got.Active = climb.OpenStatus && row.level < climb.NowNeedPassLv && climb.IsLvRewardGot(row.level);
    }
}
