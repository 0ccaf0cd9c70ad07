namespace Kazro.Client.Battle;

/// <summary>The battle of a whole server's players against one boss.</summary>
public sealed class WorldBossPlayManager : BossPlayManager
{
    public int MaxPlayerNum { get; private set; }
    public int PlayerNum { get; private set; }
    /// <summary>The player has entered the fight that is on, and may come back without another entry.</summary>
    public bool HasJoined { get; private set; }

    public void RequestWorldBossInfo(int activityId, Action? success) =>
        ServerRequest.Send<Proto_Activity_WorldBoss_Info>(Proto_Activity_WorldBoss_Info.GetUrl(activityId), body =>
        {
            if (body.ROOM_INFO is not { } room) return;
            MaxPlayerNum = room.joinMax;
            PlayerNum = room.joinNum;
            HasJoined = room.joined;
            TakeBossInfo(room.initHpStart, room.countStart, room.status);
            success?.Invoke();
        });

    /// <summary>Joins the room, and tells whether that worked.</summary>
    public void EnterRoom(Action<bool> success) =>
        Online.ApiRequest<Proto_room_addIn>(Proto_room_addIn.GetUrl(RoomId), (body, text) =>
        {
            if (body.RESULT == 1)
            {
                Connect(success, body.ROOM_INFO?.roomAddr ?? "", "Code_worldBoss_socketError");
                return;
            }
            success(false);
            Debug.LogError("Response error: " + text);
        });
}
