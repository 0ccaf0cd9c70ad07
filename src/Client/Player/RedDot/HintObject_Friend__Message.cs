namespace Kazro.Client.Players;

/// <summary>Unread words of a friend, other than the one being talked to.</summary>
public sealed class HintObject_Friend__Message : HintObjectLeaf
{
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Friend) && Singleton<MessageManager>.Get().HasNewFriendMessage(NowTalkingTo());

    internal static int NowTalkingTo() => UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat)?.GetNowTalkingUserId() ?? -1;
}
