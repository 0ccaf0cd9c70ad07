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

    /// <summary>Each text is a player's name, his line, his greeting, a guild's name and its notice, wherever those are shown.</summary>
    [Fact]
    public void No_text_of_a_stranger_means_anything_to_a_screen()
    {
        using RealGame game = new("veteran");
        game.UntilGate();
        int me = game.Master.UserID, guild = UI_Guild.MyGuild!.id, friend = Friends.ListFriend[0].friend_id, asking = Friends.RequestLists[0].user_id;
        foreach (string text in Texts)
        {
            Plant(text);
            foreach ((CHAT_TYPE channel, int to) in ((CHAT_TYPE, int)[])[(CHAT_TYPE.Line, 0), (CHAT_TYPE.Guild, guild), (CHAT_TYPE.Person, me),
                (CHAT_TYPE.Bubble, me)])
                foreach (int from in (int[])[friend, asking]) Hear(channel, from, text, to, name: text);
            Chat.Network_NotifyMsgReceived(new() { Type = (int)NOTIFY_TYPE.GuildNotify, Playload = $$"""{"receiver_list":[{{friend}}],"op":3,"purview":2}""" });
            Look(static () => { });
            foreach (string sample in (string[])["UI_Guild__log", "UI_Guild__requests", "UI_Guild__search", "UI_Guild__rank",
                "UI_PopPlayerInfo", "UI_CityNearPlayer"])
                Look(() => game.Sample(sample));
            Look(() => game.Sample("UI_Guild"));
            Look(() => UI_Guild.Shown!.uiScript_pageMyInfo.CallBack_memberKick(friend, text));
            Look(() => game.Sample("UI_ChatBubble"));
            Look(() => game.Sample("UI_Chat__addFriend"));
            UI_Chat chat = UI_Chat.Shown!;
            foreach (Action page in (Action[])[chat.CB_switchWorld, chat.CB_switchPrivate, chat.CB_switchFriend, chat.CB_switchGuild]) Look(page);
            // The system line with his name is no link.
            Assert.False(chat.uiCtrl_Msg.Rows.Any(static row => row.Line!.IsSystemMessage() && row.uiCollider_hyperLink.Object.Active), text);
        }

        void Plant(string text)
        {
            game.Server.Run(world =>
            {
                foreach (int id in (int[])[friend, asking]) world.Database.Player(id).Profile.name = text;
                Server.Guilds.Guild mine = Server.Guilds.Of(world.Database, me)!;
                (mine.name, mine.note, mine.score) = (text, text, int.MaxValue / 2);
                world.Database.Player(me).Part<Server.Friends.Circle>().requests = [new(asking, text, world.Seconds)];
            });
            foreach (int id in (int[])[friend, asking]) Singleton<PlayerManager>.Get().GetPlayerAsync(id, null, force: true);
            Friends.Proto_getFriendList(false, Friends.Proto_Friend__getRequestList);
            game.Settle();
        }

        void Look(Action show)
        {
            show();
            game.Settle();
            foreach (Label label in SceneSingleton<GUIRoot>.Get().Object.GetComponentsBelow<Label>().Where(static label => label.HasMarkup))
            {
                string shown = label.Text.Replace("[10F0F0]", "");
                Assert.False(shown.Contains("[ff0000]") || shown.Contains("[facade]") || shown.Contains("[violet]") || shown.Contains("[-][-]")
                    || shown.Contains('\u202E') || shown.Length > 1100, $"{label}: {label.Text}");
            }
        }
    }
}
