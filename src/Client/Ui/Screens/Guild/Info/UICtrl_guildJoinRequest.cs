namespace Kazro.Client.Ui;

/// <summary>The applicants of the guild.</summary>
public sealed class UICtrl_guildJoinRequest() : WindowedList<UIComponent_guildJoinRequest,
    ProtoData_Guild__joinRequestList>(pitch: 148, rows: 6, rowsInView: 2.3f)
{
    public SceneObject uiObj_nobody;

    public void RefreshData(ProtoData_Guild__joinRequestList[]? applicants)
    {
        ResetPanelPosition();
        Rebuild((applicants ?? []).Where(static applicant => applicant is not null));
        uiObj_nobody.Active = GetCount() == 0;
    }

    /// <summary>The names of those who have a row now, by id.</summary>
    public Dictionary<int, string> GetAllUserInfo() =>
        Rows.Reverse().DistinctBy(static row => row.UserId).ToDictionary(static row => row.UserId, static row => row.UserName);

    public void CallBack_removeUserIds(List<int> userIds)
    {
        Replace(_listItemData.Where(applicant => !userIds.Contains(applicant.user_id)));
        if (GetCount() < _SHOW_SIZE) ResetPanelPosition();
        uiObj_nobody.Active = GetCount() == 0;
    }

    protected override int IdOf(ProtoData_Guild__joinRequestList applicant) => applicant.user_id;

    protected override void Fill(UIComponent_guildJoinRequest row, ProtoData_Guild__joinRequestList applicant, int index) =>
        row.Init(applicant);
}
