using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Cores, gems and force items that buddies wear.</summary>
static class Equipment
{
    /// <summary>An offered new roll per gem, until it is kept or replaced by the next.</summary>
    public sealed class Rolls : IRecord
    {
        static string IRecord.Name => "Rolls";

        public Dictionary<long, int[]> offers = [];
    }

    public static long[] Worn(Buddy buddy) =>
        [buddy.core1, buddy.core2, buddy.force, buddy.gem1, buddy.gem2, buddy.gem3, buddy.gem5, buddy.gem6, buddy.gem7];

    public static void TakeOff(Buddy buddy, long itemId)
    {
        if (itemId == 0) return;
        for (int slot = 0; slot < 9; slot++) if (Slot(buddy, slot) == itemId) Slot(buddy, slot) = 0;
    }

    /// <summary>The slots in the order of <see cref="Worn"/>.</summary>
    static ref long Slot(Buddy buddy, int index)
    {
        switch (index)
        {
            case 0: return ref buddy.core1;
            case 1: return ref buddy.core2;
            case 2: return ref buddy.force;
            case 3: return ref buddy.gem1;
            case 4: return ref buddy.gem2;
            case 5: return ref buddy.gem3;
            case 6: return ref buddy.gem5;
            case 7: return ref buddy.gem6;
            default: return ref buddy.gem7;
        }
    }

    /// <summary>
    /// The client names gem positions by configured numbers, and cores by 1 and 2: the item tells which is meant.
    /// </summary>
    static int SlotOf(GameTables tables, int type, int position) => type switch
    {
        ItemType.CoreAttack => 0,
        ItemType.CoreLife => 1,
        ItemType.Force => 2,
        ItemType.GemTriangle => 3 + GemPlace(tables, position),
        ItemType.GemSquare => 6 + GemPlace(tables, position),
        _ => throw new Refusal(Code.BadRequest, "no equipment"),
    };

    static int GemPlace(GameTables tables, int position)
    {
        if (position == tables.Config("GLOBAL_CONFIG_GEM_POSITION2")) return 1;
        return position == tables.Config("GLOBAL_CONFIG_GEM_POSITION3") ? 2 : 0;
    }

    public static object? Wear(Call call)
    {
        Buddy buddy = Buddies.Get(call, call.Number("buddyId"));
        foreach (Placement placement in call.Json<List<Placement>>("list"))
            Wear(call, buddy, placement.itemId, placement.positionId);
        return null;
    }

    static void Wear(Call call, Buddy buddy, long itemId, int position)
    {
        Item item = call.Player.Inventory.Get(itemId);
        int type = call.Tables.Get<GameData_Item>(item.cItemId).itemType;
        int fits = type switch
        {
            ItemType.CoreAttack or ItemType.CoreLife =>
                call.Tables.All<GameData_EquipCore>().Values.FirstOrDefault(row => row.itemId == item.cItemId)?.classId ?? 0,
            ItemType.Force =>
                call.Tables.All<GameData_EquipForce>().Values.FirstOrDefault(row => row.itemId == item.cItemId)?.classId ?? 0,
            _ => 0,
        };
        if (fits > 0 && fits != call.Tables.Get<GameData_Buddy>(buddy.buddyid).classid)
            throw new Refusal(Code.NotAllowed, $"item {itemId} is for another class");
        Buddy? former = call.Player.Buddies.Wearer(itemId);
        if (former != null && former != buddy) TakeOffWithGems(former, itemId);
        TakeOff(buddy, itemId);
        Slot(buddy, SlotOf(call.Tables, type, position)) = itemId;
    }

    public static object? Unwear(Call call)
    {
        TakeOffWithGems(Buddies.Get(call, call.Number("buddyId")), call.Long("itemId"));
        return null;
    }

    /// <summary>A core that is taken off frees its three gems.</summary>
    static void TakeOffWithGems(Buddy buddy, long itemId)
    {
        int gems = itemId == buddy.core1 ? 3 : itemId == buddy.core2 ? 6 : 0;
        for (int i = 0; gems > 0 && i < 3; i++) Slot(buddy, gems + i) = 0;
        TakeOff(buddy, itemId);
    }

