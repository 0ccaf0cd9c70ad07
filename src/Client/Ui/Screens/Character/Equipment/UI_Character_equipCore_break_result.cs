namespace Kazro.Client.Ui;

/// <summary>Celebrates a core's new star.</summary>
public sealed class UI_Character_equipCore_break_result : CharacterPage
{
    const int STARS_LIMITED = 5, STARS_OFFSET = 30;

    public CoreStage uiScript_stage;
    public CoreStars uiScript_stars;
    public Label uiLabel_level;
    public Transform uiTrans_effect;
    /// <summary>Lies below an attack core, which has no pedestal.</summary>
    public SceneObject uiObj_core;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipCore_break_result__setContent)cmd_setContent);

    public override void BackExtCallBack() => uiScript_stage.ShowModel(false);

    public void CB_continue()
    {
        UISound.Play("ui/Play_ui_mainmenu_click_se_21");
        closeMe();
    }

    void cmd_setContent(ProtoData_Item? in_coreItem)
    {
        if (in_coreItem is not { } item || GLMisc.GetEquipCoreLevelData(item.cItemId, item.level) is null) return;
        uiScript_stage.Show(item);
        uiObj_core.Active = item.Csv?.itemType != (int)EnumItemType.CoreLife;
        uiLabel_level.Text = Text("UI_Character_equipCore_break__breakComplete",
            GLMisc.GetEquipCoreLevelBreakLimit(item.cItemId, item.level));

        int star = Math.Max(1, CoreStars.StarOf(item)), maxStar = CoreStars.MaxStarOf(item);
        GLMisc.SetLocalX(uiScript_stars.Transform, STARS_OFFSET * (STARS_LIMITED - maxStar));
        uiScript_stars.UpdateStar(star, maxStar);
        PlayEffect("eff_UI_heixnjuexing", uiTrans_effect);
        if (uiScript_stars.Transform.Children.ElementAtOrDefault(star - 1) is { } won) PlayEffect("eff_UI_xinxin02", won);
    }
}
