using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Item kinds of the item table that the server treats in their own way.</summary>
static class ItemType
{
    public const int Gold = 2, Stamina = 3, Exp = 4, ExpItem = 5, Gift = 6, Task = 12, Buddy = 14, Force = 17, CoreAttack = 18,
        CoreLife = 19, GemTriangle = 20, GemSquare = 21, Gem = 30, Portrait = 31, Skin = 32, ShardBuddy = 33;
    public const int ShardCoreAttack = 34, ShardCoreLife = 35;

    /// <summary>Each piece of equipment is an item of its own, with its level and attributes.</summary>
    public static bool IsEquipment(int type) => type is >= Force and <= GemSquare;

    /// <summary>Currencies keep their entry when they are spent: the client knows them by its id.</summary>
    public static bool IsCurrency(int type) => type is 1 or Gold or Stamina or Gem;
}

/// <summary>A held or received item.</summary>
public sealed class Item
{
    public long itemId;
    public int cItemId, itemNum, level = 1, star = 1, curexp, locked, attr1, attr2, attr3, attr4;

    /// <summary>The same with a count of its own.</summary>
    public Item Copy(int count)
    {
        var copy = (Item)MemberwiseClone();
        copy.itemNum = count;
        return copy;
    }
}

/// <summary>What was taken of an item.</summary>
public sealed record UsedItem(long itemId, int cItemId, int itemNum);

/// <summary>The items of a player, currencies among them.</summary>
public sealed class Inventory : IRecord
{
    static string IRecord.Name => "Inventory";

    public List<Item> items = [];

    public Item? Find(long itemId) => items.Find(item => item.itemId == itemId);

    public Item Get(long itemId) => Find(itemId) ?? throw new Refusal(Code.BadRequest, $"item {itemId} is not held");

    public int Count(int cItemId) => items.Where(item => item.cItemId == cItemId).Sum(item => item.itemNum);
}

/// <summary>Unique numbers for items, mails and whatever else needs one.</summary>
public sealed class Numbers : IRecord
{
    static string IRecord.Name => "Numbers";

    public int last = 10000;

    public static int Next(Call call) => ++call.Database.Common.Part<Numbers>().last;
}

/// <summary>Gives, takes and uses items.</summary>
static class Items
{
    /// <summary>Pieces of equipment that come at once; each is an entry of its own.</summary>
    const int MostPieces = 100;

    public static object List(Call call)
    {
        Stamina.Update(call.World, call.Player);
        return new { ITEM_LIST = call.Player.Inventory.items };
    }

    public static object Get(Call call)
    {
        int id = call.Number(0);
        return new { ITEM_DATA = call.Player.Inventory.items.Find(item => item.cItemId == id) ?? new Item { cItemId = id } };
    }

    /// <summary>Stories hand out task items; anything else that a client asks for is refused.</summary>
    public static object Add(Call call)
    {
        GameData_Item row = call.Tables.Get<GameData_Item>(call.Number("cItemId"));
        if (row.itemType != ItemType.Task) throw new Refusal(Code.NotAllowed, $"item {row.ID} is none that a story may give");
        return new { GET_ITEMLIST = Give(call, [new Reward(row.ID, call.Count("itemNum"))]) };
    }

    public static object Use(Call call)
    {
        Item item = call.Player.Inventory.Get(call.Long("itemId"));
        int count = call.Count("itemNum");
        GameData_Item row = call.Tables.Get<GameData_Item>(item.cItemId);
        GameData_ItemEffect? effect = call.Tables.Find<GameData_ItemEffect>(item.cItemId);
        switch (row.itemType)
        {
            case ItemType.ExpItem:
                Buddy buddy = Buddies.Get(call, call.Number("buddyid"));
                int each = Math.Max(1, effect?.value ?? 0), before = buddy.exp;
                Buddies.AddExp(call.Tables, buddy, (long)count * each);
                // pieces that would go beyond the buddy's cap stay in the bag
                int needed = (buddy.exp - before + each - 1) / each;
                List<UsedItem> used = needed == 0 ? [] : [Take(call, item, needed)];
                return new { GET_ITEMLIST = new List<Item>(), USE_ITEMLIST = used, ADDEXP = new { buddy.exp, buddy.lvl } };

            case ItemType.ShardBuddy when effect is { type: 4 }:
                int id = int.TryParse(effect.ext1, out int parsed) ? parsed : 0;
                if (call.Player.Buddies.Find(id) != null) throw new Refusal(Code.OwnedAlready, $"buddy {id} is owned already");
                used = [Take(call, item, effect.value)];
                return new
                {
                    GET_ITEMLIST = new List<Item>(),
                    USE_ITEMLIST = used,
                    UN_BUDDY = new { buddyData = Buddies.Add(call, id) },
                };

            case ItemType.Gift:
                return OpenGift(call, item, row, count);

            case ItemType.ShardCoreAttack or ItemType.ShardCoreLife when effect is { value: > 0 }
                && int.TryParse(effect.ext1, out int core):
                int cores = Math.Max(1, count / effect.value);
                if (!HasRoom(call, core, cores))
                    throw new Refusal(Code.NoRoomForUse, $"the player can hold no more of core {core}");
                used = [Take(call, item, cores * effect.value)];
                return new { GET_ITEMLIST = Give(call, [new Reward(core, cores)]), USE_ITEMLIST = used };

            case ItemType.Buddy or ItemType.Skin or ItemType.Portrait:
                used = [Take(call, item, 1)];
                return new { GET_ITEMLIST = Give(call, [new Reward(row.ID, 1)], atOnce: true), USE_ITEMLIST = used };

            default:
                // Stories take what they gave this way.
                return new { GET_ITEMLIST = new List<Item>(), USE_ITEMLIST = new[] { Take(call, item, count) } };
        }
    }