    /// <summary>Feeds materials to a core, gem or force item, or breaks a core through to its next stage.</summary>
    public static object Upgrade(Call call)
    {
        Item item = call.Player.Inventory.Get(call.Long("itemId"));
        GameData_Item row = call.Tables.Get<GameData_Item>(item.cItemId);
        List<Growth> levels = Levels(call.Tables, row);
        if (levels.Count == 0) throw new Refusal(Code.BadRequest, $"item {row.ID} has no levels");
        List<UsedItem> used = call.Number("breakflag") == 1 ? BreakThrough(call, item) : Feed(call, item);
        Grow(item, levels);
        Tasks.Count(call, TaskGoal.EquipmentRaised, row.itemType);
        return new { DATA = new { item.level, item.curexp }, USE_ITEMLIST = used };
    }

    static List<UsedItem> BreakThrough(Call call, Item item)
    {
        Dictionary<int, GameData_EquipCoreLevel> levels = call.Tables.All<GameData_EquipCoreLevel>().Values
            .Where(level => level.itemId == item.cItemId).ToDictionary(level => level.level);
        if (!levels.TryGetValue(item.level, out GameData_EquipCoreLevel? now)
            || !levels.TryGetValue(item.level + 1, out GameData_EquipCoreLevel? next) || next.breakLevel == now.breakLevel)
        {
            throw new Refusal(Code.NotAllowed, $"item {item.itemId} stands before no breakthrough");
        }
        List<UsedItem> used = Items.Take(call, (now.breakItemId1, now.breakItemNum1), (now.breakItemId2, now.breakItemNum2));
        item.level++;  // the first level of the next stage: at the old one it would stay at its cap for ever
        return used;
    }

    static List<UsedItem> Feed(Call call, Item item)
    {
        List<UsedItem> used = [];
        long exp = item.curexp;
        foreach (Material material in call.Json<List<Material>>("itemList"))
        {
            Item food = call.Player.Inventory.Get(material.itemId);
            if (food == item || food.locked == 1 || call.Player.Buddies.Wearer(food.itemId) != null)
                throw new Refusal(Code.NotAllowed, $"item {food.itemId} is no material");
            (int value, (int, int)[] price) = Worth(call.Tables, food);
            exp += (long)value * material.itemNum;
            used.Add(Items.Take(call, food, material.itemNum));
            used.AddRange(Items.Take(call, [.. price.Select(part => (part.Item1, checked(part.Item2 * material.itemNum)))]));
        }
        item.curexp = (int)Math.Min(exp, int.MaxValue);
        return used;
    }

    /// <summary>
    /// Turns experience into levels. What goes beyond the end of a stage is kept for the next; only the last level has no use for
    /// it.
    /// </summary>
    static void Grow(Item item, List<Growth> levels)
    {
        while (At(item.level) is { Exp: > 0 } now && item.curexp >= now.Exp && At(item.level + 1) is { Level: > 0 } next
            && next.Stage == now.Stage)
        {
            item.curexp -= now.Exp;
            item.level++;
        }
        if (At(item.level + 1).Level == 0) item.curexp = 0;

        Growth At(int level) => levels.Find(row => row.Level == level);
    }

    /// <summary>What one piece gives as material, and what feeding it costs.</summary>
    static (int Exp, (int, int)[] Price) Worth(GameTables tables, Item food)
    {
        int type = tables.Get<GameData_Item>(food.cItemId).itemType;
        if (ItemType.IsEquipment(type))
        {
            Growth level = Levels(tables, tables.Get<GameData_Item>(food.cItemId)).Find(level => level.Level == food.level);
            return (level.OwnExp, level.Price ?? []);
        }
        GameData_ItemEffect effect = tables.Get<GameData_ItemEffect>(food.cItemId);
        return (effect.value, [(effect.itemId1, effect.itemNum1), (effect.itemId2, effect.itemNum2)]);
    }

