namespace Kazro.Client.Players;

/// <summary>What a player holds. Counts are those that the server told.</summary>
public sealed class PackageSystem(Player owner)
{
    /// <summary>A buddy came while the player was away from the city, which fetches the list when it opens.</summary>
    public static bool NewBuddyInfo { get; set; }

    readonly Player _ownerPlayer = owner;
    readonly List<ProtoData_Item> _listPlayerItem = [];
    readonly List<CSV_portrait> _listPlayerPortraitAndFrame = [];

    /// <summary>The things held, without currencies and the like; to be read only.</summary>
    public List<ProtoData_Item> ListPlayerItem => _listPlayerItem;
    public List<CSV_portrait> ListPlayerPortraitAndFrame => _listPlayerPortraitAndFrame;

    public ProtoData_Item? GetItem(long uid) => null;
    public ProtoData_Item? GetItemOfCsvId(int csvId) => null;
    public List<ProtoData_Item> GetItemOfType(EnumItemType type) => [];
    public int GetItemNumber(int csvId) => 0;
    public int GetItemNumber_uid(long uid, int csvId = -1) => 0;
    public static bool GetParamterItemNum(EnumItemType type, out int num) { num = 0; return false; }

    public void ProtoPhrase_itemList(ProtoData_Item[]? items) { }
    public void ProtoPhrase_netPlayerItemListAppend(ProtoData_Item[]? items) { }
    public void UpdatePortrait(int[]? ids) { }
    public void AddPortrait(int id) { }

    public void UpdateItem_lock(long uid, bool @lock) { }
    public void UpdateData_numIncrease(IEnumerable<ProtoData_Item>? items) { }
    public void UpdateData_numIncrease(ProtoData_Item? item, int addNum) { }
    public void UpdateData_numIncrease_force(ProtoData_Item? item, int addNum) { }
    public void UpdateData_numDecrease(ProtoData_UseItem[]? in_arrItem) { }
    public void UpdateData_numDecrease(long uid, int num) { }
    public void UpdateData_numChange(ProtoData_Item? item, int num, bool checkItemIdZero) { }
    public ProtoData_Item? UpdateData_upgradeLevel(long uid, int level, int exp) => null;
    public ProtoData_Item? UpdateData_upgradeStar(long uid, int star) => null;
    public ProtoData_Item? UpdateData_gemAttribute(long uid, int a1, int a2, int a3) => null;

    public void Request_Package__consume(int csvId, int num) { }
    public void Request_Package__add(int csvId, int num, int star, int level) { }

    /// <summary>Fetches the signed-in player's buddies again, and after them talents, teams, positions and skins.</summary>
    public static void Proto_regetPlayerBuddyInfo(Action? action) { }
    public static void proto_regetTalentGetList() { }
    public static void proto_regetTeamInfo() { }
    public static void proto_regetCompositeValueInfo() { }
    public static void proto_getSkinPool() { }
}
