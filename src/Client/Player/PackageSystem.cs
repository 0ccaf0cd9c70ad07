namespace Kazro.Client.Players;

/// <summary>What a player holds. Counts are those that the server told.</summary>
public sealed partial class PackageSystem(Player owner)
{
    readonly Player _ownerPlayer = owner;
    readonly List<ProtoData_Item> _listPlayerItem = [];
    readonly List<CSV_portrait> _listPlayerPortraitAndFrame = [];
    readonly Dictionary<long, ProtoData_Item> _byUid = [];
    /// <summary>The first of each thing in the list.</summary>
    readonly Dictionary<int, ProtoData_Item> _byCsvId = [];
    /// <summary>Stands for what is used up.</summary>
    readonly ProtoData_Item _tmpItem = new(0, 0, 1, 1, 0, 0, 0, 0, 0);

    /// <summary>A buddy came while the player was away from the city, which fetches the list when it opens.</summary>
    public static bool NewBuddyInfo { get; set; }

    /// <summary>The things held, without currencies and the like; to be read only.</summary>
    public List<ProtoData_Item> ListPlayerItem => _listPlayerItem;
    public List<CSV_portrait> ListPlayerPortraitAndFrame => _listPlayerPortraitAndFrame;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    public ProtoData_Item? GetItem(long uid) => _byUid.GetValueOrDefault(uid);
    public ProtoData_Item? GetItemOfCsvId(int csvId) => _byCsvId.GetValueOrDefault(csvId);
    public List<ProtoData_Item> GetItemOfType(EnumItemType type) =>
        _listPlayerItem.FindAll(item => item.Csv?.itemType == (int)type);

    public int GetItemNumber(int csvId) => NumberOf(csvId, GetItemOfCsvId(csvId));

    /// <param name="csvId">The table id when it is known, else -1.</param>
    public int GetItemNumber_uid(long uid, int csvId = -1) =>
        NumberOf(csvId == -1 ? GLMisc.GetItemCsvId(uid) : csvId, GetItem(uid));

    /// <summary>The count of what is kept with the signed-in player and not in the list.</summary>
    public static bool GetParamterItemNum(EnumItemType type, out int num)
    {
        num = type switch
        {
            EnumItemType.RMBGem => Master.RmbGem,
            EnumItemType.Gold => Master.Gold,
            EnumItemType.Stamina => Master.Stamina,
            EnumItemType.Exp => Master.BuddySubSystem.Main?.Exp ?? 0,
            EnumItemType.Gem => Master.Gem,
            _ => 0,
        };
        return IsParameter(type);
    }

    /// <summary>Takes the signed-in player's whole inventory.</summary>
    public void ProtoPhrase_itemList(ProtoData_Item[]? items)
    {
        if (items is null) return;
        GLMisc.ClearDictItemId();
        _listPlayerItem.Clear();
        _byUid.Clear();
        _byCsvId.Clear();
        foreach (ProtoData_Item? item in items)
        {
            if (item?.Csv is not { } row || TypeOf(row) == EnumItemType.Exp) continue;
            if (item.itemId >= 1) GLMisc.AddDictItemId(item.itemId, item.cItemId);
            if (!updateParamterItem(TypeOf(row), item.itemNum)) Add(item);
        }
    }

    /// <summary>Takes what another player wears.</summary>
    public void ProtoPhrase_netPlayerItemListAppend(ProtoData_Item[]? items)
    {
        foreach (ProtoData_Item? item in items ?? [])
            if (item?.Csv is { } row && !IsParameter(TypeOf(row)) && GetItem(item.itemId) is null) Add(item);
    }

    public void UpdatePortrait(int[]? ids)
    {
        foreach (int id in ids ?? []) AddPortrait(id);
    }

    public void AddPortrait(int id)
    {
        if (GLMisc.GetPortraitOrFrameData(id) is { } row && !_listPlayerPortraitAndFrame.Exists(owned => owned.id == id))
            _listPlayerPortraitAndFrame.Add(row);
    }

    public void UpdateItem_lock(long uid, bool @lock)
    {
        if (GetItem(uid) is { } item) item.locked = @lock ? 1 : 0;
    }

    /// <summary>Items were given; their counts are what was added.</summary>
    public void UpdateData_numIncrease(IEnumerable<ProtoData_Item>? items)
    {
        foreach (ProtoData_Item? item in items ?? [])
            if (item is not null) UpdateData_numIncrease(item, item.itemNum);
    }

    public void UpdateData_numIncrease(ProtoData_Item? item, int addNum) => numIncrease(item, addNum, true);

    /// <summary>The same for items without a unique id.</summary>
    public void UpdateData_numIncrease_force(ProtoData_Item? item, int addNum) => numIncrease(item, addNum, false);

    public void UpdateData_numDecrease(ProtoData_UseItem[]? in_arrItem)
    {
        if (in_arrItem is { Length: > 0 }) FinalPress.Mark();
        foreach (ProtoData_UseItem? item in in_arrItem ?? [])
            if (item is not null) UpdateData_numDecrease(item.itemId, item.itemNum);
    }

    public void UpdateData_numDecrease(long uid, int num)
    {
        _tmpItem.itemId = uid;
        _tmpItem.cItemId = GLMisc.GetItemCsvId(uid);
        _tmpItem.itemNum = Math.Max(0, GetItemNumber_uid(uid) - num);
        UpdateData_numChange(_tmpItem, _tmpItem.itemNum, true);
    }

