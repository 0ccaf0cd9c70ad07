using Kazro.Client.World;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>What the rows of worlds, levels and ports need of the scenes.</summary>
static class WorldRows
{
    const string BossDie = "1", GroupDie = "2", VictoryMarker = "Level_Victory_Marker";

    public static void Want(List<TableCsv> tables, Notes notes)
    {
        Dictionary<int, GameData_World> worlds = tables.SelectMany(static table => table.Rows).OfType<GameData_World>()
            .DistinctBy(static row => row.ID).ToDictionary(static row => row.ID);
        foreach (TableCsv table in tables)
            for (int i = 0; i < table.Rows.Count; i++)
                foreach ((string kind, string name) in NeedsOf(table.Rows[i], worlds))
                    notes.Want(kind, name, table.File, table.Lines[i]);
    }

    static IEnumerable<(string Kind, string Name)> NeedsOf(DataBase row, Dictionary<int, GameData_World> worlds)
    {
        switch (row)
        {
            case GameData_World world:
                foreach (string scene in world.mainScene.Concat(world.gameScene).Where(static name => name.Length > 0))
                    yield return ("scene", scene);
                if (world.gameScene[0].Length > 0 && (WorldType)world.type != WorldType.Title)
                    yield return (SceneLogic.Marker, In(world, world.playerMarker));
                break;
            case GameData_Level level when worlds.GetValueOrDefault(level.worldId) is { } world:
                if (PictureOf(level) is { } picture) yield return picture;
                // The monsters of a survival stage come from its row.
                if (level.endCondition.Split(' ') is [GroupDie, _, var group] && (WorldType)world.type != WorldType.Survival)
                    yield return (SceneLogic.Group, In(world, group));
                if (level.endCondition.Split(' ')[0] == BossDie && (WorldType)world.type == WorldType.Level)
                    yield return (SceneLogic.BossOf, world.gameScene[0]);
                if ((WorldType)world.type == WorldType.Level && level.skipSuccessPose == 0)
                    yield return (SceneLogic.Marker, In(world, VictoryMarker));
                if (level.returnPlayerMarker.Length == 0) break;
                // Without a world of its own the way back leads to whichever city the player came from.
                foreach (GameData_World home in worlds.Values)
                    if (level.returnWorldId == 0 ? (WorldType)home.type == WorldType.City : home.ID == level.returnWorldId)
                        yield return (SceneLogic.Marker, In(home, level.returnPlayerMarker));
                break;
            case GameData_Teleport port when worlds.GetValueOrDefault(port.portWorldId) is { } world:
                yield return (SceneLogic.Marker, In(world, port.portMarkerName));
                break;
        }
    }

    /// <summary>Each kind of level has its own entrance, and that its own pictures.</summary>
    static (string Kind, string Name)? PictureOf(GameData_Level level) => level.Kind switch
    {
        EnumLevelType.Challenge => ("sprite", "AtlasUI_Chapter/" + level.icon),
        EnumLevelType.Main => ("asset", "UI/texture/MainLine_scene/" + level.icon),
        EnumLevelType.CityRandom => ("asset", "UI/texture/Random_scene/" + level.icon),
        EnumLevelType.GroupRisk_level => ("asset", "UI/texture/GroupRisk/" + level.icon),
        _ => null,
    };

    static string In(GameData_World world, string name) => $"{world.gameScene[0]}/{name}";
}
