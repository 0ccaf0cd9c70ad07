using Kazro.Protocol;
using Kazro.Server;
using static Kazro.Game.Tests.People;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Game.Tests;

/// <summary>What others do is told by notices, which make the game ask for more.</summary>
public sealed class NoticeTests : IDisposable
{
    readonly LosingLink _web = new();
    readonly RealGame _game = new("veteran");

    public NoticeTests() => _game.UntilGate();

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Fact]
    public void However_many_come_the_player_can_press_on()
    {
        const int Flood = 300, MostRequests = 30;
        int me = _game.Master.UserID, before = _web.Count;
        _game.Server.Run(world =>
        {
            int stranger = Singleton<FriendManager>.Get().ListFriend[0].friend_id;
            for (int i = 0; i < Flood; i++)
            {
                foreach (NOTIFY_TYPE type in (NOTIFY_TYPE[])[NOTIFY_TYPE.Mail, NOTIFY_TYPE.HireComplete, NOTIFY_TYPE.TitleNotify])
                    world.Gate.Notify(me, type);
                world.Gate.Notify(me, NOTIFY_TYPE.Friend, $$"""{"userId":{{stranger}},"friendId":{{me}},"data":"{\"type\":\"0\"}"}""");
                world.Gate.Notify(me, NOTIFY_TYPE.GuildNotify, """{"sender":0,"receiver_list":[],"op":5,"purview":1}""");
                world.Gate.Notify(me, NOTIFY_TYPE.GuildNotify,
                    $$"""{"sender":{{stranger}},"receiver_list":[{{me}},{{stranger}}],"op":3,"purview":{{1 + i % 2}}}""");
                world.Gate.Send(me, Cmd.GateScTeamInvite,
                    new GATE_SC_TeamInvite { UserID = stranger, TeamID = 7, Token = i + 1 });
            }
        });
        bool wasBlocked = false;
        double end = _game.Platform.Seconds + 10;
        _game.Until(() =>
        {
            wasBlocked |= WaitNetShowMgr.BlocksInput;
            return _game.Platform.Seconds > end;
        });
        Assert.False(wasBlocked);
        Assert.InRange(_web.Count - before, 6, MostRequests);
        Assert.True(_game.IsOpen(Name_UI.UI_GVETeam_InviteTip));
    }
}
