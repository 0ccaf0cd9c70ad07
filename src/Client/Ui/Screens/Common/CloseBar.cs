namespace Kazro.Client.Ui;

/// <summary>Where leaving a screen leads to.</summary>
public enum EnumBackIndex { Cancel = -1, Root, Current }

/// <summary>The bar at the top of a screen: ways out, and how much the player has of what the screen asks for.</summary>
public sealed class CloseBar : Component
{
    /// <summary>Stands for the main view where going back takes the name of a screen.</summary>
    public const string SCENE_ROOT_SIGN = "BackToRoot";
    const string SKIPTO_DIR = "图鉴/";
    const int _ITEM_COUNT = 4;

    /// <summary>The screen above when not set.</summary>
    [Optional] public UIBase? uiBase_main;
    public SceneObject uiObj_itemNode;
    [Optional] public SceneObject? uiObj_btnClose, uiObj_btnSetting, uiObj_btnSkipTo;
    public UICtrl_CloseBarItem[] arrCtrl_itemList = [];
    /// <summary>The items counted, by ascending id.</summary>
    public List<int> arrItemID = [];
    /// <summary>A button for the settings in place of the one that closes all.</summary>
    public bool canSetting;
    /// <summary>A button that opens an entry of the codex.</summary>
    public bool canSkipTo;
    [NotAuthored] public bool hideBtnClose;
    public string dramaName = "";

    protected override void OnCreated()
    {
        if (uiBase_main == null) uiBase_main = GetComponentAbove<UIBase>();
        Signals.Subscribe<Signal_Item__Change>(callBack_itemChange);
        Signals.Subscribe<Signal_Player__MasterDataChangeStamina>(callBack_staminaChange);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_Item__Change>(callBack_itemChange);
        Signals.Unsubscribe<Signal_Player__MasterDataChangeStamina>(callBack_staminaChange);
    }

    protected override void OnStarted() => Init();

    public void Init()
    {
        // From a team's room the chat only leads back into the room.
        bool isTeamChat = uiBase_main != null && uiBase_main.PrefabName == Name_UI.UI_Chat
            && (Singleton<MultiGroupPlayManager>.Get().InTeam || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam_TeamRoom));
        if (uiObj_btnClose != null) uiObj_btnClose!.Active = !isTeamChat && !hideBtnClose && !canSetting;
        if (uiObj_btnSetting != null) uiObj_btnSetting!.Active = canSetting;
        if (uiObj_btnSkipTo != null) uiObj_btnSkipTo!.Active = canSkipTo && !hideBtnClose;
        int own = uiBase_main == null ? 0 : OwnItem(uiBase_main.PrefabName);
        if (!arrItemID.Contains(own)) Add(own);
        FillSlots();
    }

    static int OwnItem(string screen) => screen switch
    {
        Name_UI.UI_TaskDelegate => GlobalConfig.ITEM_CSV_ID_DELECOIN,
        Name_UI.UI_Trade => GlobalConfig.ITEM_CSV_ID_TRADEPOINT,
        Name_UI.UI_Chapter or Name_UI.UI_LevelEntrance or Name_UI.UI_LevelEntrance_Random or Name_UI.UI_Activity =>
            GlobalConfig.ITEM_CSV_ID_STAMINIA,
        Name_UI.UI_Character_equipCore_upgrade or Name_UI.UI_Character_equipGem_upgrade or Name_UI.UI_Character_skill
            or Name_UI.UI_Character_equipCore_break => GlobalConfig.ITEM_CSV_ID_GOLD,
        Name_UI.UI_Character_equipGem_reroll => GlobalConfig.ITEM_CSV_ID_REROLLSTONE,
        _ => 0,
    };

    void Add(int id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(id) is { } item && item.itemType != (int)EnumItemType.Hide)
            arrItemID.Add(id);
    }

    void FillSlots()
    {
        arrItemID.Sort();
        uiObj_itemNode.Active = arrItemID.Count > 0;
        for (int i = 0; i < _ITEM_COUNT && i < arrCtrl_itemList.Length; i++)
        {
            if (i < arrItemID.Count) arrCtrl_itemList[i].Init(arrItemID[i]);
            arrCtrl_itemList[i].Object.Active = i < arrItemID.Count;
        }
        uiObj_itemNode.GetComponent<Arrangement>()?.Arrange();
    }

    /// <summary>Counts other items. Without a list the bar stays as it is until the next one.</summary>
    public void RefreshTopItemList(int[]? in_itemList)
    {
        arrItemID.Clear();
        if (in_itemList is null) return;
        foreach (int id in in_itemList) Add(id);
        FillSlots();
    }

    UICtrl_CloseBarItem? SlotOf(int id)
    {
        int slot = arrItemID.IndexOf(id);
        return slot >= 0 && slot < arrCtrl_itemList.Length ? arrCtrl_itemList[slot] : null;
    }

    void callBack_itemChange(int cItemId) => SlotOf(cItemId)?.Refresh();
    void callBack_staminaChange(int newNum, int oldNum) => SlotOf(GlobalConfig.ITEM_CSV_ID_STAMINIA)?.ShowStamina(newNum);

    public void CB_back()
    {
        UISound.Play("ui/Play_ui_mainmenu_click_se_21");
        if (uiBase_main == null) return;
        if (UIMgr.GetUI<UI_Chapter>(uiBase_main.PrefabName) is { NowPanel: 1 } chapter)
            chapter.CallBack_backToSelection();
        else Leave(EnumBackIndex.Current);
    }

    public void CB_close()
    {
        UISound.Play("ui/Play_ui_mainmenu_click_se_19");
        if (uiBase_main != null) Leave(EnumBackIndex.Root);
    }

    public void CB_setting() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Setting);

    public void CB_skipTo()
    {
        if (dramaName.Length > 0) HelperGotoUI.Go(SKIPTO_DIR + dramaName, true);
    }

    // A new roll of a gem that was neither taken nor given up would be lost.
    void Leave(EnumBackIndex target)
    {
        if (UIMgr.GetUI<UI_Character_equipGem_reroll>(uiBase_main!.PrefabName) is not { IsComfirm: false })
        {
            GoOn(target);
            return;
        }
        UI_PopConfirm.Ask(Localization.Get("Code_UI_PopConfirm__content_gemReroll"), () => GoOn(target), prefersNo: true);
    }

    void GoOn(EnumBackIndex target)
    {
        if (UIMgr.AwaitsScene) return;
        if (target == EnumBackIndex.Root) UIMgr.CmdUI<UICmd_BackUI>.Send(SCENE_ROOT_SIGN);
        if (target == EnumBackIndex.Current) UIMgr.CmdUI<UICmd_BackUI>.Send(uiBase_main!.PrefabName);
    }
}
