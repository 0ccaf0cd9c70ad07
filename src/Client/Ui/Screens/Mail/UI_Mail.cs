namespace Kazro.Client.Ui;

/// <summary>The mailbox: the mails at the left, the open one at the right.</summary>
public sealed class UI_Mail : UIBase
{
    const int RowX = 10, FirstRowY = 251, RowStep = 127, TitleWidth = 824, SenderMargin = 40, _ATTACH_POSITIION_OFFSET = -7;
    const int ItemsPerLine = 5, FirstItemX = -322, ItemStepX = 254, ItemStepY = 244;

    public Panel uiPanel_mailContent;
    public Transform uiTrans_addTo, uiobj_ItemAddTo;
    public Label uiobjLabe_AllMailCout, uiobjLabe_notReadCout, uilanbel_Title, uilanbel_Time,
        uilanbel_Content, uilanbel_Sender_name;
    public Sprite uisprite_BgSender;
    public SceneObject uiobj_Mail, uiobj_Nothing, uiobj_OpenMailRoot, uiobj_EmptyRoot, uiObj_Attach;
    public SceneObject uiobj_GetItem, uiobj_BtnDel, uiobj_BtnGetAll, uiobj_BtnDelAll;

    /// <summary>
    /// The unread ones, those whose items wait, the read ones: as they were when the rows were made. A row keeps its place.
    /// </summary>
    readonly List<UIComponent_mail> _rows = [];
    readonly List<UIComponent_item> _uiComponentItemList = [];
    UIComponent_mail? _openMail;

    public IReadOnlyList<UIComponent_mail> Rows => _rows;

    static MailManager Mails => Singleton<MailManager>.Get();