    /// <summary>
    /// A gift's content has its own key, or that of the item. What doesn't fit into the bag comes by mail, so the player is asked
    /// first.
    /// </summary>
    static object OpenGift(Call call, Item item, GameData_Item row, int count)
    {
        int key = row.giftId > 0 ? row.giftId : row.ID;
        ServerData_Gift gift = call.Tables.Rows<ServerData_Gift>().Find(gift => gift.id == key)
            ?? throw new Refusal(Code.BadRequest, $"gift {key} holds nothing");
        List<Reward> content = Reward.Parse(gift.itemlist)
            .ConvertAll(reward => reward with { Count = checked(reward.Count * count) });
        List<UsedItem> used = [Take(call, item, count)];
        if (call.Number("isconfirmed") != 1 && !content.TrueForAll(reward =>
            HasRoom(call, reward.Item, reward.Count) || TakesEffectOnReceipt(call.Tables.Find<GameData_Item>(reward.Item))))
            throw new Refusal(Code.NeedsConfirmation, $"gift {key} holds more than there is room for");
        Stamina.Update(call.World, call.Player);
        Cards.Grant(call, gift.grants, gift.days * count);
        return new { GET_ITEMLIST = Give(call, content), USE_ITEMLIST = used };
    }

    public static object Decompose(Call call)
    {
        List<UsedItem> used = [];
        List<Reward> yield = [];
        foreach (Portion portion in call.Json<List<Portion>>("itemList"))
        {
            Item item = call.Player.Inventory.Get(portion.itemId);
            List<Reward> each = Reward.Parse(call.Tables.Get<GameData_Item>(item.cItemId).decomposeGet);
            if (each.Count == 0 || item.locked == 1 || call.Player.Buddies.Wearer(item.itemId) != null)
                throw new Refusal(Code.CantBreakDown, $"item {item.itemId} can't be broken down");
            used.Add(Take(call, item, portion.itemNum));
            yield.AddRange(each.Select(reward => reward with { Count = reward.Count * portion.itemNum }));
        }
        return new { DATA = new { USE_ITEMLIST = used, GET_ITEMLIST = Give(call, yield) } };
    }

    public static object? Lock(Call call) => SetLocked(call, 1);

    public static object? Unlock(Call call) => SetLocked(call, 0);

    static object? SetLocked(Call call, int locked)
    {
        call.Player.Inventory.Get(call.Long(0)).locked = locked;
        return null;
    }

    /// <summary>Adds items to the player; answers what the client is to add. What takes effect on receipt has no id.</summary>
    public static List<Item> Give(Call call, IEnumerable<Reward> rewards, Player? player = null, bool atOnce = false)
    {
        player ??= call.Player;
        List<Item> received = [];
        foreach (Reward reward in rewards)
        {
            GameData_Item? row = call.Tables.Find<GameData_Item>(reward.Item);
            if (row == null)
            {
                call.World.LogError($"a reward names item {reward.Item}, which no table has");
                // It waits in a mail until one has.
                if (reward is { Item: > 0, Count: > 0 }) Mails.Send(call, player, "overflow", reward);
            }
            else if (reward.Count > 0) Give(call, player, row, reward, atOnce, received);
        }
        return received;
    }

    /// <summary>What is paid for comes whole or not at all.</summary>
    public static List<Item> GiveBought(Call call, Reward bought) =>
        HasRoom(call, bought.Item, bought.Count)
            ? Give(call, [bought])
            : throw new Refusal(Code.NoRoom, $"the player can hold no more of item {bought.Item}");

    /// <summary>None for what no table has.</summary>
    public static bool HasRoom(Call call, int item, int count) =>
        call.Tables.Find<GameData_Item>(item) is { } row
        && (row.maxquantity <= 0 || (long)call.Player.Inventory.Count(item) + count <= row.maxquantity);

    /// <summary>So it never fills the bag, nor comes by mail.</summary>
    static bool TakesEffectOnReceipt(GameData_Item? row) =>
        row is { forceUse: 1, itemType: ItemType.Buddy or ItemType.Skin or ItemType.Portrait };

