using System.Security.Cryptography;

namespace Kazro.Server;

/// <summary>
/// Moving an account to another device, with a code that the server gives and a password that the player chooses.
/// </summary>
static class Migration
{
    const string CodeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const int DeviceSeconds = 3600, OfferSeconds = 7 * 24 * 3600;

    /// <summary>The list is written anew with each sign-in, and so it is kept short.</summary>
    const int MostDevices = 100;
    /// <summary>A minute. A password takes long to check, and all others wait meanwhile.</summary>
    const int MostPasswords = 5;

    /// <summary>
    /// Accounts ready to be moved and devices that want one; each by the digest of the code or session that names it.
    /// </summary>
    public sealed class Transfers : IRecord
    {
        static string IRecord.Name => "Transfers";

        public Dictionary<string, Offer> offers = [];
        public Dictionary<string, Device> devices = [];
    }

    public sealed record Offer(int account, Password password, long expires);

    public sealed record Device(byte[] credential, long expires);

    public static object OpenSession(Call call)
    {
        Transfers transfers = call.Database.Common.Part<Transfers>();
        string session = Secrets.Create();
        Device device = new(Secrets.Digest(call.Text("uuid")), call.World.Seconds + DeviceSeconds);
        Drop(transfers.devices, other => other.expires < call.World.Seconds || Secrets.Same(other.credential, device.credential));
        if (transfers.devices.Count >= MostDevices)
            transfers.devices.Remove(transfers.devices.MinBy(entry => entry.Value.expires).Key);
        transfers.devices[Name(session)] = device;
        return new
        {
            DATA = new
            {
                platformUid = OwnAccount(call, call.Text("uuid")),
                data = new { guid = "", sessionid = session, expiresat = device.expires },
            },
        };
    }

    /// <summary>The account that the device opens until then, if anybody plays it: nobody will open it afterwards.</summary>
    static string OwnAccount(Call call, string credential)
    {
        int account = call.Database.FindAccount(credential);
        return call.Database.FindPlayer(account)?.Profile.name.Length > 0 ? $"{account}" : "";
    }

    public static object SetPassword(Call call)
    {
        if (call.Text("password").Trim().Length == 0) throw new Refusal(Code.BadRequest, "an empty password");
        CheckPace(call, call.Player.Id);
        Transfers transfers = call.Database.Common.Part<Transfers>();
        // A new code takes the place of the player's last one.
        Drop(transfers.offers, offer => offer.account == call.Player.Id || offer.expires < call.World.Seconds);
        string code = RandomNumberGenerator.GetString(CodeLetters, 12);
        transfers.offers[Name(code)] = new Offer(call.Player.Id, Password.Create(call.Text("password").Trim()),
            call.World.Seconds + OfferSeconds);
        return new { DATA = new { migrateCode = code } };
    }

    /// <summary>The account goes, and its code with it: it would take the account of whoever tries it.</summary>
    public static void Forget(Call call) =>
        Drop(call.Database.Common.Part<Transfers>().offers, offer => offer.account == call.Player.Id);

    /// <summary>From now on the asking device opens the account, and the code is used up.</summary>
    public static object? Migrate(Call call)
    {
        Transfers transfers = call.Database.Common.Part<Transfers>();
        string code = Name(call.Text("migrateCode").Trim().ToUpperInvariant());
        if (!transfers.devices.TryGetValue(Name(call.Text("sessionid")), out Device? device)
            || device.expires < call.World.Seconds)
        {
            throw new Refusal(Code.NotAllowed, "the device asked for no transfer");
        }
        if (!transfers.offers.TryGetValue(code, out Offer? offer) || offer.expires < call.World.Seconds)
            throw new Refusal(Code.WrongTransferCode, "wrong or outdated transfer code");
        CheckPace(call, offer.account);
        if (!offer.password.Fits(call.Text("password").Trim())) throw new Refusal(Code.WrongTransferCode, "wrong password");
        transfers.offers.Remove(code);
        call.Database.MoveAccount(offer.account, device.credential);
        call.Push(gate => gate.Kick(offer.account));
        return null;
    }

    static void CheckPace(Call call, int account)
    {
        if (!call.World.Pace.Allows(account, "transfer", MostPasswords))
            throw new Refusal(Code.LimitReached, "too many passwords in a minute");
    }

    static string Name(string secret) => Convert.ToHexStringLower(Secrets.Digest(secret));

    static void Drop<T>(Dictionary<string, T> entries, Func<T, bool> outdated)
    {
        foreach (string key in entries.Where(entry => outdated(entry.Value)).Select(entry => entry.Key).ToList())
            entries.Remove(key);
    }
}
