namespace Kazro.Client.Ui;

/// <summary>The light in which something is presented: a burst of its rarity's colour, and for most a shine that stays.</summary>
static class RarityLight
{
    /// <summary>Gives the burst.</summary>
    public static CommonEffect? Play(int rare, Transform parent, EnumItemType type)
    {
        string name = "eff_UI_daoju_" + rare switch { 1 => "gray", 2 => "green", 3 => "blue", 4 => "Purple", _ => "yellow" };
        string? shine = (rare, type) switch
        {
            (1, _) => null,
            ( >= 2 and <= 4, _) or (_, EnumItemType.CoreAttack or EnumItemType.CoreLife) => name + "_sce",
            (_, EnumItemType.BuddyItem) => "eff_UI_daoju_Character_yellow_sce",
            _ => null,
        };
        CommonEffect? burst = GLMisc.PlayUIEffect(name, parent, false);
        if (shine is not null && GLMisc.PlayUIEffect(shine, parent, false) is { } effect)
            Misc.SetLayer(effect.Object, Layers.Find(UIMgr.NAME_UI_LAYER_MIDDLE));
        return burst;
    }
}
