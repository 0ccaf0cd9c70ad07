namespace Kazro.Client.Ui;

/// <summary>Uses so many of a held item. It closes at once: the answer needs nothing of it.</summary>
public sealed class UI_Tooltip_use : UIBase
{
    const int _X_BTN_USE_POS_ORI = 382, _MAX_OPEN_ONE_TIME = 20;
    const int BuddyEffect = 2, ShardEffect = 4;

    public UIComponent_item uiComponent_item;
    public Label uiLabel_name, uiLabel_ownHaveNum, uilabel_desc;
    public InputField uiInput_useCount;
    public SceneObject uiObj_numberChangeNode;
    public Transform uiTrans_btnUse;

    ProtoData_Item? _item;
    int _useCount = 1;

    public static void Offer(int itemCsvId)
    {
        if (Singleton<PlayerManager>.Get().Master.PackageSubSystem.GetItemOfCsvId(itemCsvId) is not { } held) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_use);
        UIMgr.CmdUI<UICmd_UI_Tooltip_use__setContent>.Send(held);
    }

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Tooltip_use__setContent)cmd_setContent);
        registerDelegateFunc((UICmd_UI_Tooltip_use__setFixNumber)cmd_setFixNumber);
    }

    public override void Init()
    {
        base.Init();
        uiLabel_ownHaveNum.Text = uilabel_desc.Text = "";
        GLMisc.SetLocalX(uiTrans_btnUse, _X_BTN_USE_POS_ORI);
        _useCount = 1;
    }

    void cmd_setContent(ProtoData_Item? in_item)
    {
        if (in_item is null) return;
        _item = in_item;
        uiObj_numberChangeNode.Active = true;
        refresh();
    }

    void cmd_setFixNumber(int in_number)
    {
        if (_item?.Csv is null) return;
        uiObj_numberChangeNode.Active = false;
        GLMisc.SetLocalX(uiTrans_btnUse, 0);
        _useCount = in_number;
        refresh();
        uiComponent_item.uiLabel_number.Text = $"{in_number}";
    }

    void refresh()
    {
        if (_item?.Csv is not { } row) return;
        uiComponent_item.Init(_item);
        uiComponent_item.BottomTextWhite();
        uiLabel_name.Text = row.name;
        uiLabel_ownHaveNum.Text = Belongings.HeldText(row.ID);
        uilabel_desc.Text = row.desc.Replace('^', '\n');
        SetCount(_useCount);
    }

    void SetCount(int count) => uiInput_useCount.SetQuietly($"{_useCount = count}");

    void Choose(int count) { if (_item is not null) SetCount(Math.Min(count, Math.Min(_item.itemNum, _MAX_OPEN_ONE_TIME))); }

    public void CB_minus() { if (_item is not null) SetCount(Math.Max(_useCount - 1, 1)); }
    public void CB_plus() => Choose(_useCount + 1);
    public void CB_max() => Choose(_MAX_OPEN_ONE_TIME);
    public void CB_min() => SetCount(1);
    public void CallBack_inputConfirm() => Choose(Math.Max(0, GLMisc.ToInt(uiInput_useCount.Value)));
    public void CB_close() => closeMe();

    public void CB_use()
    {
        if (_item is null || _useCount < 1 || !IsVisible) return;
        Use(_item.itemId, _useCount, _item.Csv?.itemType == (int)EnumItemType.Gift);
        closeMe();
    }

    static void Use(long itemId, int count, bool isGift) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Package_consume>(Proto_Package_consume.GetUrl(), (body, answer) =>
        {
            if (body.RESULT == Code.OwnedAlready)
                UI_FloatText.Tell(Name_FloatText.CommonUse, Localization.Get("Code_UIComponent_item__forceuse2"));
            else if (body.RESULT == Code.NoRoomForUse)
                UI_FloatText.Tell(Name_FloatText.CommonUse, Localization.Get("Code_UIComponent_item__forceuse3"));
            else if (body.RESULT == Code.NeedsConfirmation)
                UI_PopConfirm.Ask(Localization.Get("Code_UIComponent_item__forceuse"), UseAnyway);
            else if (Belongings.Accepted(body, answer)) Take(body, false);

            void UseAnyway() =>
                ServerRequest.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl(),
                    used => Take(used, true), itemId, count, 0, 1);

            void Take(Proto_Package_consume used, bool wasConfirmed)
            {
                TakeAnswer(used, wasConfirmed);
                if (isGift) Singleton<EveryDayTaskManager>.Get().RefreshCards();
            }
        }, itemId, count, 0, 0);

    static void TakeAnswer(Proto_Package_consume body, bool wasConfirmed)
    {
        Belongings.GetThenPay(body.GET_ITEMLIST, body.USE_ITEMLIST);
        if (wasConfirmed || body.GET_ITEMLIST is { Length: > 0 }) Belongings.ShowReceived(body.GET_ITEMLIST);
        if (body.UN_BUDDY?.buddyData?.buddyid is > 0 and int buddy)
        {
            if (!wasConfirmed) ShowBuddy(buddy);
            PackageSystem.Proto_regetPlayerBuddyInfo(null);
        }
        UISound.Play("ui/Play_ui_mainmenu_click_se_libao");
    }

    static void ShowBuddy(int buddyId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ItemEffect> effects);
        foreach (GameData_ItemEffect effect in effects)
        {
            if (effect.type is not (BuddyEffect or ShardEffect) || effect.value != buddyId
                || Belongings.Row(effect.ID) is not { } item)
            {
                continue;
            }
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_RewardShow);
            UIMgr.CmdUI<UICmd_UI_RewardShow__SetContent>.Send(item);
        }
    }
}
