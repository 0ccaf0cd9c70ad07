using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The mailbox.</summary>
static class Mails
{
    enum Status { Unread = 0, Read = 1, Taken = 2 }

    public sealed class Mailbox : IRecord
    {
        static string IRecord.Name => "Mailbox";

        public List<Mail> list = [];
    }

    public sealed class Mail
    {
        /// <summary>No player sends mail.</summary>
        public int sender => 0;
        public int id, status, read_display, created_at, type;
        public string title = "", content = "", sender_name = "";
        public List<MailItem> itemlist = [];
    }

    public sealed record MailItem(int item_id, int item_num, int star, int level, Item? piece = null);

    public static object List(Call call)
    {
        Seasons.Settle(call);
        Trade.Settle(call);
        List<Mail> mails = call.Player.Part<Mailbox>().list;
        return new { PAGE_TOTAL = 1, MAIL_TOTAL = mails.Count, MAIL_LIST = mails };
    }

    static Mail Get(Call call)
    {
        int id = call.Number("mailId");
        return call.Player.Part<Mailbox>().list.Find(mail => mail.id == id)
            ?? throw new Refusal(Code.NotAllowed, $"there is no mail {id}");
    }

    public static object? Read(Call call)
    {
        Mail mail = Get(call);
        mail.status = Math.Max(mail.status, (int)Status.Read);
        DropDone(call);
        return null;
    }

    public static object Receive(Call call) => new { MAIL_LIST = Receive(call, [Get(call)]) };

    // From a copy: what the bag can't hold comes back by another mail.
    public static object ReceiveAll(Call call) => new { MAIL_LIST = Receive(call, [.. call.Player.Part<Mailbox>().list]) };

    /// <summary>A mail with something that the player can hold no more of stays as it is.</summary>
    static List<object> Receive(Call call, List<Mail> mails)
    {
        List<object> received = [];
        foreach (Mail mail in mails.Where(mail => mail.status != (int)Status.Taken && mail.itemlist.Count > 0))
        {
            int[] over =
                [.. mail.itemlist.Where(item => !Items.HasRoom(call, item.item_id, item.item_num)).Select(item => item.item_id)];
            List<Item> items = over.Length > 0
                ? []
                : Items.Give(call,
                    mail.itemlist.Select(item => new Reward(item.item_id, item.item_num, item.star, item.level, item.piece)));
            if (over.Length == 0) mail.status = (int)Status.Taken;
            received.Add(new
            {
                STATUS = mail.status,
                MAIL_ID = mail.id,
                MAIL_TYPE = mail.type,
                GET_ITEMLIST = items,
                OVER_ITEMLIST = over,
            });
        }
        DropDone(call);
        return received;
    }

    /// <summary>Mails that aren't kept leave once read without items, or once their items are taken.</summary>
    static void DropDone(Call call) =>
        call.Player.Part<Mailbox>().list.RemoveAll(mail => mail.read_display == 0
            && (mail.status == (int)Status.Taken || mail.status == (int)Status.Read && mail.itemlist.Count == 0));

    public static object? Delete(Call call)
    {
        call.Player.Part<Mailbox>().list.Remove(Get(call));
        return null;
    }

    /// <summary>Mails with items to take stay.</summary>
    public static object DeleteAll(Call call)
    {
        List<Mail> mails = call.Player.Part<Mailbox>().list;
        List<Mail> done = mails.FindAll(
            mail => mail.status == (int)Status.Taken || mail.status == (int)Status.Read && mail.itemlist.Count == 0);
        mails.RemoveAll(done.Contains);
        return new { MAIL_LIST = done.Select(mail => new { mail.id, mail.type }) };
    }

    /// <summary>A story has a prepared mail sent to the player; each only once.</summary>
    public static object? SendPrepared(Call call)
    {
        int id = call.Number(0);
        Tasks.RefuseEarlyGift(call, "mail", id);
        if (call.Player.Part<Tally>().Add(call.World, "mail:" + id, Period.Forever) == 1) Send(call, call.Player, id);
        return null;
    }

    public static void Send(Call call, Player player, int prepared)
    {
        ServerData_Mail row = call.Tables.Rows<ServerData_Mail>().Find(row => row.id == prepared)
            ?? throw new Refusal(Code.BadRequest, $"there is no prepared mail {prepared}");
        Send(call, player, row, Reward.Parse(row.itemlist));
    }

    /// <summary>
    /// Brings a player what he gets by the doing of others. The items arrive even if no words are prepared for the occasion.
    /// </summary>
    public static void Send(Call call, Player player, string occasion, params IEnumerable<Reward> items) =>
        Send(call, player, call.Tables.Rows<ServerData_Mail>().Find(row => row.occasion == occasion), items);

    public static void Send(Call call, Player player, ServerData_Mail? row, IEnumerable<Reward> items)
    {
        player.Part<Mailbox>().list.Insert(0, new Mail
        {
            id = Numbers.Next(call),
            type = 1,
            title = row?.title ?? "",
            content = row?.content ?? "",
            sender_name = row?.sender_name ?? "",
            read_display = row?.read_display ?? 0,
            created_at = (int)call.World.Seconds,
            itemlist = [.. items.Select(item => new MailItem(item.Item, item.Count, item.Star, item.Level, item.Piece))],
        });
        call.Push(gate => gate.Notify(player.Id, Protocol.NOTIFY_TYPE.Mail));
    }
}
