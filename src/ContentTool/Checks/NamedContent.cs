namespace Kazro.ContentTool;

/// <summary>Columns of the client's and the server's tables that name a picture, an effect, a sound or the like.</summary>
static class NamedContent
{
    /// <summary>The kind of what the server delivers as a file of its own.</summary>
    public const string LooseFile = "file";

    const string Sprite = "sprite", Asset = "asset", WebPicture = "image/{0}.a.png", Pictures = "UI/texture/";

    /// <param name="Names">Where the game looks for it, with {0} for what the cell says. It must be in one of these
    /// places.</param>
    sealed record Column(string Table, string Name, string Kind, params string[] Names);

    static readonly ILookup<(string, string), Column> Columns = new Column[]
    {
        new("Activity", "icon_name", LooseFile, WebPicture),
        new("BuddyAwaken", "effectName", Asset, "{0}"),
        new("Buff", "effectName", Asset, "{0}"),
        new("Buff", "icon", Sprite, "AtlasBuff/{0}"),
        new("Business", "icon_name", LooseFile, WebPicture),
        new("Business", "icon_menu", LooseFile, WebPicture),
        new("Business", "icon_preview", LooseFile, WebPicture),
        new("BusinessSeason", "icon", Sprite, "{0}"),
        new("BusinessUI", "path", LooseFile, WebPicture),
        new("Character", "icon", Asset, Pictures + "PortraitIcon/{0}_f"),
        new("ClearanceChallenge", "iconName", Sprite, "AtlasUI_Clearance/{0}"),
        new("EquipCore", "model", Asset, "{0}"),
        new("EquipCore", "effectName", Asset, "{0}"),
        new("GachaPool", "icon_name", LooseFile, WebPicture),
        new("GachaPool", "icon_sub_name", LooseFile, WebPicture),
        new("HitAction", "hitEffect", Asset, "{0}"),
        new("Item", "icon", Sprite, "AtlasItem/{0}"),
        new("Level", "iconTut", Asset, Pictures + "Random_scene/{0}"),
        new("Level", "videoName", Asset, "Video/{0}"),
        new("LongLevelBuff", "buffIcon", Sprite, "AtlasBuff/{0}"),
        new("LongLevelTutorial", "icon", Asset, Pictures + "EnemyPortrait/{0}"),
        new("Model", "resPath", Asset, "{0}"),
        new("Model", "winAnim", Asset, "{0}"),
        new("ModelAvatar", "icon", Asset, Pictures + "Skin/{0}"),
        new("Portrait", "res", Asset, Pictures + "PortraitIcon/{0}_y", "AtlasPortraitPlayer/{0}"),
        new("RandomPlay", "effect", Asset, "{0}"),
        new("SceneVideo", "uri", Asset, "{0}"),
        new("SigninLimit", "theme_name", LooseFile, WebPicture),
        new("Skill", "icon", Sprite, "AtlasSkill/{0}"),
        new("SortReward", "icon", Sprite, "UI_Rank/{0}"),
        new("SurvivalPlayMonsters", "fixedRestoreName", Asset, "{0}"),
        new("SurvivalPlayMonsters", "randomRestoreName", Asset, "{0}"),
        new("TaleStory", "taleIcon", Sprite, "AtlasTale/{0}"),
        new("Talent", "Icon", Sprite, "AtlasUI_Character/{0}"),
        new("Teleport", "portIcon", Asset, Pictures + "WorldMap/{0}"),
        new("World", "bgm", "sound", "{0}"),
        new("World", "loadingTex", Asset, "{0}"),
    }.ToLookup(static column => (column.Table, column.Name));

    public static IEnumerable<string> Faults(List<Sheet.Cell> cells, Func<string, string, bool> exists) =>
        from cell in cells
        from column in Columns[(cell.Table, cell.Column)]
        from name in NamesIn(cell)
        let places = column.Names.Select(place => place.Replace("{0}", name)).ToArray()
        where !places.Any(place => exists(column.Kind, place) || exists(Sprite, place))
        select cell.Fault($"there is no {column.Kind} {places[0]}");

    /// <summary>
    /// A cell may list several. Only an awakening says on which part of a figure its effect sits: "v_body:Prefab/Effect/glow".
    /// </summary>
    static IEnumerable<string> NamesIn(Sheet.Cell cell) =>
        cell.Text.Split('|')[0].Split([' ', ';'], StringSplitOptions.RemoveEmptyEntries)
            .Select(name => cell.Table == "BuddyAwaken" ? name.Split(':')[^1] : name);
}
