namespace Kazro.Client.Players;

/// <summary>Chance events on the map that weren't looked at.</summary>
public sealed class HintObject_Clearance__Map_RandomPlay : HintObjectLeaf
{
    public static void RefreshNowRandomRedDot(ProtoData_RandomPlay__world[]? in_nowRandomPlay, int[]? in_selWorldIdList) { }
    public static bool IsAreaRamdomNotShow(int in_areaId) => false;
    public static void RemoveRandomAreaId(int in_areaId) { }

    public override bool CheckState() => false;
}
