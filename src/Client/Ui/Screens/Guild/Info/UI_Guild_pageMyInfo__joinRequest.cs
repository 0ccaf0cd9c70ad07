/*
 * Lists the applicants and accepts or rejects them, singly or together. FetchApplicants renews the
 * ids behind the red dot, then the open page, then calls its caller back. A single answer goes
 * through Handled, which takes the applicant off without a fetch; accepting several or rejecting
 * all fetches the list anew.
 */
namespace Kazro.Client.Ui;

/// <summary>Who wants to join the guild.</summary>
public sealed class UI_Guild_pageMyInfo__joinRequest : GuildPage
{
    public SceneObject uiObj_btnAcceptAll, uiObj_btnRejectAll;
    public UICtrl_guildJoinRequest uiCtrl_guildJoinRequest;

    /// <summary>
    /// Set when an acceptance is sent, so that CB_close rebuilds the member page even if the answer
    /// is still under way.
    /// </summary>
    bool _anyAccept;

    /// <summary>Fetches the applications, for the red dot and for the window if it is open.</summary>
    public static void Proto_Guild__joinRequestList() => FetchApplicants(static _ => { });

    static void FetchApplicants(Action<ProtoData_Guild__joinRequestList[]> fetched) =>
        ServerRequest.Send<Proto_Guild__joinRequestList>(Net.Proto_Guild__joinRequestList.GetUrl(), body =>
        {
            HintObject_Guild__joinRequest.RefreshJoinRequestUserId(body.DATA);
            UI_Guild.Shown?.uiScript_pageMyInfo.uiScript_joinRequest.RefreshList(body.DATA);
            fetched(body.DATA ?? []);
        });

    public override void Init()
    {
        // Both buttons stay hidden until the list arrives and RefreshList shows them.
        _anyAccept = uiObj_btnAcceptAll.Active = uiObj_btnRejectAll.Active = false;
        Proto_Guild__joinRequestList();
    }

    public void RefreshList(ProtoData_Guild__joinRequestList[]? applicants)
    {
        uiObj_btnAcceptAll.Active = uiObj_btnRejectAll.Active = true;
        uiCtrl_guildJoinRequest.RefreshData(applicants);
        EnableButtons();
    }

    public void CB_acceptAll() => proto_Guild__joinRequestAccept(uiCtrl_guildJoinRequest.GetAllUserInfo());

    public void CB_rejectAll() =>
        Ask<Proto_Guild__joinRequestRejectAll>(Proto_Guild__joinRequestRejectAll.GetUrl(),
            static _ => Proto_Guild__joinRequestList());

    public void CB_close()
    {
        Object.Active = false;
        if (_anyAccept) Window?.uiScript_pageMyInfo.Init();
    }

    public void CallBack_accept(int userId, string userName) => proto_Guild__joinRequestAccept(new() { [userId] = userName });

    public void CallBack_reject(int userId) =>
        ServerRequest.Send<Proto_Guild__joinRequestReject>(Proto_Guild__joinRequestReject.GetUrl(), _ => Handled([userId]),
            new List<int> { userId });

    /// <param name="users">Their names, by id.</param>
    void proto_Guild__joinRequestAccept(Dictionary<int, string> users)
    {
        if (users.Count == 0) return;
        _anyAccept = true;
        List<int> ids = [.. users.Keys];
        ServerRequest.Send<Proto_Guild__joinRequestAccept>(Proto_Guild__joinRequestAccept.GetUrl(), body =>
        {
            // DATA names the applicants who could not be taken in. Ids that were not asked for are
            // filtered out first, because looking up their names would throw.
            string[] failed = [.. (body.DATA ?? []).Where(users.ContainsKey).Select(id => users[id])];
            if (failed.Length > 0) UI_FloatText.Say("UI_Guild__notifyJoinFail", $" {string.Join(' ', failed)} ");
            // One applicant leaves the list whether or not he is among the failed. Several are
            // compared with a fresh list instead.
            if (ids.Count == 1) Handled(ids);
            else FetchApplicants(left => TellIfFull(left, ids));
        }, ids);
    }

    /// <summary>Of many, only those had room who aren't listed any more.</summary>
    static void TellIfFull(ProtoData_Guild__joinRequestList[] left, List<int> accepted)
    {
        // If 5, 7 and 9 were accepted and the fresh list still holds 9, the message appears, once
        // however many are left.
        if (Array.Exists(left, one => accepted.Contains(one.user_id))) UI_FloatText.Tell("FloatText__server10264");
    }

    void Handled(List<int> userIds)
    {
        // Done before the window is checked, because the red dot is kept up while the window is
        // closed too.
        HintObject_Guild__joinRequest.RemoveJoinRequestUserId(userIds);
        if (Window is null) return;
        uiCtrl_guildJoinRequest.CallBack_removeUserIds(userIds);
        EnableButtons();
    }

    /// <summary>Without applicants there is nothing to answer.</summary>
    void EnableButtons()
    {
        // Has to be worked out after the list has changed, so RefreshList and Handled call this
        // last.
        bool anyone = uiCtrl_guildJoinRequest.GetCount() > 0;
        GLMisc.SetButtonEnable(uiObj_btnAcceptAll, anyone, false);
        GLMisc.SetButtonEnable(uiObj_btnRejectAll, anyone, false);
    }
}
