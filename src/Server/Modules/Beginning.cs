using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// What an account begins with, and the making of its character. The table "Start" lists buddies, items, tasks, mails, skins and
/// portraits.
/// </summary>
static class Beginning
{
    const int MostNameLetters = 12;
    /// <summary>Longer names that hold a name come up with it.</summary>
    const int MostNamesakes = 1000;

    /// <summary>A new account has a master character at once, since the prologue is fought before one is chosen.</summary>
    public static void Create(Call call, Player player)
    {
        player.Profile.createTime = call.World.Seconds;
        player.Profile.box = call.Tables.Config("GLOBAL_CONFIG_PORTRAIT_DEFAULT_BOX");
        SetMaster(call, player, 2);
    }

    static void SetMaster(Call call, Player player, int id)
    {
        player.Buddies.list.Clear();
        player.Buddies.list.Add(Buddies.Create(call.Tables,
            call.Tables.Find<GameData_Buddy>(id) ?? new GameData_Buddy { ID = id }));
        player.Buddies.positions[0].bid = player.Buddies.current = id;
    }

    /// <summary>
    /// The character is made and its first story told. Who left in the middle of that begins it again, and keeps what he has.
    /// </summary>
    public static bool IsOver(Player player) =>
        player.Profile.name.Length > 0 && player.Part<Tasks.Journal>().parameters.GetValueOrDefault("DEBUT_RUNS") == 0;

    public static object? MakeCharacter(Call call)
    {
        Player player = call.Player;
        if (IsOver(player)) throw new Refusal(Code.NotAllowed, "the character exists already");
        bool isNew = player.Profile.name.Length == 0;
        int master = call.Number("selectId");
        if (master is not (1 or 2)) throw new Refusal(Code.BadRequest, $"buddy {master} is no master character");
        player.Profile.name = CheckName(call, call.Text("userName"));
        player.Profile.disposition = Math.Clamp(call.Number("disposition"), 0, 2);
        player.Profile.sex = call.Number("sex") == 0 ? 0 : 1;
        if (isNew) Equip(call, master);
        return null;
    }

    /// <summary>Gives the player his master character and all that one begins with.</summary>
    public static void Equip(Call call, int master)
    {
        Player player = call.Player;
        SetMaster(call, player, master);
        foreach (ServerData_Start row in call.Tables.Rows<ServerData_Start>()) Give(call, player, row);
        player.Profile.portrait = Profiles.FirstPortrait(call);
        Stamina.Fill(call, player);
        Teams.Begin(player);
    }

    static void Give(Call call, Player player, ServerData_Start row)
    {
        int id = row.id;
        switch (row.kind)
        {
            case "buddy": Buddies.Add(call, id, player); break;
            case "item": Items.Give(call, [new Reward(id, row.num, row.star, row.level)], player); break;
            case "task": Tasks.Accept(call, player, id); break;
            case "mail": Mails.Send(call, player, id); break;
            case "skin": player.Buddies.skins.Add(id); break;
            case "portrait": player.Profile.portraits.Add(id); break;
            default: call.World.LogError($"the table Start has a row of unknown kind {row.kind}"); break;
        }
    }

    /// <summary>The client has checked the name for its words; here it is kept from breaking anyone's screen.</summary>
    static string CheckName(Call call, string name)
    {
        name = name.Trim();
        if (name.Length is 0 or > MostNameLetters || name.Any(c => char.IsControl(c) || c is ' ' or '<' or '['))
            throw new Refusal(Code.BadRequest, "a name that can't be used");
        if (call.Database.FindPlayers(name, MostNamesakes)
            .Exists(id => id != call.Player.Id
                && string.Equals(call.Database.Player(id).Profile.name, name, StringComparison.OrdinalIgnoreCase)))
        {
            throw new Refusal(Code.NameTaken, "a name that somebody has");
        }
        return name;
    }

    public static object RandomName(Call call)
    {
        if (call.Player.Profile.name.Length > 0 && !IsOver(call.Player)) return new { NAME = call.Player.Profile.name };
        string[] first = ["星の", "空の", "風の", "虹の", "朝の", "月夜の", "波間の", "旅する", "うたう", "ねむる"];
        string[] second = ["ソラ", "ユイ", "ナギ", "リク", "ヒナ", "メイ", "カイト", "ハルト", "サクラ", "ツバサ", "イツキ", "コハル"];
        string name = Random.Shared.GetItems(first, 1)[0] + Random.Shared.GetItems(second, 1)[0];
        return new
        {
            NAME = call.Database.FindPlayers(name, 1).Count == 0
                ? name
                : Random.Shared.GetItems(second, 1)[0] + Random.Shared.Next(100, 1000),
        };
    }

    public static object Rename(Call call)
    {
        // Unlike other prices, this one is "item|count".
        List<UsedItem> used = Items.Take(call,
            Reward.Parse(call.Tables.ConfigText("GLOBAL_CONFIG_RENAME_ITEM").Replace('|', ' ')));
        string name = call.Player.Profile.name = CheckName(call, call.Text("rename"));
        call.Push(gate => gate.NameChanged(call.Player.Id, name, call.Player.Profile.titleId));
        return new { USE_ITEMLIST = used };
    }
}
