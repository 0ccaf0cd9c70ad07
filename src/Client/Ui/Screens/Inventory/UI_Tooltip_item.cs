using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>
/// Tells what an item is, where it comes from and what can be done with it. Shops and the market sell through it.
/// </summary>
public sealed partial class UI_Tooltip_item : UIBase
{
    public delegate void OnButtonClick(int someId);

    /// <summary>Looks of the layout.</summary>
    const string _STATE_NORMAL = "normal", _STATE_GIFT = "gift", _STATE_CORE = "core", _STATE_GEM = "gem", _STATE_SHOP = "shop",
        _STATE_EXCHANGE = "exchange", _STATE_SHARE = "share", _STATE_TRADE = "trade", _STATE_NORMAL_COIN = "coin";
    const int _NUMBER_RARE = 6;
    const int _HEIGHT_GOTO_BG_1 = 646, _HEIGHT_GOTO_BG_2 = 572, _HEIGHT_GOTO_PANEL_CLIP_1 = 530, _HEIGHT_GOTO_PANEL_CLIP_2 = 456;
    const int _Y_GOTO_LIST_1 = -17, _Y_GOTO_LIST_2 = 20, _Y_ADD_TO_1 = 220, _Y_ADD_TO_2 = 183, _STEP_Y_GOTO = -106;
    const int _INTERVAL_DESC = -1, _INTERVAL_SKILL = 0, _NAME_TYPE_CHANGE_WIDTH = 270;

    public Transform uiTrans_all;
    public UIStateController uiScript_state;
    /// <summary>Two places for the name: beside other things, and over the whole width.</summary>
    public SceneObject uiObj_name1, uiObj_name2;
    public Label uiLabel_name1, uiLabel_name2, uiLabel_own, uiLabel_level;
    public SceneObject[] uiArrObj_rare = new SceneObject[_NUMBER_RARE];
    public Sprite uiSprite_icon;
    [Optional] public Component_itemAddOn? uiScript_iconAddOn;
    /// <summary>One below the other.</summary>
    public Label uiLabel_attribute, uiLabel_intro, uiLabel_desc;
    public SceneObject uiObj_skill;
    public Label uiLabel_skillCd, uiLabel_skillEffect;
    public SceneObject uiObj_buttons, uiObj_upgrade, uiObj_break, uiObj_btnPreview, uiObj_btnBuy;
    public SceneObject[] uiArrObj_btnUpgrade = [];
    public SceneObject uiObj_goto;
    public Sprite uiSprite_gotoBg;
    public Panel uiPanel_goto;
    public BoxCollider uiCollider_goto;
    public Transform uiTrans_gotoList, uiTrans_gotoAddTo;

    /// <summary>Buys; set by whoever opened the tooltip for that.</summary>
    [NotAuthored] public OnButtonClick? CallBack_onButtonClick;

