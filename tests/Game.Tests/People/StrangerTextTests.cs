using Kazro.Protocol;
using static Kazro.Game.Tests.People;

namespace Kazro.Game.Tests;

public sealed class StrangerTextTests
{
    static readonly string[] Texts =
    [
        "[ff0000]赤", "[-][-]", "[[-]ff0000]", "facade", "emo1", "[violet]x", "{0}{1}{", "a|b^c", "[#5|1", "x[#3|1|[ff0000]|1]",
        "\uD83Dx\uDE00", "\u202Eabc\u200F",
        "a\nb\r\tc", "'; DROP TABLE MRCML; --", new string('[', 5000), new string('長', 5000),
    ];

    /// <summary>Of all features, those that show other players or guilds.</summary>
    static readonly string[] Samples = ["UI_Guild__log", "UI_Guild__requests", "UI_Guild__search", "UI_Guild__rank",
        "UI_Guild__bossRank", "UI_PopPlayerInfo", "UI_CityNearPlayer", "UI_GVETeam", "UI_GVETeam_TeamRoom__invite",
        "UI_GVETeam_InviteTip", "UI_GVETeam_Loading", "UI_TaskDelegate__offers", "UI_Rank", "UI_IntegralRankTip",
        "UI_SurvivalRankTip", "UI_TaleStory_rank", "UI_LevelResult__players",];

    /// <summary>
    /// Each text is a player's name, his line, his greeting, a guild's name and its notice, wherever those are shown.
    /// </summary>
    [Fact]
    public void No_text_of_a_stranger_means_anything_to_a_screen()
    {
        using RealGame game = new("veteran");
        game.UntilGate();
        int me = game.Master.UserID;
        int guild = UI_Guild.MyGuild!.id;
        int friend = Friends.ListFriend[0].friend_id;
        int asking = Friends.RequestLists[0].user_id;
        foreach (string text in Texts)
        {
            Plant(text);
            foreach ((CHAT_TYPE channel, int to) in ((CHAT_TYPE, int)[])[(CHAT_TYPE.Line, 0),
                (CHAT_TYPE.Guild, guild), (CHAT_TYPE.Person, me),
                (CHAT_TYPE.Bubble, me)])
            {
                foreach (int from in (int[])[friend, asking]) Hear(channel, from, text, to, name: text);
            }
            Chat.Network_NotifyMsgReceived(new() { Type = (int)NOTIFY_TYPE.GuildNotify, Playload = $$"""{"receiver_list":[{{friend}}],"op":3,"purview":2}""" });
            Look(() => game.Server.Run(world => Server.Broadcasts.Send(world, "guildFounded", Cut(text), Cut(text))));
            foreach (string sample in Samples) Look(() => game.Sample(sample));
            ShowBlocked(text);
            Look(() => game.Sample("UI_Guild"));
            Look(() => UI_Guild.Shown!.uiScript_pageMyInfo.CallBack_memberKick(friend, text));
            Look(() => game.Sample("UI_ChatBubble"));
            Look(() => game.Sample("UI_Chat__addFriend"));
            UI_Chat chat = UI_Chat.Shown!;
            foreach (Action page in (Action[])[chat.CB_switchWorld, chat.CB_switchPrivate,
                chat.CB_switchFriend, chat.CB_switchGuild])
            {
                Look(page);
            }
            // The system line with his name is no link.
            Assert.False(chat.uiCtrl_Msg.Rows.Any(
                static row => row.Line!.IsSystemMessage() && row.uiCollider_hyperLink.Object.Active), text);
        }

        void Plant(string text)
        {
            game.Server.Run(world =>
            {
                foreach (int id in world.Gate.Visitors.Select(static visitor => visitor.Id).Where(id => id != me))
                {
                    world.Database.Player(id).Profile.name = text;
                    world.Gate.NameChanged(id, text, -1);
                }
                Server.Guilds.Guild mine = Server.Guilds.Of(world.Database, me)!;
                mine.name = text;
                mine.note = text;
                mine.score = int.MaxValue / 2;
                world.Database.Player(me).Part<Server.Friends.Circle>().requests = [new(asking, text, world.Seconds)];
            });
            foreach (int id in (int[])[friend, asking]) Singleton<PlayerManager>.Get().GetPlayerAsync(id, null, force: true);
            Friends.Proto_getFriendList(false, Friends.Proto_Friend__getRequestList);
            game.Settle();
        }

        // The server lets nobody have a longer name.
        static string Cut(string text) => text[..Math.Min(text.Length, 24)];

        void ShowBlocked(string text)
        {
            Singleton<BlackListManager>.Get().AddBlackList(asking, text);
            game.Sample("UI_Setting");
            game.Click("BlackList");
            Look(static () => { });
            game.Click("btnDelete");
        }

        void Look(Action show)
        {
            show();
            game.Settle();
            foreach (Label label in SceneSingleton<GUIRoot>.Get()!.Object.GetComponentsBelow<Label>())
            {
                string shown = label.Text;
                bool isMarkedUp = label.HasMarkup
                    && ((string[])["[ff0000]", "[facade]", "[violet]", "[-][-]"]).Any(shown.Contains);
                Assert.False(isMarkedUp || shown.Contains('\u202E') || shown.Split('\n').Any(static line => line.Length > 1100),
                    $"{label}: {shown}");
            }
        }
    }
}
