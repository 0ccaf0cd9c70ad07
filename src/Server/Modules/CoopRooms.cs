using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The requests about co-op rooms and battle rooms that go over HTTP; the rooms themselves live at the gate and the battle
/// server.
/// </summary>
static class CoopRooms
{
    public static object? Create(Call call)
    {
        int activity = call.Number("actId"), level = call.Number("lvl");
        bool open = call.Number("public") == 1;
        string password = call.Text("pwd");
        if (password.Length > 24) throw new Refusal(Code.BadRequest, "too long a password");
        ServerData_Activity dungeon = Activities.Get(call, activity);
        if (dungeon.max_player < 2) throw new Refusal(Code.BadRequest, $"activity {activity} isn't played together");
        if (call.Player.Part<Clearance.Rank>().level < dungeon.level_limit)
            throw new Refusal(Code.NotYet, $"the player's rank is too low for a room of activity {activity}");
        int player = call.Player.Id;
        call.Push(gate => gate.Rooms.Create(player, activity, open, level, password));
        return null;
    }

    public static object? SetReady(Call call)
    {
        call.World.Gate.Rooms.SetReady(call.Player.Id);
        return null;
    }

    public static object Continue(Call call)
    {
        call.World.Gate.Rooms.Continue(call);
        return new { TEAM_CONTINUE = new { result = 1 } };
    }

    /// <summary>Whom the player could invite: those he has met lately, which here are all.</summary>
    public static object Recent(Call call) => new
    {
        DATA = call.Database.FindPlayers("", 30).Where(id => id != call.Player.Id).OrderBy(id => call.World.Gate.Find(id) == null)
            .Select(call.Database.Player).Select(Profiles.Brief),
    };

    public static object? Report(Call call)
    {
        call.World.Log(
            $"player {call.Player.Id} reports player {call.Number("targetID")} for cheating in level {call.Number("sceneID")}");
        return null;
    }

    public static object None(Call call) => new { ROOM_INFO_LIST = Array.Empty<object>() };

    public static object NotHere(Call call) => throw new Refusal(Code.NotAllowed, "rooms of this kind are no longer made");

    /// <summary>Argument: the room that the player was admitted to.</summary>
    public static object Join(Call call)
    {
        BossRoom? room = call.World.Battles.FindBoss(call.Argument(0));
        if (room is not { Over: false } || !room.Awaits(call.Player.Id))
            throw new Refusal(Code.NotAllowed, "no such room waits for the player");
        return new { ROOM_INFO = new { roomId = room.Name, roomAddr = call.World.Battles.Address } };
    }
}
