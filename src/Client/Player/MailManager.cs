namespace Kazro.Client.Players;

/// <summary>The mailbox, fetched again every ten minutes.</summary>
public sealed class MailManager : IDisposable
{
    const float SecondsBetweenPolls = 600;
    const int FirstPage = 1;
    const int Unread = 0, ReadOnce = 1, Received = 2;
    /// <summary>Refusals that the player has been told of already.</summary>
    static readonly int[] ToldErrors = [Code.NotEnough, Code.LimitReached];

    public MailManager()
    {
        GetMailList(null);
        Poll();
    }

    public List<ProtoData_Mail_BaseInfo> GetData { get; } = [];
    public List<ProtoData_Mail_BaseInfo> GetUnRead { get; } = [];
    /// <summary>Read, with items still to take.</summary>
    public List<ProtoData_Mail_BaseInfo> GetreadButNotRecive { get; } = [];
    public List<ProtoData_Mail_BaseInfo> GetRead { get; } = [];
    public int Page_Total { get; private set; }
    public int Mail_Total { get; private set; }

    /// <param name="in_action">Called in every case.</param>
    public void GetMailList(Action? in_action) => Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl(), body =>
    {
        Page_Total = body.PAGE_TOTAL;
        Mail_Total = body.MAIL_TOTAL;
        InitData(body.MAIL_LIST);
    }, in_action, FirstPage);

    public void Refresh(Action? in_action) => GetMailList(in_action);

    public void ReadMail(int mailId, int mailtype) => Send<Proto_Mail_Read>(Proto_Mail_Read.GetUrl(), _ =>
    {
        if (Find(mailId) is { } mail)
        {
            mail.status = ReadOnce;
            if (!HasItems(mail) && mail.read_display == 0) GetData.Remove(mail);
        }
        Regroup();
        Signals.Find<Signal_Mail__Read>()?.Invoke(mailId);
        UIMgr.CmdUI<UICmd_UI_Mail__RushData>.Send();
    }, null, mailId, mailtype);

    /// <summary>Takes the items of a mail.</summary>
    public void Receive(int mailId, int mailtype) =>
        Send<Proto_Mail_Receive>(Proto_Mail_Receive.GetUrl(), body => Take(body.MAIL_LIST, allOrNothing: true),
            null, mailId, mailtype);

    public void ReceiveALL() =>
        Send<Proto_Mail_ReceiveAll>(Proto_Mail_ReceiveAll.GetUrl(), body => Take(body.MAIL_LIST, allOrNothing: false), null);

    public void DelMail(int mailId, int mailtype) => Send<Proto_Mail_Del>(Proto_Mail_Del.GetUrl(), _ =>
    {
        Remove(mailId);
        Regroup();
        UIMgr.CmdUI<UICmd_UI_Mail__Del>.Send();
    }, null, mailId, mailtype);

    public void DelMailAll() => Send<Proto_Mail_DelAll>(Proto_Mail_DelAll.GetUrl(), body =>
    {
        foreach (ProtoData_DelList deleted in body.MAIL_LIST ?? []) Remove(deleted.id);
        Regroup();
        UIMgr.CmdUI<UICmd_UI_Mail__DelAll>.Send();
    }, null);

    /// <summary>Has the server send a prepared mail.</summary>
    public void Send(int mailId) =>
        ServerRequest.Send<Proto_Mail__clientRequestSend>(Proto_Mail__clientRequestSend.GetUrl(mailId), _ => GetMailList(null));

    /// <summary>Takes the mails in place of those there are.</summary>
    public void InitData(IEnumerable<ProtoData_Mail_BaseInfo>? list)
    {
        ProtoData_Mail_BaseInfo[] mails = [.. list ?? []];  // it may be the list that is cleared now
        GetData.Clear();
        GetUnRead.Clear();
        GetreadButNotRecive.Clear();
        GetRead.Clear();
        foreach (ProtoData_Mail_BaseInfo mail in mails)
        {
            GetData.Add(mail);
            if (mail.status == Unread) GetUnRead.Add(mail);
            else if (mail.status == ReadOnce && HasItems(mail)) GetreadButNotRecive.Add(mail);
            else if (mail.read_display == 1) GetRead.Add(mail);
        }
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    public void Dispose() { }

    void Poll() => GameTimer.Create(GameTimer.TIMER_MAIL, SecondsBetweenPolls, null, () =>
    {
        GetMailList(null);
        Poll();
    });

    /// <summary>Takes over what was received. A mail with something that the player can't hold more of stays as it is.</summary>
    void Take(ProtoData_ReceiveList[]? answer, bool allOrNothing)
    {
        var mailIds = new List<int>();
        var items = new List<ProtoData_Item>();
        int tooMany = 0;
        foreach (ProtoData_ReceiveList mail in answer ?? [])
        {
            if (mail.OVER_ITEMLIST is { Length: > 0 } over)
            {
                tooMany = over[0];
                if (!allOrNothing) continue;
                TellTooMany(tooMany);
                return;
            }
            mailIds.Add(mail.MAIL_ID);
            foreach (ProtoData_Item item in mail.GET_ITEMLIST ?? []) Gather(items, item);
        }
        foreach (ProtoData_Mail_BaseInfo mail in GetData.FindAll(mail => mailIds.Contains(mail.id)))
        {
            mail.status = Received;
            if (mail.read_display == 0) GetData.Remove(mail);
        }
        Regroup();
        UIMgr.CmdUI<UICmd_UI_Mail__Revoce>.Send(mailIds, items);
        TellTooMany(tooMany);
        Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numIncrease(items);
    }

    /// <summary>Things that stack are shown and counted as one.</summary>
    static void Gather(List<ProtoData_Item> items, ProtoData_Item item)
    {
        bool stacks = !UIComponent_item.IsEquipType(item.Csv?.itemType ?? 0);
        if (stacks && items.Find(other => other.cItemId == item.cItemId) is { } stack) stack.itemNum += item.itemNum;
        else items.Add(item);
    }

    static void TellTooMany(int csvId)
    {
        if (csvId > 0)
            UI_FloatText.Tell(Name_FloatText.MailGetMaxTips, Singleton<DataHub>.Get().GetData<GameData_Item>(csvId)?.name ?? "");
    }

    static bool HasItems(ProtoData_Mail_BaseInfo mail) => mail.itemlist is { Length: > 0 };

    ProtoData_Mail_BaseInfo? Find(int id) => GetData.Find(mail => mail.id == id);

    void Remove(int id)
    {
        if (Find(id) is { } mail) GetData.Remove(mail);
    }

    void Regroup() => InitData(GetData);

    static void Send<T>(string url, Action<T> accepted, Action? always, params object[] formArgs) where T : Proto_Base, new() =>
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, errorOrResult) =>
        {
            if (body.RESULT == 1) accepted(body);
            else if (!ToldErrors.Contains(body.RESULT)) Debug.LogError("Response error: " + errorOrResult);
            always?.Invoke();
        }, formArgs);
}
