namespace Kazro.Client.Ui;

/// <summary>
/// What the upgrades of a core and of a gem share: materials are chosen, their level is shown beforehand, and gold is paid.
/// </summary>
public abstract class EquipUpgradePage : CharacterPage, IMaterialPage
{
    protected const string MaxLevelText = "UI_Character_equipCore__upgrade_maxLevel";

    public UIScript_equipChoose uiScript_choose;
    /// <summary>The materials, and what is said in their place when feeding leads no further.</summary>
    public SceneObject uiObj_bottomItemList, uiObj_breakNode;
    public Label uiLabel_name, uiLabel_type, uiLabel_nowLv, uiLabel_totalLv, uiLabel_exp, uiLabel_notice;
    public Sprite uiSprite_exp, uiSprite_expAdd;
    public RiseBanner uiScript_rise;

    /// <summary>The bag's own record.</summary>
    protected ProtoData_Item? _item;
    /// <summary>The experience from each level to the next.</summary>
    int[] _levelExp = [];
    /// <summary>What the one-key choice has added. What he chooses again himself is a new entry of the choice.</summary>
    readonly List<VecLongInt> _chosenForHim = [];

    protected int LastLevel => _levelExp.Length;
    protected bool IsShown => _item is { level: > 0 } && LastLevel > 0;

    /// <summary>
    /// The experience that the choice falls short of the last level by; below 0 when there is more, which would be lost.
    /// </summary>
    protected int ExpMissing =>
        _levelExp.Take(LastLevel - 1).Skip(_item!.level - 1).Sum() - _item.curexp - uiScript_choose.GetExpOfChoosedItem();

    /// <summary>How far feeding can take the item.</summary>
    protected abstract int Cap { get; }

    /// <summary>Why it can't be fed any more.</summary>
    protected abstract string Notice { get; }

    protected abstract int[] LevelExpOf(int itemCsvId);

    protected abstract bool IsMaterial(EnumItemType type);

    /// <summary>Shows what is particular to the item, now and at the level that the choice leads to.</summary>
    protected abstract void ShowItem(ProtoData_Item item, int levelAfter);

    /// <summary>The choice can be paid for.</summary>
    protected abstract void Confirm();

    public abstract void CallBack_ItemChooseAdd(int in_index);

    public override void Init()
    {
        base.Init();
        _item = null;
        _levelExp = [];
        uiObj_breakNode.Active = uiObj_bottomItemList.Active = false;
    }

    public void CallBack_ItemChooseRemove() => refresh_left();

    public void CB_breakTip() => UI_PopConfirm.Tell(Notice);

    public void CB_oneKey()
    {
        if (!IsShown || _item!.level >= LastLevel) return;
        int before = uiScript_choose.GetNowChoose().Count;
        uiScript_choose.ChooseFor(ExpMissing, scanItemNeedShow());
        _chosenForHim.AddRange(uiScript_choose.GetNowChoose().Skip(before));
        refresh_left();
    }

    public void CB_confirm()
    {
        if (!IsShown || uiScript_choose.GetNowChoose().Count == 0 || !checkIsPress()) return;
        if (!uiScript_choose.CallBack_checkGoldEnough(out int price))
        {
            if (Row<GameData_Item>(GlobalConfig.ITEM_CSV_ID_GOLD) is { } gold) EasyBuy.ShowItemNotEnoughNotify([price], [gold]);
        }
        else if (uiScript_choose.GetNowChoose().Exists(IsEquipmentChosenForHim))
            UI_PopConfirm.Ask(Text("Character_feedsEquipment"), "", ConfirmAgain, "", KeepEquipment, prefersNo: true);
        else Confirm();
    }

    protected void cmd_setContent(ProtoData_Item? in_item)
    {
        if (in_item is null || Bag.GetItem(in_item.itemId) is not { } held) return;
        _item = held;
        _levelExp = LevelExpOf(held.cItemId);
        refresh();
    }

    protected void refresh()
    {
        if (!IsShown) return;
        uiObj_breakNode.Active = _item!.level >= Cap;
        uiObj_bottomItemList.Active = !uiObj_breakNode.Active;
        uiLabel_notice.Text = Notice;
        uiScript_choose.Refresh_list(scanItemNeedShow());
        _chosenForHim.Clear();
        refresh_left();
    }

    bool IsEquipmentChosenForHim(VecLongInt chosen) => _chosenForHim.Contains(chosen)
        && (EnumItemType?)Bag.GetItem(chosen.x)?.Csv?.itemType is not (EnumItemType.CoreFood or EnumItemType.GemFood);

    void ConfirmAgain()
    {
        UI_PopConfirm? answered = UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm);
        Confirm();
        // It may ask something else, just where he has pressed.
        if (UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm) != answered) UIMgr.LetBeSeen();
    }

    /// <summary>What else was chosen can then be fed without a question.</summary>
    void KeepEquipment()
    {
        uiScript_choose.uiCtrl_listItem.TakeBack(IsEquipmentChosenForHim);
        refresh_left();
    }

    protected void doItemChooseAdd(int in_index)
    {
        uiScript_choose.CallBack_ItemChooseAdd(in_index);
        refresh_left();
    }

    protected bool checkExpIsFull(int in_extraExp) => Preview(in_extraExp).Level >= Cap;

    /// <summary>Sends the choice; <paramref name="shown"/> runs when the page is still there for the answer.</summary>
    protected void Feed(Action? shown)
    {
        List<VecLongIntInt> materials = [];
        foreach (VecLongInt chosen in uiScript_choose.GetNowChoose())
            if (Bag.GetItem(chosen.x)?.Csv is { } row) materials.Add(new VecLongIntInt(chosen.x, chosen.y, row.itemType));
        uiScript_choose.PlayConsumeEffect();
        ProtoData_Item item = _item!;
        int before = _item!.level;
        UI_Character_equipCore_upgrade.Proto_Equip__upgrade(item, materials, () =>
        {
            if (!this.IsAlive() || !IsVisible) return;
            shown?.Invoke();
            if (item == _item && item.level > before) uiScript_rise.Show("Character_fed", before, item.level);
            refresh();
        });
    }

    List<ProtoData_Item> scanItemNeedShow() =>
        UIScript_equipChoose.Stacks(Bag.ListPlayerItem.Where(item => item != _item && item.locked != 1 && item.Csv is { } row
            && IsMaterial((EnumItemType)row.itemType) && !GLMisc.IsEquipWeared(Master, item.itemId)));

    /// <summary>The level that the choice leads to, and the experience within it.</summary>
    (int Level, int Exp) Preview(int extraExp) =>
        EquipKinds.Grow(_levelExp, _item!.level, _item.curexp + uiScript_choose.GetExpOfChoosedItem() + extraExp, Cap);

    void refresh_left()
    {
        if (!IsShown) return;
        (int level, int exp) = Preview(0);
        bool isFull = level >= Cap;
        uiLabel_name.Text = _item!.Csv?.name ?? "";
        uiLabel_nowLv.Text = $"{level}";
        uiLabel_totalLv.Text = $"{Cap}";
        uiLabel_exp.Text = isFull ? "" : $"{exp}/{_levelExp[level - 1]}";
        uiSprite_exp.FillAmount = isFull ? 1 : level > _item.level ? 0 : _item.curexp / (float)_levelExp[level - 1];
        uiSprite_expAdd.FillAmount = isFull ? 1 : exp / (float)_levelExp[level - 1];
        ShowItem(_item, level);
        uiScript_choose.Refresh_chooseInfo();
    }
}
