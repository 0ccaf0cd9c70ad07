namespace Kazro.Client.Players;

/// <summary>Players want to join the guild, and the player may let them.</summary>
public sealed class HintObject_Guild__joinRequest : HintObjectLeaf
{
    const int ViceMaster = 2, GuildMaster = 3;

    static readonly List<int> _listJoinRequestUserId = [];

    public static void RefreshJoinRequestUserId(ProtoData_Guild__joinRequestList[]? in_arrRequest)
    {
        _listJoinRequestUserId.Clear();
        _listJoinRequestUserId.AddRange((in_arrRequest ?? []).OfType<ProtoData_Guild__joinRequestList>()
            .Select(request => request.user_id).Distinct());
        InstigateAll();
    }

    public static void RemoveJoinRequestUserId(IReadOnlyList<int> in_userIds)
    {
        _listJoinRequestUserId.RemoveAll(in_userIds.Contains);
        InstigateAll();
    }

    public override bool CheckState() =>
        MyGuild is { guildUserInfo.purview: ViceMaster or GuildMaster } && _listJoinRequestUserId.Count > 0;
}
