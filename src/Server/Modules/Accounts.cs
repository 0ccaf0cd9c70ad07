using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Signing in, the account itself and what is kept with it.</summary>
static class Accounts
{
    enum Status { NoPrologue = 1, NoCharacter = 2, Complete = 3 }

    /// <summary>
    /// Arguments: channel, sub-channel, platform user, language, market, device OS, device, push token, server.
    /// </summary>
    public static object Login(Call call)
    {
        // The platform's user and the device's name are no secrets; the identifier that the installation made for itself is.
        string installation = InstallationOf(call.Text("extParams"));
        if (installation.Length == 0) throw new Refusal(Code.BadRequest, "a login without its installation");
        int account = call.Database.FindAccount(installation);
        if (account == 0) account = call.Database.CreateAccount(installation);
        Player player = call.Database.Player(account);
        if (player.Profile.createTime == 0)
        {
            Beginning.Create(call, player);
            if (call.World.Options.Account is { } seasoned) Seasoning.Apply(new Call(call.World, account), seasoned);
        }
        (string session, string token) = call.Database.StartSession(account);
        player.Profile.loginTime = call.World.Seconds;
        Friends.HandOutAgain(player);
        call.Push(gate => gate.Kick(account));
        return new
        {
            SESSION_ID = session,
            ACCESS_TOKEN_REGEN = token,
            USER_ID = account,
            STATUS = (int)StatusOf(call.World, player),
            PLATFORMUID = "",
            TUTORIAL_FLAG = 0,
            WEB_URL = call.World.ContentAddress,
            GACHA_BANNER_URL = call.World.ContentAddress,
            PLATFORM_DATA = new { accountId = account.ToString(), creator = "", nickName = player.Profile.name },
        };
    }

    static Status StatusOf(World world, Player player)
    {
        if (Beginning.IsOver(player)) return Status.Complete;
        if (world.Options.Prologue && !player.Profile.prologuePlayed) return Status.NoPrologue;
        return Status.NoCharacter;
    }

    static string InstallationOf(string extraParameters)
    {
        try
        {
            using JsonDocument json = JsonDocument.Parse(extraParameters);
            return json.RootElement.GetProperty("uuid").GetString() ?? "";
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return "";
        }
    }

    public static object Get(Call call)
    {
        Profile profile = call.Player.Profile;
        return new
        {
            USER_NAME = profile.name,
            USER_ID = call.Player.Id,
            SESSION_ID = "",
            DISPOSITION = profile.disposition,
            SEX = profile.sex,
            LIKE_NUM = profile.likeNum,
            CREATE_TIME = profile.createTime,
            BLOCK_STRANGER_CHAT = profile.blockStranger ? 1 : 0,
        };
    }

    public static object? Delete(Call call)
    {
        Guilds.Forget(call);
        Friends.Forget(call);
        Delegations.Forget(call);
        Migration.Forget(call);
        call.World.Gate.Rooms.Forget(call.Player.Id);
        call.Database.DeleteAccount(call.Player.Id);
        call.Push(gate => gate.Kick(call.Player.Id));
        return null;
    }

    public static object? PrologueOver(Call call)
    {
        call.Player.Profile.prologuePlayed = true;
        return null;
    }

    public static object PayInfo(Call call) => new { DATA = new { first_reward = 0 } };

    /// <summary>Codes that operators hand out; each works once an account.</summary>
    public static object ExchangeCode(Call call)
    {
        string code = call.Text("sncode").Trim();
        ServerData_ExchangeCode row = call.Tables.Rows<ServerData_ExchangeCode>().Find(row => row.code == code)
            ?? throw new Refusal(Code.ExchangeCodeUnknown, "unknown exchange code");
        if (call.Player.Part<Tally>().Add(call.World, "code:" + code, Period.Forever) > 1)
            throw new Refusal(Code.LimitReached, "the exchange code was used before");
        return new { GET_ITEMLIST = Items.Give(call, Reward.Parse(row.itemlist)) };
    }

    public static object? Report(Call call)
    {
        // A client's own words: one line, and no longer than the client promises.
        string text = new([.. call.Text("data").Take(1024).Select(c => char.IsControl(c) ? ' ' : c)]);
        call.World.Log($"client {call.Player.Id} reports: {text}");
        return null;
    }

    public static object? Nothing(Call call) => null;

    public static object GateInfo(Call call) => new { ROOM_INFO = call.World.Gate.Describe() };

    public static object NoRoom(Call call) => new { ROOM_INFO = new { Ret = 0, Ip = "", Port = 0 } };
}
