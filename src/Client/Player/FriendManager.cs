namespace Kazro.Client.Players;

/// <summary>The friends of the signed-in player, and who wants to become one.</summary>
public sealed class FriendManager : IDisposable
{
    /// <summary>Those online first.</summary>
    public List<ProtoData_Friend_Info> ListFriend { get; private set; } = [];
    public List<ProtoData_Friend_getRequestList> RequestLists { get; private set; } = [];

    public bool IsFriend(int in_userId) => false;
    public bool IsFriendSpecialInterest(int in_userId) => false;
    public void changeFriendSpecialInterest(int in_userId, int in_interest) { }
    public void SetSendFriendgift(int friendid, int in_flag) { }
    public void SetReceFriendgift(int friendid, int in_flag) { }
    public void RemoveFriend(int friendid) { }
    public void AddNewFriend(ProtoData_Friend__acceptRequest in_data) { }
    public void AddNewFriend(ProtoData_Friend_Info in_friendInfo) { }

    public void SaveRecentChatPlayerId(List<int>? in_listId, List<string>? in_listName) { }
    public List<MRFL> LoadRecentChatPlayerId() => [];

    public void Proto_getFriendList(bool in_fromLogin, Action? in_action) => in_action?.Invoke();
    public void Proto_Friend__getRequestList() { }
    public void DeleteFriend(int friendid) { }
    public void AddSpecialInterest(int friendid) { }
    public void RemoveSpecialInterest(int friendid) { }

    /// <summary>Takes a notice about friendship; gives its type, and the user whose conversation changes its place.</summary>
    public (string Type, int UserId) ProcessFriendNotify(string? in_data, int in_userId) => ("", 0);

    public void Dispose() { }
}
