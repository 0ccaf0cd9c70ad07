namespace Kazro.Client.Players;

public sealed class HintObject_Friend__Request : HintObjectLeaf
{
    public override bool CheckState() => IsOpen(EnumSystemOpen.Friend) && Singleton<FriendManager>.Get().RequestLists.Count > 0;
}
