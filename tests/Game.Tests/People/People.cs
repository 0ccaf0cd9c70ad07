using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Game.Tests;

/// <summary>What the tests of chat, friends and guild do alike.</summary>
static class People
{
    public static MessageManager Chat => Singleton<MessageManager>.Get();
    public static FriendManager Friends => Singleton<FriendManager>.Get();

    /// <summary>What the toast says; empty without one.</summary>
    public static string Toast => UIMgr.GetUI<UI_FloatText>(Name_UI.UI_FloatText)?.uiLabel_text.PlainText ?? "";

    /// <summary>A line, as if it came from the server.</summary>
    public static void Hear(CHAT_TYPE channel, int from, string text, int to = 0, string name = "誰か", long time = 0) =>
        Chat.Network_ChatMsgReceived(new GATE_SC_ChatRecvMsg
        {
            MsgData = new MessageData
            {
                Type = (int)channel,
                UserID = from,
                UserName = name,
                TargetID = to,
                Content = text,
                CreateTime = time
            }
        });

    /// <summary>Types a line and sends it, after the pause that the chat asks for.</summary>
    public static void Say(this RealGame game, string text)
    {
        game.Seconds(3.1);
        game.Click("ChatText");
        game.Type(text);
        game.Click("Send");
    }

    public static void Yes(this RealGame game)
    {
        game.UntilScreen(Name_UI.UI_PopConfirm);
        game.Click("Yes");
        game.UntilNoScreen(Name_UI.UI_PopConfirm);
        game.Settle();
    }

    public static void Close(this RealGame game, string screen)
    {
        game.UntilScreen(screen).closeMe();
        game.UntilNoScreen(screen);
    }

    /// <summary>From a room's chat back to the city.</summary>
    public static void LeaveRoom(this RealGame game)
    {
        game.Close(Name_UI.UI_Chat);
        game.Click("Leave");
        if (game.IsOpen(Name_UI.UI_PopConfirm)) game.Yes();
        game.Until(static () => !Singleton<MultiGroupPlayManager>.Get().InTeam);
        game.UntilNoScreen(Name_UI.UI_GVETeam_TeamRoom);
        if (game.IsOpen(Name_UI.UI_GVETeam)) game.Close(Name_UI.UI_GVETeam);
    }

    public static void UntilToast(this RealGame game, string key, params object[] values) =>
        game.Until(() => Toast == StrangerText.Format(key, values).Replace('^', '\n'), key);

    /// <summary>So many seconds pass for the simulated players.</summary>
    public static void Live(this RealGame game, int seconds)
    {
        for (int i = 0; i < seconds; i++) game.Server.Run(static world => world.Gate.Tick());
    }

    public static void UntilGate(this RealGame game) => game.Until(() =>
    {
        bool isThere = false;
        game.Server.Run(world => isThere = world.Gate.Find(game.Master.UserID) is not null);
        return isThere && Chat.LineID != -1;
    }, "the gate");

    /// <summary>The player has no guild any more, and needn't wait for the next.</summary>
    public static void DropGuild(this RealGame game, int player) => game.Server.Run(world =>
        world.Database.Common.Part<Server.Guilds.Book>().guilds.Remove(Server.Guilds.Of(world.Database, player)!));
}
