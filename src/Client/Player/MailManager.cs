namespace Kazro.Client.Players;

/// <summary>The mailbox, fetched again every ten minutes.</summary>
public sealed class MailManager : IDisposable
{
    public List<ProtoData_Mail_BaseInfo> GetData { get; } = [];
    public List<ProtoData_Mail_BaseInfo> GetUnRead { get; } = [];
    /// <summary>Read, with items still to take.</summary>
    public List<ProtoData_Mail_BaseInfo> GetreadButNotRecive { get; } = [];
    public List<ProtoData_Mail_BaseInfo> GetRead { get; } = [];
    public int Page_Total { get; private set; }
    public int Mail_Total { get; private set; }

    public void GetMailList(Action? in_action) { }
    public void Refresh(Action? in_action) => GetMailList(in_action);
    public void ReadMail(int mailId, int mailtype) { }
    public void Receive(int mailId, int mailtype) { }
    public void ReceiveALL() { }
    public void DelMail(int mailId, int mailtype) { }
    public void DelMailAll() { }
    /// <summary>Has the server send a prepared mail.</summary>
    public void Send(int mailId) { }
    public void InitData(IEnumerable<ProtoData_Mail_BaseInfo>? list) { }

    public void Dispose() { }
}