    /// <summary>Sets the count of an item; 0 takes it out of the list.</summary>
    public void UpdateData_numChange(ProtoData_Item? item, int num, bool checkItemIdZero)
    {
        if (item?.Csv is not { } row) return;
        if (item.itemId >= 1 && !GLMisc.IsItemUidAdded(item.itemId)) GLMisc.AddDictItemId(item.itemId, item.cItemId);
        if (checkItemNoNeedGoPackage(row, item.itemId, checkItemIdZero)) return;
        if (!updateParamterItem(TypeOf(row), num)) SetNumber(item, row, num);
        if (TypeOf(row) == EnumItemType.Skin) proto_getSkinPool();
        Signals.Find<Signal_Item__Change>()?.Invoke(row.ID);
    }

    public ProtoData_Item? UpdateData_upgradeLevel(long uid, int level, int exp)
    {
        ProtoData_Item? item = GetItem(uid);
        if (item is not null)
        {
            item.level = level;
            item.curexp = exp;
        }
        return item;
    }

    public ProtoData_Item? UpdateData_upgradeStar(long uid, int star)
    {
        ProtoData_Item? item = GetItem(uid);
        if (item is not null) item.star = star;
        return item;
    }

    public ProtoData_Item? UpdateData_gemAttribute(long uid, int a1, int a2, int a3)
    {
        ProtoData_Item? item = GetItem(uid);
        if (item is null) return null;
        item.attr1 = a1;
        item.attr2 = a2;
        item.attr3 = a3;
        Signals.Find<Signal_Item__Change>()?.Invoke(item.cItemId);
        return item;
    }

    void numIncrease(ProtoData_Item? item, int addNum, bool checkItemIdZero)
    {
        if (item is null) return;
        int number = GetItemNumber_uid(item.itemId, item.cItemId) + addNum;
        if (number > 0) UpdateData_numChange(item, number, checkItemIdZero);
    }

    void SetNumber(ProtoData_Item item, GameData_Item row, int num)
    {
        long uid = item.itemId;
        int increase = 0;
        if (GetItem(uid) is { } held)
        {
            if (num > 0)
            {
                increase = num - held.itemNum;
                held.itemNum = num;
            }
            else Remove(held);
        }
        else if (num > 0)
        {
            Add(new ProtoData_Item(item) { itemNum = num });
            increase = num;
        }
        if (UIComponent_item.IsEquipType(row.itemType)) _ownerPlayer.BuddySubSystem.UpdateEquipWear_change(uid, num);
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
        if (increase > 0) Signals.Find<Signal_Item__Increase>()?.Invoke(uid, increase);
    }

    /// <summary>Uses up what works on receipt, and tells whether the item stays out of the inventory.</summary>
    bool checkItemNoNeedGoPackage(GameData_Item row, long uid, bool checkItemIdZero)
    {
        if (row.forceUse != 1 || uid != 0) return checkItemIdZero && uid < 1;
        switch (TypeOf(row))
        {
            case EnumItemType.Skin when EffectOf(row) is { } effect:
                UI_ChangeAvatar.AddSkin(effect.value);
                break;
            case EnumItemType.Portrait when EffectOf(row) is { } effect:
                AddPortrait(effect.value);
                break;
            case EnumItemType.BuddyItem:
                TakeBuddy(row);
                break;
        }
        return true;
    }

    static void TakeBuddy(GameData_Item row)
    {
        bool show = row.gainShow == 1;
        if (!GLMisc.IsNowAtCity())
        {
            NewBuddyInfo = true;
            if (show) UI_LevelResult_pageWinReward2.ShowNewBuddyItemId = row.ID;
            return;
        }
        Proto_regetPlayerBuddyInfo(null);
        if (!show || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Gacha)) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_RewardShow);
        UIMgr.CmdUI<UICmd_UI_RewardShow__SetContent>.Send(row);
    }

    /// <summary>Sets what is kept with the signed-in player; false for what belongs into the list.</summary>
    static bool updateParamterItem(EnumItemType type, int num)
    {
        switch (type)
        {
            case EnumItemType.RMBGem: Master.RmbGem = num; break;
            case EnumItemType.Gold: Master.Gold = num; break;
            case EnumItemType.Stamina: Master.Stamina = num; break;
            case EnumItemType.Gem: Master.Gem = num; break;
            case EnumItemType.Exp when Master.BuddySubSystem.Main is { } main: main.Exp = num; break;
        }
        return IsParameter(type);
    }

    static bool IsParameter(EnumItemType type) =>
        type is EnumItemType.RMBGem or EnumItemType.Gold or EnumItemType.Stamina or EnumItemType.Exp or EnumItemType.Gem;

    static EnumItemType TypeOf(GameData_Item row) => (EnumItemType)row.itemType;

    static GameData_ItemEffect? EffectOf(GameData_Item row) => Singleton<DataHub>.Get().GetData<GameData_ItemEffect>(row.ID);

    static int NumberOf(int csvId, ProtoData_Item? held)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(csvId) is not { } row) return 0;
        if (GetParamterItemNum(TypeOf(row), out int number)) return number;
        return held?.itemNum ?? 0;
    }

    void Add(ProtoData_Item item)
    {
        _listPlayerItem.Add(item);
        _byUid.TryAdd(item.itemId, item);
        _byCsvId.TryAdd(item.cItemId, item);
    }

    void Remove(ProtoData_Item item)
    {
        _listPlayerItem.Remove(item);
        _byUid.Remove(item.itemId);
        if (_byCsvId.GetValueOrDefault(item.cItemId) != item) return;
        _byCsvId.Remove(item.cItemId);
        if (_listPlayerItem.Find(other => other.cItemId == item.cItemId) is { } next) _byCsvId.Add(next.cItemId, next);
    }
}
