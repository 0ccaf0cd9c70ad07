namespace Kazro.Client.Players;

/// <summary>Players who want to join the guild.</summary>
public sealed class HintObject_Guild__joinRequest : HintObjectLeaf
{
    public static void RefreshJoinRequestUserId(ProtoData_Guild__joinRequestList[]? in_arrRequest) { }
    public static void RemoveJoinRequestUserId(IReadOnlyList<int> in_userIds) { }

    public override bool CheckState() => false;
}