    static int Listed => Mails.GetUnRead.Count + Mails.GetreadButNotRecive.Count + Mails.GetRead.Count;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Mail__RushData)cmd_RushData);
        registerDelegateFunc((UICmd_UI_Mail__Revoce)cmd_Revoce);
        registerDelegateFunc((UICmd_UI_Mail__Del)DropGone);
        registerDelegateFunc((UICmd_UI_Mail__DelAll)install);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Mail__Read>(OnRead);
    }

    public override void Init()
    {
        base.Init();
        Mails.Refresh(() =>
        {
            if (this.IsAlive() && IsVisible) install();
        });
    }

    public void CB_Receive() => _openMail?.CB_Receive();
    public void CB_ReceiveALL() => Mails.ReceiveALL();
    public void CB_DelMailAll() => AskToDelete("UI_Mail_IsDelAllMail", Mails.DelMailAll);

    public void CB_DelMail() => AskToDelete("UI_Mail_IsDelMail", () =>
    {
        if (_openMail?.Mail is { } mail) Mails.DelMail(mail.id, mail.type);
    });

    public void OpenMail(UIComponent_mail row)
    {
        CloseMail();
        _openMail = row;
        ProtoData_Mail_BaseInfo mail = row.Mail;
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_mailContent, 0);
        uiobj_OpenMailRoot.Active = true;
        uiobj_EmptyRoot.Active = false;
        uilanbel_Time.Text = Misc.Timestamp2FormattedString(mail.created_at, "yyyy/M/d HH:mm:ss");
        UIComponent_mail.setMailTitle(uilanbel_Title, mail.title, TitleWidth);
        uilanbel_Sender_name.Text = UIComponent_mail.SenderOf(mail);
        uisprite_BgSender.Width = uilanbel_Sender_name.Width + SenderMargin;
        uilanbel_Content.Text = mail.content.Replace('^', '\n');
        GLMisc.SetLocalY(uiObj_Attach.Transform,
            uilanbel_Content.Transform.LocalPosition.Y - uilanbel_Content.Height + _ATTACH_POSITIION_OFFSET);
        ShowItems(mail.itemlist ?? []);
        ShowTaken(!row.HasItemsWaiting);
        ShowCounts(_rows.Count);
    }

    static void AskToDelete(string question, Action delete)
    {
        UISound.Play("ui/Play_ui_mainmenu_click_129");
        UI_PopConfirm.Ask(Localization.Get(question), delete, prefersNo: true);
    }

    void install()
    {
        CloseMail();
        foreach (UIComponent_mail row in _rows) GLMisc.ReleaseUIComponent(row);
        _rows.Clear();
        foreach (ProtoData_Mail_BaseInfo mail in (ProtoData_Mail_BaseInfo[])[.. Mails.GetUnRead,
            .. Mails.GetreadButNotRecive, .. Mails.GetRead])
        {
            if (GLMisc.GetUIComponent<UIComponent_mail>(Name_UIComponent.UIComponent_mail, uiTrans_addTo) is not { } row)
                continue;
            row.Object.Name = $"{Name_UIComponent.UIComponent_mail}_{_rows.Count}";
            row.Init(mail);
            _rows.Add(row);
        }
        RowsChanged();
    }

    void RowsChanged()
    {
        for (int i = 0; i < _rows.Count; i++) _rows[i].Transform.LocalPosition = new Vector3(RowX, FirstRowY - RowStep * i, 0);
        uiobj_Nothing.Active = _rows.Count == 0;
        uiobj_Mail.Active = _rows.Count > 0;
        ShowCounts(Listed);
        setGetBtn();
    }

    void CloseMail()
    {
        foreach (UIComponent_item item in _uiComponentItemList) GLMisc.ReleaseUIComponent(item);
        _uiComponentItemList.Clear();
        _openMail?.Close();
        _openMail = null;
        uiobj_OpenMailRoot.Active = false;
        uiobj_EmptyRoot.Active = true;
    }

    void ShowItems(ProtoData_Mail_Item[] items)
    {
        uiObj_Attach.Active = items.Length > 0;
        // Further lines of items stand above the first, which makes room for them.
        GLMisc.SetLocalY(uiobj_ItemAddTo, Math.Max(0, items.Length - 1) / ItemsPerLine * -ItemStepY);
        for (int i = 0; i < items.Length; i++)
        {
            if (GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, uiobj_ItemAddTo) is not { } cell)
                continue;
            cell.Init(Belongings.Record(items[i].item_id, items[i].item_num, items[i].star, items[i].level));
            cell.BottomTextWhite();
            GLMisc.SetLocalXY(cell.Transform, FirstItemX + i % ItemsPerLine * ItemStepX, i / ItemsPerLine * ItemStepY);
            _uiComponentItemList.Add(cell);
        }
    }

    void ShowTaken(bool isTaken)
    {
        uiobj_GetItem.Active = !isTaken;
        uiobj_BtnDel.Active = isTaken;
        foreach (UIComponent_item item in _uiComponentItemList) GLMisc.SetSpriteEnable(item.Object, !isTaken);
    }

    void ShowCounts(int total)
    {
        cmd_RushData();
        uiobjLabe_AllMailCout.Text = $"/{total}";
    }

    void OnRead(int mailId) => setGetBtn();

    void setGetBtn()
    {
        bool hasItems = Mails.GetreadButNotRecive.Count > 0
            || Mails.GetUnRead.Exists(static mail => mail.itemlist is { Length: > 0 });
        uiobj_BtnGetAll.Active = hasItems;
        uiobj_BtnDelAll.Active = !hasItems && Listed > 0;
        GLMisc.SetButtonEnable(uiobj_BtnDelAll, Mails.GetUnRead.Count == 0, true);
    }

    void cmd_RushData() => uiobjLabe_notReadCout.Text = $"{Mails.GetUnRead.Count}";

    // By what the mailbox still holds: another mail may have been opened while the server answered.
    void DropGone()
    {
        foreach (UIComponent_mail row in _rows.FindAll(static row => !Mails.GetData.Exists(mail => mail.id == row.Mail_ID)))
            Drop(row);
        RowsChanged();
    }

    void cmd_Revoce(List<int> mailids, List<ProtoData_Item> itemlist)
    {
        if (itemlist.Count > 0) Belongings.ShowReceived([.. itemlist], "UI_Mail_MailReward");
        foreach (UIComponent_mail row in _rows.Where(row => mailids.Contains(row.Mail_ID))) row.CallBackReceive();
        // A mail that was refused, or not among them, keeps its button.
        if (_openMail is not null) ShowTaken(!_openMail.HasItemsWaiting);
        if (_openMail?.IsDelete() == true) CloseMail();
        DropGone();
    }

    void Drop(UIComponent_mail row)
    {
        if (row == _openMail) CloseMail();
        _rows.Remove(row);
        GLMisc.ReleaseUIComponent(row);
    }
}
