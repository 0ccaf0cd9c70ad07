using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Players as others see them, and the portraits they show.</summary>
static class Profiles
{
    [Flags]
    enum Section { Summary = 1, Buddies = 2, Team = 8, Talents = 16, Simple = 128, Positions = 256, Equipment = 512, All = 1023 }

    /// <summary>The sections of another player that the mask asks for.</summary>
    public static object GetUserData(Call call) =>
        new { USER_DATA = Describe(call.Database.Player(call.Number("userId")), (Section)call.Number("flag"), call.Tables) };

    /// <summary>A player's fighting data as text, as it travels in co-op battles.</summary>
    public static byte[] BattleData(Player player) =>
        JsonSerializer.SerializeToUtf8Bytes(Describe(player, Section.All), Wire.Json);

    /// <summary>What a player is seen in: his costume, or else the clothes that his buddy came in.</summary>
    static int SkinOf(Player player, GameTables? tables) =>
        player.Buddies.Current.skin_id is > 0 and int worn
            ? worn
            : tables?.All<GameData_ModelAvatar>().Values.FirstOrDefault(row => row.buddyId == $"{player.Buddies.current}"
                && row.defaultModel == 1 && (row.disposition & 1 << player.Profile.disposition) != 0)?.ID ?? 0;

    /// <param name="tables">For the player's card, which shows his clothes.</param>
    static Dictionary<string, object> Describe(Player player, Section sections, GameTables? tables = null)
    {
        Profile profile = player.Profile;
        Clearance.Rank rank = player.Part<Clearance.Rank>();
        Dictionary<string, object> data = [];
        if (sections.HasFlag(Section.Summary))
        {
            data["SUMMARY_DATA"] = new
            {
                profile.name,
                rank.level,
                profile.disposition,
                buddy_create_time = profile.createTime,
                profile.portrait,
                profile.box,
                sel_skinid = SkinOf(player, tables),
                profile.loginTime,
                profile.offTime,
                profile.titleId,
                comval = Buddies.Rating(player),
            };
        }
        if (sections.HasFlag(Section.Buddies) || sections.HasFlag(Section.Team))
        {
            data["BUDDY_LIST"] = player.Buddies.list;
            data["CUR_BUDDYID"] = player.Buddies.current;
        }
        if (sections.HasFlag(Section.Team)) data["TEAM_DATA"] = new { TEAM_LIST = Teams.Describe(player) };
        if (sections.HasFlag(Section.Talents))
        {
            data["TALENT_DATA"] = player.Buddies.talents.Select(talents => new
            {
                buddy_id = talents.Key,
                talent_data = talents.Value,
            });
        }
        if (sections.HasFlag(Section.Simple))
            data["SIMPLE_DATA"] = new { rank.ability, rank.skill, rank.experience, like_num = profile.likeNum };
        if (sections.HasFlag(Section.Positions)) data["COMPOSITE_DATA"] = player.Buddies.positions;
        if (sections.HasFlag(Section.Equipment))
        {
            data["NEWEQUIP_DATA"] = player.Buddies.list.SelectMany(Equipment.Worn).Select(player.Inventory.Find)
                .Where(item => item != null);
        }
        return data;
    }

    public static object GetSummaries(Call call) => new
    {
        DATA = call.Numbers("list").Take(200).Select(call.Database.FindPlayer).Where(player => player != null)
            .Select(player => Brief(player!)),
    };

    /// <summary>The fields that lists of players share; each list reads those it knows.</summary>
    public static object Brief(Player player) => new
    {
        user_id = player.Id,
        user_name = player.Profile.name,
        lvl = player.Part<Clearance.Rank>().level,
        sel_skinid = player.Buddies.Current.skin_id,
        player.Profile.portrait,
        player.Profile.box,
        player.Profile.loginTime,
        player.Profile.offTime,
        comval = Buddies.Rating(player),
    };

    public static object GetPortraits(Call call)
    {
        ServerTable table = call.Tables.Server("Portrait");
        Profile profile = call.Player.Profile;
        var mine = new { list = Portraits(call), profile.portrait, profile.box };
        if (call.Number("version") == table.Version) return new { PORTRAIT = mine };
        return new { PORTRAIT = mine, CONF_DATA = new { svrVersion = table.Version, portrait = table.Rows } };
    }

    /// <summary>
    /// Those that the player was given, those of the three natures, the faces of his buddies, and the frame of the month card.
    /// </summary>
    static IEnumerable<int> Portraits(Call call)
    {
        HashSet<string?> faces =
            [.. call.Player.Buddies.list.Select(buddy => call.Tables.Find<GameData_Character>(buddy.base_characterid)?.icon)];
        IEnumerable<int> frame = Cards.HadMonthCard(call) ? [call.Tables.Config("GLOBAL_CONFIG_VIP_PORTRAIT")] : [];
        return call.Player.Profile.portraits.Union(frame).Union(
            call.Tables.Rows<ServerData_Portrait>().Where(row => row.def > 0 || faces.Contains(row.res)).Select(row => row.id));
    }

    /// <summary>What a new player shows: the nature that she was given, or else his face.</summary>
    public static int FirstPortrait(Call call)
    {
        string? face = call.Tables.Find<GameData_Character>(call.Player.Buddies.Current.base_characterid)?.icon;
        ServerData_Portrait? own = call.Tables.Rows<ServerData_Portrait>().FirstOrDefault(row => row.res == face);
        if (own?.def >= 0)
            own = call.Tables.Rows<ServerData_Portrait>().FirstOrDefault(row => row.def == call.Player.Profile.disposition);
        return own?.id ?? 0;
    }

    public static object? SetPortrait(Call call)
    {
        int portrait = call.Number("id1"), box = call.Number("id2");
        Profile profile = call.Player.Profile;
        Check(portrait, profile.portrait);
        Check(box, profile.box);
        profile.portrait = portrait;
        profile.box = box;
        return null;

        void Check(int id, int shown)
        {
            if (id == 0 || id == shown || Portraits(call).Contains(id)) return;
            throw new Refusal(Code.NotAllowed, $"portrait {id} is not owned");
        }
    }

    public static object? Like(Call call)
    {
        Player other = call.Database.Player(call.Number("recvUserId"));
        if (call.Player.Part<Tally>().Add(call.World, "like:" + other.Id, Period.Day) > 1)
            throw new Refusal(Code.LimitReached, "one like a day");
        other.Profile.likeNum++;
        return null;
    }
}
