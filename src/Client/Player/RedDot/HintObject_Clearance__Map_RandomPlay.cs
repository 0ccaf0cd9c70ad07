namespace Kazro.Client.Players;

/// <summary>Areas of the map with chance events that weren't looked at.</summary>
public sealed class HintObject_Clearance__Map_RandomPlay : HintObjectLeaf
{
    const int Open = 1;

    static readonly List<int> _nowRandomPlayAreaId = [];
    /// <summary>The account that hasn't looked at them.</summary>
    static int _userId;

    /// <summary>
    /// Finds the areas of the events that are open in the selected worlds. Selected are those with news: elsewhere an area keeps
    /// its mark until it is looked at.
    /// </summary>
    public static void RefreshNowRandomRedDot(ProtoData_RandomPlay__world[]? in_nowRandomPlay, int[]? in_selWorldIdList)
    {
        int[] unseen = _userId == Master.UserID ? [.. _nowRandomPlayAreaId] : [];
        _userId = Master.UserID;
        _nowRandomPlayAreaId.Clear();
        foreach (ProtoData_RandomPlay__world? world in in_nowRandomPlay ?? [])
        {
            if (world is null) continue;
            bool hasNews = in_selWorldIdList?.Contains(world.worldId) == true;
            foreach (ProtoData_RandomPlay__level? level in world.arrLevel ?? [])
                if (level?.status == Open && UI_Teleport.GetRandomIconData(world.worldId, level.positionId) is { } icon)
                    AddAreas(icon, area => hasNews || unseen.Contains(area));
        }
    }

    public static bool IsAreaRamdomNotShow(int in_areaId) => _nowRandomPlayAreaId.Contains(in_areaId);
    public static void RemoveRandomAreaId(int in_areaId) => _nowRandomPlayAreaId.Remove(in_areaId);

    public override bool CheckState() => IsOpen(EnumSystemOpen.Clearance_map) && _nowRandomPlayAreaId.Count > 0;

    static void AddAreas(GameData_RandomMapIcon icon, Func<int, bool> isUnseen)
    {
        foreach (VecInt3 position in GLMisc.ParseMultiVec3FromStr(icon.iconPosition, '_'))
        {
            int area = position.x;
            if (area > 0 && isUnseen(area) && !UI_Teleport.IsAreaHaveNoneOpenTeleport(area) && !IsAreaRamdomNotShow(area))
                _nowRandomPlayAreaId.Add(area);
        }
    }
}
