namespace Kazro.Client.Ui;

// What the tables say of ports and areas. The first row of an area stands for it.
public sealed partial class UI_Teleport
{
    static List<GameData_Teleport> Ports
    {
        get
        {
            Singleton<DataHub>.Get().GetDataList(out List<GameData_Teleport> ports);
            return ports;
        }
    }

    public static GameData_Teleport? GetTeleportDataOfWorldId(int in_worldId) =>
        Ports.Find(port => port.portWorldId == in_worldId);

    /// <summary>Where a random play shows on the map.</summary>
    public static GameData_RandomMapIcon? GetRandomIconData(int in_worldId, int in_positionId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_RandomMapIcon> icons);
        return icons.Find(icon => icon.worldId == in_worldId && icon.positionId == in_positionId);
    }

    public static bool IsAreaHaveNoneOpenTeleport(int in_areaId) => !OpenPortsOf(in_areaId).Any();

    /// <summary>Stories open ports.</summary>
    public static bool IsOpen(GameData_Teleport port) => Singleton<TaskManager>.Get().Param_get(port.portBt) == 1;

    internal static GameData_World? WorldOf(GameData_Teleport port) =>
        Singleton<DataHub>.Get().GetData<GameData_World>(port.portWorldId);

    /// <summary>The port of the traced task, and its mark on the map.</summary>
    internal static (GameData_Teleport Port, string Mark)? TracedPlace() =>
        GLMisc.GetTaskDataByUniID(UI_TaskCompass.NowTraceUniId)?.teleportId.Split('|') is [var id, var mark, ..]
        && Singleton<DataHub>.Get().GetData<GameData_Teleport>(GLMisc.ToInt(id)) is { } port
            ? (port, mark)
            : null;

    // Base ports are where maps begin, not where one travels.
    static IEnumerable<GameData_Teleport> OpenPortsOf(int area) =>
        Ports.Where(port => port.areaId == area && port.isBasePort == 0 && IsOpen(port));

    /// <summary>The areas with an open port, city by city.</summary>
    static List<List<GameData_Teleport>> ListedAreas() =>
        [.. Ports.Where(static port => WorldOf(port) is not null).GroupBy(static port => WorldOf(port)!.city)
            .OrderBy(static city => city.Key)
            .Select(static city => city.DistinctBy(static port => port.areaId)
                .Where(static area => !IsAreaHaveNoneOpenTeleport(area.areaId)).OrderBy(static area => area.areaId).ToList())
            .Where(static areas => areas.Count > 0),];
}
