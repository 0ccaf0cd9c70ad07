namespace Kazro.Client.Ui;

/// <summary>A mail in the mailbox's list.</summary>
public sealed class UIComponent_mail : UIComponentBase
{
    const int Unread = 0, Read = 1, Taken = 2;
    const int TitleWidth = 280;

    public Label _uiobjLabel_Title, _uiobjLabel_Source;
    public SceneObject _uiobj_NewFlag, _uiobj_OldFlag, _uiObjSprite_NotReceive, _uiobj_Select;
    /// <summary>Of title and sender, before the mail is read and after.</summary>
    public Color UnreadColor = Color.White, ReadColor = new(84 / 255f, 84 / 255f, 84 / 255f);

    /// <summary>The mailbox's own record: what one side changes, the other sees.</summary>
    public ProtoData_Mail_BaseInfo Mail { get; private set; } = new();

    public int Mail_ID => Mail.id;
    public bool IsOpen => _uiobj_Select.Active;
    public bool HasItemsWaiting => Mail is { itemlist.Length: > 0, status: < Taken };

    public override void Reset() { }

    public void Init(ProtoData_Mail_BaseInfo mail)
    {
        Mail = mail;
        setMailTitle(_uiobjLabel_Title, mail.title, TitleWidth);
        _uiobjLabel_Source.Text = SenderOf(mail);
        Close();
    }

    public void CB_OnClickOpen()
    {
        if (Mail.status == Unread)
        {
            Singleton<MailManager>.Get().ReadMail(Mail.id, Mail.type);
            Mail.status = Read;
        }
        UIMgr.GetUI<UI_Mail>(Name_UI.UI_Mail)?.OpenMail(this);
        SetMail(isOpen: true);
    }

    public void Close() => SetMail(isOpen: false);

    public void CB_Receive() => Singleton<MailManager>.Get().Receive(Mail.id, Mail.type);

    public void CallBackReceive()
    {
        Mail.status = Taken;
        SetMail(IsOpen);
    }

    /// <summary>Whether the mail has done its duty and isn't one that stays.</summary>
    public bool IsDelete() =>
        Mail.read_display != 1 && Mail is { itemlist: null, status: >= Read } or { itemlist: [] } or { status: >= Taken };

    public static string SenderOf(ProtoData_Mail_BaseInfo mail) =>
        Localization.Get("UI_Mail_Sender") + StrangerText.Plain(mail.sender_name);

    /// <summary>As much of a title as has room, with ".." for the rest.</summary>
    public static void setMailTitle(Label label, string title, int maxWidth)
    {
        label.Text = title = StrangerText.Plain(title);
        if (label.Width <= maxWidth) return;
        int fits = 0;
        for (int next = 1; next <= title.Length; next++)
        {
            if (char.IsHighSurrogate(title[next - 1])) continue;
            label.Text = title[..next];
            if (label.Width > maxWidth) break;
            fits = next;
        }
        label.Text = title[..fits] + "..";
    }

    void SetMail(bool isOpen)
    {
        bool isUnread = Mail.status == Unread;
        _uiobj_Select.Active = isOpen;
        _uiobj_NewFlag.Active = isUnread;
        _uiobj_OldFlag.Active = !isUnread;
        _uiObjSprite_NotReceive.Active = HasItemsWaiting;
        _uiobjLabel_Title.Color = _uiobjLabel_Source.Color = isUnread || isOpen ? UnreadColor : ReadColor;
    }
}
