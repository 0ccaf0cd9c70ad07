namespace Kazro.Client.Ui;

/// <summary>One of a buddy's two cores on the equipment page, with the three gems that hang on it.</summary>
public sealed class CoreSlot : Component
{
    const float EmptyName = 0.5f;

    public ItemRareIcon uiScript_rare;
    public Label uiLabel_name, uiLabel_level;
    public Sprite uiSprite_add;
    public UIComponent_item uiScript_item;
    public CoreSkillCard uiScript_skill;
    public SceneObject uiObj_gems;
    public GemSlot[] uiArrScript_gem = [];

    /// <summary>What was shown last: another one has just been put on.</summary>
    public long Shown { get; set; }

    public void Show(EnumCoreType type, ProtoData_Item? core)
    {
        Shown = core?.itemId ?? 0;
        uiScript_rare.SetRare(core?.Csv?.rare ?? -1);
        uiLabel_name.Text = core is null ? CharacterPage.Text("Character_chooseCore") : core.Csv?.name ?? "";
        uiLabel_name.Alpha = core is null ? EmptyName : 1;
        uiLabel_level.Text = core is null ? "" : EquipKinds.LevelText(core);
        uiObj_gems.Active = uiScript_item.Object.Active = core is not null;
        uiSprite_add.Object.Active = core is null;
        uiScript_item.Init(core);
        uiScript_item.uiCollider_bg.IsOn = uiScript_item.uiObj_bottom.Active = uiScript_item.uiObj_equiped.Active = false;
        uiScript_skill.Show((int)type, core,
            core is null ? "UI_Character_v2_equipCoreAndGem__none" : "UI_Character_v2_equipCoreAndGem__noSkill",
            "UI_Character_v2_equipCore__choose__cd");
    }

    // The empty slot blinks once a second.
    protected override void Update()
    {
        if (uiSprite_add.Object.Active) uiSprite_add.Alpha = Math.Abs((long)(Clock.RealTime * 40) % 40 - 20) / 20f;
    }
}