    readonly List<UIComponent_toolTip_goto> _listComponent = [];
    ProtoData_Item? _item;
    bool _isFromShop, _isFromTrade;
    int _someId = -1;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Tooltip_item__setContent)cmd_setContent);
        registerDelegateFunc((UICmd_UI_Tooltip_item__setShopContent)cmd_setShopContent);
        registerDelegateFunc((UICmd_UI_Tooltip_item__setGuildShopContent)cmd_setGuildShopContent);
        registerDelegateFunc((UICmd_UI_Tooltip_item__setTradeContent)cmd_setTradeContent);
    }

    public override void Init()
    {
        base.Init();
        uiObj_name1.Active = uiObj_name2.Active = uiObj_goto.Active = uiObj_btnPreview.Active = false;
        foreach (Label label in (ReadOnlySpan<Label>)[uiLabel_name1, uiLabel_name2, uiLabel_own, uiLabel_level,
            uiLabel_intro, uiLabel_desc,
            uiLabel_skillCd, uiLabel_skillEffect])
        {
            label.Text = "";
        }
        CallBack_onButtonClick = null;
        _isFromShop = false;
        _someId = -1;
        ReleaseLinks();
    }

    protected override void Update()
    {
        base.Update();
        UpdateCountdown();
    }

    void cmd_setContent(ProtoData_Item? in_item) => Show(in_item, false, false);

    bool Show(ProtoData_Item? item, bool fromShop, bool fromTrade)
    {
        if (item is null) return false;
        _item = item;
        _isFromShop = fromShop;
        _isFromTrade = fromTrade;
        refresh();
        return true;
    }

    void refresh()
    {
        if (_item?.Csv is not { } row) return;
        var type = (EnumItemType)row.itemType;
        bool isEquip = UIComponent_item.IsEquipType(row.itemType);
        uiLabel_own.Text = GetItemhaveString(row, out bool alreadyHave);
        if (type == EnumItemType.Exp) uiLabel_own.Text = "";
        if (type == EnumItemType.Skin)
        {
            uiObj_btnPreview.Active = true;
            Transform buy = uiObj_btnBuy.Transform;
            buy.LocalPosition = buy.LocalPosition with { X = -uiObj_btnPreview.Transform.LocalPosition.X };
        }
        ShowName(row);
        uiLabel_level.Text = isEquip
            ? Localization.Get("Code_UI__Level") + _item.level.ToString(CultureInfo.InvariantCulture)
            : "";
        uiLabel_attribute.Text = isEquip ? AttributeText(_item, type) : "";
        ShowTexts(row, ShowCoreSkill(row, type));
        bool isBelowLimit = _item.level < GLMisc.GetEquipCoreLevelBreakLimit(row.ID, _item.level);
        uiObj_upgrade.Active = isBelowLimit;
        uiObj_break.Active = !isBelowLimit;
        refreshState(type, row.ID);
        if (uiScript_state.currentStateName != _STATE_SHARE) refresh_goto(row);
        makeUiAtCenter();
        EnableButtons(row, type, isEquip);
        if (type is EnumItemType.Portrait or EnumItemType.Skin) GLMisc.SetButtonEnable(uiObj_btnBuy, !alreadyHave, false);
    }

    void ShowName(GameData_Item row)
    {
        uiLabel_name1.Text = uiLabel_name2.Text = row.name;
        uiObj_name1.Active = uiLabel_name1.Width < _NAME_TYPE_CHANGE_WIDTH;
        uiObj_name2.Active = !uiObj_name1.Active;
        for (int i = 0; i < uiArrObj_rare.Length; i++) uiArrObj_rare[i].Active = i + 1 == row.rare;
        UIComponent_item.SetItemIcon(row, uiSprite_icon, uiScript_iconAddOn);
    }

    static string AttributeText(ProtoData_Item item, EnumItemType type)
    {
        List<VecInt2> bonuses = [];
        if (!UIComponent_item.IsGemType((int)type)) bonuses.Add(GLMisc.GetEquipCoreAttributeBonus(item));
        else
            foreach (int line in (ReadOnlySpan<int>)[item.attr1, item.attr2, item.attr3])
                if (line > 0) bonuses.Add(GLMisc.GetEquipGemLineAttributeBonus(line, item.level));
        return string.Concat(bonuses.Where(static bonus => bonus.x >= 0)
            .Select(static bonus => GLMisc.GetAttributeDesc(bonus.x, bonus.y) + "\n"));
    }

    static float TopOf(Label label) => label.Transform.LocalPosition.Y;
    static void SetTop(Transform at, float top) => at.LocalPosition = at.LocalPosition with { Y = top };

    /// <summary>False when the item has no skill to tell of.</summary>
    bool ShowCoreSkill(GameData_Item row, EnumItemType type)
    {
        uiLabel_skillEffect.Text = "";
        GameData_EquipCore? core = type is EnumItemType.CoreAttack or EnumItemType.CoreLife
            ? GLMisc.GetEquipCoreDataOfItemCsvId(row.ID)
            : null;
        GameData_Skill? skill = core is null ? null : Singleton<DataHub>.Get().GetData<GameData_Skill>(core.skillId);
        uiObj_skill.Active = skill is not null;
        if (skill is null) return false;
        SetTop(uiObj_skill.Transform, BelowAttributes(_INTERVAL_SKILL));
        uiLabel_skillCd.Text = skill.cd < 1 ? ""
            : string.Format(Localization.Get("UI_Character_v2_equipCore__choose__cd"),
            (skill.cd / 1000f).ToString(CultureInfo.InvariantCulture) + Localization.Get("Code_UI_character_sec"));
        string effect = GLMisc.ParseSkillEffectText(0, skill.descEffect), gain = GLMisc.GetCoreGainDesc(row.ID);
        if (gain.Length > 0) effect += $"\n{Localization.Get("UI_DungeonGain_bonus")}\n{gain}";
        uiLabel_skillEffect.Text = effect + "\n";
        return true;
    }

    float BelowAttributes(int interval) =>
        TopOf(uiLabel_attribute) + (uiLabel_attribute.Text.Length == 0 ? 0 : interval - uiLabel_attribute.Height);

    void ShowTexts(GameData_Item row, bool hasSkill)
    {
        SetTop(uiLabel_intro.Transform, !hasSkill ? BelowAttributes(_INTERVAL_DESC)
            : uiObj_skill.Transform.LocalPosition.Y + TopOf(uiLabel_skillEffect) - uiLabel_skillEffect.Height + _INTERVAL_DESC);
        uiLabel_intro.Text = row.intro.Replace('^', '\n');
        SetTop(uiLabel_desc.Transform, TopOf(uiLabel_intro) - uiLabel_intro.Height + _INTERVAL_DESC);
        uiLabel_desc.Text = row.desc.Replace('^', '\n');
    }

    void refreshState(EnumItemType type, int id) => uiScript_state.SetState(ChooseState(type, id));

    string ChooseState(EnumItemType type, int id)
    {
        if (_isFromShop) return _STATE_SHOP;
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Package))
        {
            if (UIMgr.GetUI<UI_Package>(Name_UI.UI_Package)?.IsInShareState() == true) return _STATE_SHARE;
            if (UI_Tooltip_exchange.IsCanUsedToExchange(id)) return _STATE_EXCHANGE;
            if (type == EnumItemType.Gift) return _STATE_GIFT;
            if (UIComponent_item.IsEquipType((int)type)) return UIComponent_item.IsGemType((int)type) ? _STATE_GEM : _STATE_CORE;
        }
        if (_isFromTrade) return _STATE_TRADE;
        return UI_Shop.DictShopCoins.ContainsKey(id) && GLMisc.IsNowAtCity() ? _STATE_NORMAL_COIN : _STATE_NORMAL;
    }

    void refresh_goto(GameData_Item row)
    {
        ReleaseLinks();
        string[] links = row.gotoUI.Split('|'), texts = row.getDesc.Split('|');
        bool isPrologue = SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType == WorldType.Debut
            && Singleton<MessageManager>.Get().LineID == -1;
        uiObj_goto.Active = !isPrologue && row.getDesc.Length > 0 && links.Length == texts.Length
            && uiScript_state.currentStateName is not (_STATE_SHOP or _STATE_TRADE);
        if (!uiObj_goto.Active) return;
        setGotoParam(uiScript_state.currentStateName == _STATE_NORMAL);
        for (int i = 0; i < texts.Length; i++)
        {
            if (GLMisc.GetUIComponent<UIComponent_toolTip_goto>(Name_UIComponent.UIComponent_toolTip_goto,
                uiTrans_gotoAddTo) is not { } link)
            {
                continue;
            }
            link.Object.Name = Name_UIComponent.UIComponent_toolTip_goto;
            link.Init(texts[i], links[i]);
            _listComponent.Add(link);
            link.Transform.LocalPosition = new Vector3(0, (_listComponent.Count - 1) * _STEP_Y_GOTO, 0);
        }
    }

    // The list is as high as the window beside it, which has buttons in most looks.
    void setGotoParam(bool isNormal)
    {
        int height = isNormal ? _HEIGHT_GOTO_BG_2 : _HEIGHT_GOTO_BG_1;
        int clip = isNormal ? _HEIGHT_GOTO_PANEL_CLIP_2 : _HEIGHT_GOTO_PANEL_CLIP_1;
        uiSprite_gotoBg.Height = height;
        SetTop(uiTrans_gotoList, isNormal ? _Y_GOTO_LIST_2 : _Y_GOTO_LIST_1);
        uiPanel_goto.ClipRegion = uiPanel_goto.ClipRegion with { W = clip };
        uiCollider_goto.Size = uiCollider_goto.Size with { Y = clip };
        SetTop(uiTrans_gotoAddTo, isNormal ? _Y_ADD_TO_2 : _Y_ADD_TO_1);
        if (uiSprite_gotoBg.GetComponent<BoxCollider>() is not { } box) return;
        box.Size = box.Size with { Y = height };
        box.Center = box.Center with { Y = -height / 2f };
    }

    void ReleaseLinks()
    {
        foreach (UIComponent_toolTip_goto link in _listComponent) GLMisc.ReleaseUIComponent(link);
        _listComponent.Clear();
    }

    void makeUiAtCenter()
    {
        Vector3 center = WidgetBounds.Of(uiTrans_all, uiTrans_all).Center;
        uiTrans_all.LocalPosition = new Vector3(-center.X, -center.Y, uiTrans_all.LocalPosition.Z);
    }

    void EnableButtons(GameData_Item row, EnumItemType type, bool isEquip)
    {
        bool canAct = _item!.itemId > 0 || UI_Shop.DictShopCoins.ContainsKey(row.ID);
        foreach (BoxCollider box in uiObj_buttons.GetComponentsBelow<BoxCollider>()) box.IsOn = canAct;
        if (!isEquip) return;
        int last;
        if (UIComponent_item.IsGemType((int)type))
        {
            if (GLMisc.GetLevelDataOfEquipGem(row.ID) is [.., var gem]) last = gem.level;
            else last = -1;
        }
        else if (GLMisc.GetLevelDataOfEquipCore(row.ID) is [.., var core]) last = core.level;
        else last = -1;
        if (last != -1 && _item.level != last) return;
        foreach (SceneObject button in uiArrObj_btnUpgrade) GLMisc.SetButtonEnable(button, false, false);
    }

    public void CB_close() => closeMe();

    public void CB_exchange()
    {
        if (_item?.Csv is not { } row
            || Singleton<DataHub>.Get().GetData<GameData_ItemExchange>(row.exchangeId) is not { } exchange)
        {
            return;
        }
        UI_Tooltip_exchange.OpenExchangeTip(exchange.itemId);
        closeMe();
    }

    public void CB_use() => GoOn(Name_UI.UI_Tooltip_use, UIMgr.CmdUI<UICmd_UI_Tooltip_use__setContent>.Send.Invoke);

    public void CB_coinGoShop()
    {
        if (_item is null || !UI_Shop.DictShopCoins.TryGetValue(_item.cItemId, out VecInt2? offer)
            || !HelperGotoUI.CheckSystemIsOpen(EnumSystemOpen.Shop))
        {
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Shop);
        UIMgr.CmdUI<UICmd_UI_Shop__openType>.Send(offer.x, offer.y);
        closeMe();
    }

    public void CB_share()
    {
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Package);
        if (_item is not null) UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat)?.CallBack_insertShareItem(_item);
        closeMe();
    }

    public void CB_enhance()
    {
        if (_item?.Csv is not { } row) return;
        if (UIComponent_item.IsGemType(row.itemType))
            GoOn(Name_UI.UI_Character_equipGem_upgrade, UIMgr.CmdUI<UICmd_UI_Character_equipGem_upgrade__setContent>.Send.Invoke);
        if ((EnumItemType)row.itemType is not (EnumItemType.CoreAttack or EnumItemType.CoreLife)) return;
        if (_item.level < GLMisc.GetEquipCoreLevelBreakLimit(row.ID, _item.level))
        {
            GoOn(Name_UI.UI_Character_equipCore_upgrade,
                UIMgr.CmdUI<UICmd_UI_Character_equipCore_upgrade__setContent>.Send.Invoke);
        }
        else GoOn(Name_UI.UI_Character_equipCore_break, UIMgr.CmdUI<UICmd_UI_Character_equipCore_break__setContent>.Send.Invoke);
    }

    public void CB_reroll()
    {
        if (UIComponent_item.IsGemType(_item?.Csv?.itemType ?? 0))
            GoOn(Name_UI.UI_Character_equipGem_reroll, UIMgr.CmdUI<UICmd_UI_Character_equipGem_reroll__setContent>.Send.Invoke);
    }

    public void CB_preview()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_SkinShow);
        UIMgr.CmdUI<UICmd_UI_SkinShow__setContent>.Send(_item!, false, _shopData);
    }

    /// <summary>Hands the item over to another screen.</summary>
    void GoOn(string screen, Action<ProtoData_Item?> setContent)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
        setContent(_item);
        closeMe();
    }

    /// <summary>How many of an item the player has, or whether at all of what there is only one of.</summary>
    public static string GetItemhaveString(GameData_Item? in_itemData, out bool alreadyHave)
    {
        alreadyHave = false;
        if (in_itemData is null || !Singleton<PlayerManager>.Valid()) return "";
        var type = (EnumItemType)in_itemData.itemType;
        if (type is not (EnumItemType.Portrait or EnumItemType.Skin))
            return Belongings.HeldText(in_itemData.ID);
        alreadyHave = Singleton<DataHub>.Get().GetData<GameData_ItemEffect>(in_itemData.ID) is { } effect
            && (type == EnumItemType.Portrait
                ? GLMisc.CheckPortraitIsOwn(effect.value)
                : UI_ChangeAvatar.IsSkinUnlocked(effect.value));
        return Localization.Get(alreadyHave ? "UI_LevelResult__haveYes" : "UI_LevelResult__haveNo");
    }
}
