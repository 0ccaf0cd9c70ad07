using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>Levels a buddy with experience items, and shows beforehand what they will make of it.</summary>
public sealed class UI_Character_attribute : CharacterPage, IMaterialPage
{
    const float NothingGained = 0.4f;
    const string MaxLevelText = "UI_Character_v2__attribute_maxLevel", LastLevelText = "Character_lastLevel";

    public BuddyFigure uiScript_figure;
    public UIScript_equipChoose uiScript_choose;
    public RiseBanner uiScript_rise;
    /// <summary>Leads to what lifts the limit.</summary>
    public SceneObject uiObj_btnAwake;
    public SceneObject uiObj_btnConfirm, uiObj_itemList, uiObj_maxLevel;
    public Label uiLabel_level, uiLabel_maxLevel, uiLabel_exp, uiLabel_maxLevelText;
    public Sprite uiSprite_exp, uiSprite_expAdd;
    /// <summary>By attribute key.</summary>
    public Label[] uiArrLabel_now = [], uiArrLabel_after = [];

    Buddy? _buddy;
    int _oldLevel = -1;
    /// <summary>The buddy's experience by the latest answer, until it is shown.</summary>
    int? _currentExp;

    static UI_Character_attribute? Opened => UIMgr.GetUI<UI_Character_attribute>(Name_UI.UI_Character_attribute);

