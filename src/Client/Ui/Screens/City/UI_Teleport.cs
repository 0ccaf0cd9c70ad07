namespace Kazro.Client.Ui;

/// <summary>The map, and the ways between its points.</summary>
public class UI_Teleport : Component
{
    /// <summary>The world that the map shows first.</summary>
    public static int StartWorldId { get; set; }

    /// <summary>Where a chance event shows on the map.</summary>
    public static GameData_RandomMapIcon? GetRandomIconData(int in_worldId, int in_positionId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_RandomMapIcon> icons);
        return icons.Find(icon => icon.worldId == in_worldId && icon.positionId == in_positionId);
    }

    public static bool IsAreaHaveNoneOpenTeleport(int in_areaId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Teleport> ports);
        return !ports.Exists(port => port.areaId == in_areaId && IsOpen(port));
    }

    /// <summary>Base ports are where maps begin, not where one travels; stories open the others.</summary>
    static bool IsOpen(GameData_Teleport port) => port.isBasePort == 0 && Singleton<TaskManager>.Get().Param_get(port.portBt) == 1;
}