    static List<Growth> Levels(GameTables tables, GameData_Item item) => item.itemType switch
    {
        ItemType.CoreAttack or ItemType.CoreLife =>
            [.. tables.All<GameData_EquipCoreLevel>().Values.Where(row => row.itemId == item.ID)
                .Select(row => new Growth(row.level, row.breakLevel, row.exp, row.ownexp,
                [(row.itemId1, row.itemNum1), (row.itemId2, row.itemNum2)]))],
        ItemType.GemTriangle or ItemType.GemSquare =>
            [.. tables.All<GameData_EquipGemLevel>().Values.Where(row => row.itemId == item.ID)
                .Select(row => new Growth(row.level, 0, row.exp, row.ownexp,
                [(row.itemId1, row.itemNum1), (row.itemId2, row.itemNum2)]))],
        ItemType.Force => [.. tables.All<GameData_EquipForceLevel>().Values.Where(row => row.itemId == item.ID)
            .Select(row => new Growth(row.level, 0, row.exp, row.ownexp,
                [(row.itemId1, row.itemNum1), (row.itemId2, row.itemNum2)]))],
        _ => throw new Refusal(Code.BadRequest, $"item {item.ID} can't be upgraded"),
    };

    /// <summary>Three attribute lines of a gem, drawn by their odds: players may wait for one to come twice.</summary>
    public static (int, int, int) RollGem(GameTables tables, GameData_Item row)
    {
        int kind = row.itemType == ItemType.GemTriangle ? 1 : 2;
        List<GameData_EquipGem> lines =
            [.. tables.All<GameData_EquipGem>().Values.Where(line => line.type == kind && line.odds > 0)];
        return (Draw(), Draw(), Draw());

        int Draw()
        {
            int at = Random.Shared.Next(Math.Max(1, lines.Sum(line => line.odds)));
            return lines.Find(line => (at -= line.odds) < 0)?.ID ?? 0;
        }
    }

    public static object RerollGem(Call call)
    {
        Item gem = call.Player.Inventory.Get(call.Long("itemId"));
        GameData_Item row = call.Tables.Get<GameData_Item>(gem.cItemId);
        if (row.itemType is not (ItemType.GemTriangle or ItemType.GemSquare))
            throw new Refusal(Code.BadRequest, $"item {gem.itemId} is no gem");
        List<UsedItem> used = Items.Take(call,
            (call.Tables.Config("GLOBAL_CONFIG_GEM_ITEMID"), call.Tables.Config("GLOBAL_CONFIG_GEM_ITEMNUM")));
        (int attr1, int attr2, int attr3) = RollGem(call.Tables, row);
        call.Player.Part<Rolls>().offers[gem.itemId] = [attr1, attr2, attr3];
        Tasks.Count(call, TaskGoal.GemRerolled);
        return new { GEM = new { attr1, attr2, attr3 }, USE_ITEMLIST = used };
    }

    public static object KeepRoll(Call call)
    {
        Item gem = call.Player.Inventory.Get(call.Long("itemId"));
        if (!call.Player.Part<Rolls>().offers.Remove(gem.itemId, out int[]? offer))
            throw new Refusal(Code.NotAllowed, $"gem {gem.itemId} has no new roll");
        gem.attr1 = offer[0];
        gem.attr2 = offer[1];
        gem.attr3 = offer[2];
        return new { ITEM = new { gem.itemId, gem.attr1, gem.attr2, gem.attr3 } };
    }

    /// <summary>The equipment of earlier versions: nobody owns any, so nothing of it is worn or changed.</summary>
    public static object OldWearList(Call call) =>
        new
        {
            WEAR_LIST = call.Player.Buddies.list.Select(buddy =>
            new
            {
                buddyid = buddy.buddyid,
                position_1 = 0L,
                position_2 = 0L,
                position_3 = 0L,
                position_4 = 0L,
                position_5 = 0L,
                position_6 = 0L,
            })
        };

    public static object OldChange(Call call) => throw new Refusal(Code.NotAllowed, "equipment of an earlier version");

    /// <summary>
    /// A level: experience to the next, worth as material, price of feeding a piece. Feeding stops at the end of a stage.
    /// </summary>
    readonly record struct Growth(int Level, int Stage, int Exp, int OwnExp, (int, int)[] Price);

    sealed record Placement(int positionId, long itemId);

    sealed record Material(int type, long itemId, int itemNum);
}