    int MaxLevel => GLMisc.GetBuddyMaxLevel(_buddy, _buddy!.Awaken);
    bool IsFullyAwake => _buddy?.Awaken >= UI_Character_awake.AWAKEN_MAX_LEVEL;
    string LimitText => Text(IsFullyAwake ? LastLevelText : MaxLevelText);
    int ExpAfter => _buddy!.Exp + uiScript_choose.GetExpOfChoosedItem();
    int LevelAfter => Math.Max(_buddy!.Level, Math.Min(MaxLevel, GLMisc.GetBuddyLevel(_buddy.ID, ExpAfter)));

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Character_attribute__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        _buddy = null;
        GLMisc.SetButtonEnable(uiObj_btnConfirm, false, false);
        uiScript_choose.Init();
        uiScript_figure.ShowModel(false);
        uiSprite_expAdd.Object.Active = uiObj_maxLevel.Active = uiObj_itemList.Active = false;
    }

    // Before the screen below is drawn anew.
    protected override void showEndProcess()
    {
        base.showEndProcess();
        uiScript_figure.ShowModel(false);
        TakeExp();
    }

    public override void Term()
    {
        TakeExp();
        base.Term();
    }

    public void CB_close() => closeMe();

    public void CB_breakTip() => UI_PopConfirm.Tell(LimitText);

    public void CB_awake()
    {
        if (_buddy is null) return;
        uiScript_figure.ShowModel(false);
        Open(Name_UI.UI_Character_awake);
        UIMgr.CmdUI<UICmd_UI_Character_awake__setContent>.Send(_buddy);
    }

    // Awakened meanwhile, the buddy may rise further.
    public override void BackRefreshUI()
    {
        uiScript_figure.Reveal();
        refresh();
    }

    public void CB_oneKeyPut()
    {
        if (_buddy is null) return;
        // the server leaves what goes beyond the cap in the bag
        uiScript_choose.ChooseFor(GLMisc.GetBuddyLevelExp(_buddy.ID, MaxLevel) - ExpAfter, ExpItems());
        RefreshChoice();
    }

    public void CB_comfirm()
    {
        if (_buddy is null || uiScript_choose.GetNowChoose().Count == 0 || _currentExp is not null || !checkIsPress()) return;
        uiScript_choose.PlayConsumeEffect();
        foreach (VecLongInt chosen in uiScript_choose.GetNowChoose().ToArray())
            if (GLMisc.GetItem(_buddy.OwnerPlayer, chosen.x)?.Csv is not null) Proto_Buddy__upgrade(_buddy, chosen.x, chosen.y);
    }

    public void CallBack_ItemChooseAdd(int in_index)
    {
        if (_buddy is null) return;
        if (LevelAfter >= MaxLevel)
        {
            UI_FloatText.Tell(Name_FloatText.ExpFull);
            return;
        }
        uiScript_choose.CallBack_ItemChooseAdd(in_index);
        RefreshChoice();
    }

    public void CallBack_ItemChooseRemove() => RefreshChoice();

    static List<ProtoData_Item> ExpItems() => UIScript_equipChoose.Stacks(Bag.GetItemOfType(EnumItemType.ExpItem));

    void cmd_setContent(Buddy? in_buddy)
    {
        if (in_buddy?.BindChar == null) return;
        _buddy = in_buddy;
        refresh();
    }

    void refresh()
    {
        if (_buddy?.BindChar == null) return;
        uiObj_itemList.Active = _buddy.Level < MaxLevel;
        uiObj_maxLevel.Active = !uiObj_itemList.Active;
        uiLabel_maxLevelText.Text = LimitText;
        uiObj_btnAwake.Active = !IsFullyAwake;
        uiScript_figure.Show(_buddy, GLMisc.GetAwakenData(_buddy));
        uiScript_choose.Refresh_list(ExpItems());
        RefreshChoice();
    }

    void RefreshChoice()
    {
        refreshAttributeDetail(_buddy!);
        uiScript_choose.Refresh_chooseInfo();
        setExpAddBar(_buddy!);
    }

    void refreshAttributeDetail(Buddy buddy)
    {
        bool counts = _oldLevel >= 0;
        if (counts && _oldLevel < buddy.Level)
        {
            PlayEffect("eff_UI_shengji01", uiScript_figure.uiTrans_feet, Layers.UICharacter);
            UISound.Play("ui/Play_ui_mainmenu_click_140");
            uiScript_figure.Cheer();
            uiScript_rise.Show("Character_risen", _oldLevel, buddy.Level);
        }
        _oldLevel = buddy.Level;

        int gained = LevelAfter - buddy.Level;
        for (int key = 0; key < uiArrLabel_now.Length; key++)
        {
            RollingNumber.Show(uiArrLabel_now[key],
                GLMisc.GetAttributeValueWithCompositeValue(buddy, (CharacterAttribKey)key, 0, 0), counts);
            RollingNumber.Show(uiArrLabel_after[key],
                GLMisc.GetAttributeValueWithCompositeValue(buddy, (CharacterAttribKey)key, buddy.ID, gained), counts);
            uiArrLabel_after[key].Alpha = gained > 0 ? 1 : NothingGained;
        }
    }

    void setExpAddBar(Buddy buddy)
    {
        int level = Math.Min(LevelAfter, MaxLevel), begin = GLMisc.GetBuddyLevelExp(buddy.ID, level);
        int has = Math.Max(0, ExpAfter - begin), needs = Math.Max(1, GLMisc.GetBuddyLevelExp(buddy.ID, level + 1) - begin);
        bool isFull = level == MaxLevel;
        uiLabel_level.Text = $"{level}";
        uiLabel_maxLevel.Text = $"{MaxLevel}";
        uiLabel_exp.Text = isFull ? "" : $"{has}/{needs}";
        uiSprite_exp.FillAmount = uiSprite_expAdd.FillAmount = isFull ? 1 : has / (float)needs;
        uiSprite_exp.Object.Active = !isFull && ExpAfter == buddy.Exp;
        uiSprite_expAdd.Object.Active = !uiSprite_exp.Object.Active;
    }

    static void Proto_Buddy__upgrade(Buddy buddy, long itemId, int count) =>
        ServerRequest.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl(), body =>
        {
            Bag.UpdateData_numIncrease(body.GET_ITEMLIST);
            Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
            if (Opened is { } page && page._buddy == buddy) page.ShowAnswer(body.ADDEXP?.exp);
            else if (body.ADDEXP is { } added) buddy.Exp = added.exp;
            RefreshHints();
        }, itemId, count, buddy.ID, 0);

    void ShowAnswer(int? exp)
    {
        UISound.Play("ui/Play_ui_mainmenu_click_se_40");
        if (exp is null) return;
        bool isFirst = _currentExp is null;
        _currentExp = exp;
        PlayEffect("eff_UI_jingyanzengjia", uiSprite_exp.Transform.Parent!);
        if (!isFirst) return;
        GLMisc.SetButtonEnable(uiObj_btnConfirm, false, false);
        BeginTask(ShowUpgradeTip());
    }

    // Each stack has an answer of its own; the buddy rises once, after the last.
    IEnumerator ShowUpgradeTip()
    {
        do yield return null;
        while (WaitNetShowMgr.IsWaiting);
        if (!TakeExp()) yield break;
        uiScript_choose.Init();
        refresh();
    }

    bool TakeExp()
    {
        if (_currentExp is not { } exp) return false;
        _currentExp = null;
        _buddy!.Exp = exp;
        return true;
    }
}