    static void Give(Call call, Player player, GameData_Item row, Reward reward, bool atOnce, List<Item> received)
    {
        Inventory inventory = player.Inventory;
        if (row.itemType == ItemType.Exp)
        {
            Buddies.AddExp(call.Tables, player.Buddies.Current, reward.Count);
            received.Add(new Item { itemId = Numbers.Next(call), cItemId = row.ID, itemNum = reward.Count });
        }
        else if (atOnce || TakesEffectOnReceipt(row))
        {
            // A month card that is bought again has nothing new to show.
            if (row.itemType == ItemType.Portrait && player.Profile.portraits.Contains(EffectOf(call, row))) return;
            received.Add(new Item { cItemId = row.ID, itemNum = 1 });
            Apply(call, player, row, received);
        }
        else if (ItemType.IsEquipment(row.itemType))
        {
            if (reward.Count > MostPieces)
                throw new Refusal(Code.LimitReached, $"{reward.Count} pieces of item {row.ID} at once");
            for (int i = 0; i < reward.Count; i++)
            {
                Item piece = reward.Piece?.Copy(1) ?? new Item
                {
                    cItemId = row.ID,
                    itemNum = 1,
                    star = Math.Max(1, reward.Star),
                    level = Math.Max(1, reward.Level),
                };
                piece.itemId = Numbers.Next(call);
                if (row.itemType is ItemType.GemTriangle or ItemType.GemSquare && piece.attr1 == 0)
                    (piece.attr1, piece.attr2, piece.attr3) = Equipment.RollGem(call.Tables, row);
                inventory.items.Add(piece);
                received.Add(piece);
            }
        }
        else
        {
            Item? stack = inventory.items.Find(item => item.cItemId == row.ID);
            if (stack == null) inventory.items.Add(stack = new Item { itemId = Numbers.Next(call), cItemId = row.ID });
            int count = row.maxquantity > 0
                ? Math.Clamp(row.maxquantity - stack.itemNum, 0, reward.Count)
                : Math.Min(reward.Count, int.MaxValue - stack.itemNum);
            stack.itemNum += count;
            if (count > 0) received.Add(new Item { itemId = stack.itemId, cItemId = row.ID, itemNum = count });
            if (count < reward.Count) Mails.Send(call, player, "overflow", reward with { Count = reward.Count - count });
        }
    }

    /// <summary>
    /// Skins, portraits and buddies join what the player has of them; a buddy owned already turns into its shards.
    /// </summary>
    static void Apply(Call call, Player player, GameData_Item row, List<Item> received)
    {
        int id = EffectOf(call, row);
        if (row.itemType == ItemType.Skin) Add(player.Buddies.skins, id);
        else if (row.itemType == ItemType.Portrait) Add(player.Profile.portraits, id);
        else if (player.Buddies.Find(id) == null) Buddies.Add(call, id, player);
        else
        {
            GameData_ItemEffect? compose = call.Tables.All<GameData_ItemEffect>().Values.FirstOrDefault(effect =>
                effect.type == 4 && effect.ext1 == id.ToString());
            if (compose != null) received.AddRange(Give(call, [new Reward(compose.ID, compose.value)], player));
        }

        static void Add(List<int> owned, int id)
        {
            if (!owned.Contains(id)) owned.Add(id);
        }
    }

    static int EffectOf(Call call, GameData_Item row) => call.Tables.Find<GameData_ItemEffect>(row.ID)?.value ?? 0;

    /// <summary>Takes the price, or refuses when the player has less.</summary>
    public static List<UsedItem> Take(Call call, IEnumerable<Reward> price)
    {
        List<UsedItem> used = [];
        foreach (Reward part in price)
        {
            if (part.Item <= 0 || part.Count <= 0) continue;
            Stamina.Update(call.World, call.Player);
            Item item = call.Player.Inventory.items.Find(item => item.cItemId == part.Item)
                ?? throw new Refusal(Code.NotEnough, $"none of item {part.Item}");
            used.Add(Take(call, item, part.Count));
            Events.Spent(call, part.Item, part.Count);
        }
        return used;
    }

    public static List<UsedItem> Take(Call call, params (int Item, int Count)[] price) =>
        Take(call, price.Select(part => new Reward(part.Item, part.Count)));

    public static UsedItem Take(Call call, Item item, int count)
    {
        if (count < 1) throw new Refusal(Code.BadRequest, "a count below 1");
        if (item.itemNum < count) throw new Refusal(Code.NotEnough, $"{item.itemNum} of item {item.cItemId}, {count} needed");
        int type = call.Tables.Get<GameData_Item>(item.cItemId).itemType;
        item.itemNum -= count;
        if (item.itemNum == 0 && !ItemType.IsCurrency(type))
        {
            call.Player.Inventory.items.Remove(item);
            call.Player.Buddies.TakeOff(item.itemId);
        }
        return new UsedItem(item.itemId, item.cItemId, count);
    }

    sealed record Portion(long itemId, int itemNum);
}
