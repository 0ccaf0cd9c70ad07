namespace Kazro.Client.Ui;

/// <summary>A core's model. The pedestal below it stands for a life core, and shines by its class and rarity.</summary>
public sealed class CoreStage : Component
{
    public SimpleModelImage uiScript_image;
    public SceneObject uiObj_pedestal;
    /// <summary>Where the picture lies for each kind of core.</summary>
    public Transform uiTrans_attackAnchor, uiTrans_lifeAnchor;
    /// <summary>The middle of the pedestal's top, in the core's own metres.</summary>
    public Transform uiTrans_effects;

    int _model = -1;

    /// <summary>Shows a core by itself; a life core on its pedestal.</summary>
    public void Show(ProtoData_Item core)
    {
        GameData_EquipCore? row = GLMisc.GetEquipCoreDataOfItemCsvId(core.cItemId);
        bool isLife = row?.type == (int)EnumCoreType.Life;
        uiScript_image.Transform.Position = (isLife ? uiTrans_lifeAnchor : uiTrans_attackAnchor).Position;
        ShowCore(core);
        ShowPedestal(isLife ? core : null, row?.classId ?? 0);
    }

    public void ShowCore(ProtoData_Item? core)
    {
        int model = CharacterPage.Row<GameData_Character>(GLMisc.GetEquipCoreDataOfItemCsvId(core?.cItemId ?? 0)?.charId ?? 0)
            ?.model ?? -1;
        if (model != _model) uiScript_image.SetCore(_model = model);
    }

    public void ShowPedestal(ProtoData_Item? lifeCore, int classId)
    {
        string kind = classId switch { 1 => "Blade", 3 => "Magic", 4 => "Combat", _ => "SciTech" };
        uiObj_pedestal.Active = lifeCore is not null;
        uiScript_image.SetCoreEffect(lifeCore?.Csv is { } item ? $"eff_UI_hexindizuo_{kind}_0{item.rare}" : "");
    }

    public void ShowModel(bool isShown) => uiScript_image.EnableCoreRender(isShown);

    /// <summary>Back on top, the core begins to turn anew.</summary>
    public void Reveal()
    {
        ShowModel(true);
        uiScript_image.Activate();
    }
}
