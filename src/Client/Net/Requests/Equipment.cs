/*
 * Defines the equipment calls the client makes to the game server, with the data their replies
 * carry. A request class gives its path through GetUrl and, where it has arguments, hands a
 * private createForm to Proto_Base, which holds it in _delegateCreateForm; createForm then adds
 * the named form values. The nullable public fields hold the answer and stay null until one is
 * filled in. Two groups of paths exist side by side, /newequip and /user/equip, and their form
 * keys differ in case, so code can't be copied between them unchanged. A gem reroll takes two
 * calls: the roll, then its confirmation.
 */
namespace Kazro.Client.Net;

/// <summary>Puts items on a buddy.</summary>
public sealed class Proto_Equip__newWear : Proto_Base
{
    /// <summary>
    /// The same base field takes createForm methods of different signatures, so the compiler can't
    /// check a caller's arguments against this one; change parameters and callers together.
    /// </summary>
    public Proto_Equip__newWear() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/newequip/wear");

    void createForm(int in_buddyId, IReadOnlyList<VecLongInt> in_list)
    {
        AddValue("buddyId", in_buddyId);
        // The whole list travels as one form value holding JSON text, so several items can be put
        // on in a single call.
        AddValue("list", Parser.GetJsonStringOfEquipWear(in_list));
    }
}

/// <summary>Takes an item off a buddy.</summary>
public sealed class Proto_Equip__newUnWear : Proto_Base
{
    public Proto_Equip__newUnWear() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/newequip/unwear");

    void createForm(int in_buddyId, int in_positionId, long in_itemId)
    {
        AddValue("buddyId", in_buddyId);
        AddValue("positionId", in_positionId);
        AddValue("itemId", in_itemId);
    }
}

/// <summary>Raises a core with materials, or breaks its level limit.</summary>
public sealed class Proto_Equip__newUpgrade : Proto_Base
{
    public ProtoData_Equip__newUpgrade? DATA;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Equip__newUpgrade() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/newequip/upadtelevel");

    /// <summary>
    /// Materials and the limit break share this form: itemList is added in both cases, and only
    /// breakflag tells them apart, "1" for a break and "0" for a plain raise.
    /// </summary>
    void createForm(long in_itemId, IReadOnlyList<VecLongIntInt> in_itemList, bool breaks)
    {
        AddValue("itemId", in_itemId);
        AddValue("itemList", Parser.GetJsonStringOfNewEquipUpgrade(in_itemList));
        AddValue("breakflag", breaks ? "1" : "0");
    }
}

/// <summary>A core's new level.</summary>
public sealed class ProtoData_Equip__newUpgrade
{
    public int level, curexp;
}

/// <summary>Rolls new attributes for a gem, to be confirmed.</summary>
public sealed class Proto_Equip__GemReroll : Proto_Base
{
    /// <summary>
    /// Carries the three attributes but no item id, so the caller has to remember which gem it
    /// asked about.
    /// </summary>
    public ProtoData_Equip__GemReroll? GEM;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Equip__GemReroll() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/newequip/randomGem");

    void createForm(long in_itemId) => AddValue("itemId", in_itemId);
}

/// <summary>The attributes rolled.</summary>
public sealed class ProtoData_Equip__GemReroll
{
    public int attr1, attr2, attr3;
}

/// <summary>Keeps the attributes rolled last.</summary>
public sealed class Proto_Equip__GemRerollConfirm : Proto_Base
{
    public ProtoData_Equip__GemRerollConfirm? ITEM;

    public Proto_Equip__GemRerollConfirm() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/newequip/saveRandomGem");

    /// <summary>
    /// Sends only the gem's id, not the attributes, so what is kept depends on the roll the server
    /// holds for that gem.
    /// </summary>
    void createForm(long in_itemId) => AddValue("itemId", in_itemId);
}

/// <summary>The gem and its new attributes.</summary>
public sealed class ProtoData_Equip__GemRerollConfirm
{
    public long itemId;
    public int attr1, attr2, attr3;
}

/// <summary>What the buddies wear.</summary>
public sealed class Proto_Equip__nowWear : Proto_Base
{
    public ProtoData_Equip_wear[]? WEAR_LIST;

    public static string GetUrl() => BuildUrl("/user/equip/wearlist");
}

/// <summary>What a buddy wears.</summary>
public sealed class ProtoData_Equip_wear
{
    public int buddyid;
    /// <summary>
    /// Item ids are long, as in the wear forms; the position number is part of the field name, so a
    /// loop over positions needs its own mapping.
    /// </summary>
    public long position_1, position_2, position_3, position_4, position_5, position_6;
}

/// <summary>Puts an item on a buddy's position.</summary>
public sealed class Proto_Equip__putOn : Proto_Base
{
    public Proto_Equip__putOn() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/equip/wear");

    /// <summary>
    /// Handles one item per call, with all-lowercase keys, unlike the list form of /newequip/wear.
    /// </summary>
    void createForm(int buddyid, int positionid, long itemid)
    {
        AddValue("buddyid", buddyid);
        AddValue("positionid", positionid);
        AddValue("itemid", itemid);
    }
}

/// <summary>Takes an item off a buddy's position.</summary>
public sealed class Proto_Equip__takeOff : Proto_Base
{
    public Proto_Equip__takeOff() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/equip/takeoff");

    void createForm(int buddyid, int positionid, long itemid)
    {
        AddValue("buddyid", buddyid);
        AddValue("positionid", positionid);
        AddValue("itemid", itemid);
    }
}

/// <summary>Raises an item's level with other items.</summary>
public sealed class Proto_Equip__upgradeLevel : Proto_Base
{
    public ProtoData_EquipUpgradeLevelResult? DATA;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Equip__upgradeLevel() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/equip/upadtelevel");

    /// <summary>
    /// The key is "itemid" here but "itemId" in /newequip, while "itemList" is spelled alike in
    /// both.
    /// </summary>
    void createForm(long in_itemId, IReadOnlyList<ProtoData_Item> in_itemList)
    {
        AddValue("itemid", in_itemId);
        AddValue("itemList", Parser.GetJsonStringOfEquipUpgrade(in_itemList));
    }
}

/// <summary>An item's new level.</summary>
public sealed class ProtoData_EquipUpgradeLevelResult
{
    public int level, curexp;
}

/// <summary>Raises an item's stars with other items.</summary>
public sealed class Proto_Equip__upgradeStar : Proto_Base
{
    public ProtoData_EquipUpgradeStarResult? DATA;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Equip__upgradeStar() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/equip/upadtestar");

    void createForm(long in_itemId, IReadOnlyList<ProtoData_Item> in_itemList)
    {
        AddValue("itemid", in_itemId);
        // Shares its serializer with the level upgrade, so a change to that JSON format affects
        // both calls.
        AddValue("itemList", Parser.GetJsonStringOfEquipUpgrade(in_itemList));
    }
}

/// <summary>An item's new stars.</summary>
public sealed class ProtoData_EquipUpgradeStarResult
{
    public int star;
}
