namespace Kazro.Client.Ui;

/// <summary>The members of a chat group, its master first.</summary>
public sealed class UICtrl_Chat__pageGroup() : RowList<UIComponent_chat_groupMember>(columns: 1, stepX: 0, stepY: 114)
{
    /// <param name="members">Their roles, by user.</param>
    public void RefreshData(IDictionary<int, int> members, ICollection<int> online)
    {
        ClearComponent();
        int[] masters = [.. members.Keys.Where(id => members[id] == UI_Chat__pageGroup.MasterRole).Reverse()];
        foreach (int userId in masters.Concat(members.Keys.Except(masters).Order()))
            AddRow(userId)?.Init(userId, masters.Contains(userId), online.Contains(userId));
    }

    /// <summary>Somebody without a row has just entered.</summary>
    public void RefreshMemberStatus(IEnumerable<int> userIds, int status)
    {
        foreach (int userId in userIds)
        {
            if (_listComponent.FindLast(row => row.UserId == userId) is { } row) row.RefreshOnlineStatus(status);
            else AddRow(userId)?.Init(userId, isAdmin: false, isOnline: true);
        }
    }
}
