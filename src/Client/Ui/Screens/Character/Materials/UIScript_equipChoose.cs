namespace Kazro.Client.Ui;

/// <summary>
/// The materials that can be fed to a buddy, a core or a gem: their list, those chosen, and what feeding them costs.
/// </summary>
public sealed class UIScript_equipChoose : Component
{
    public const int MAX_UPGRADE_CHOOSE = 4;
    const int FewestCells = 8;

    public UICtrl_equipUpgrade uiCtrl_listItem;
    public UIComponent_item[] uiArrScript_choose = [];
    public Label uiLabel_cost;
    public Sprite uiSprite_gold;
    public SceneObject uiObj_btnConfirm;
    /// <summary>Shown while there are none.</summary>
    public SceneObject uiObj_empty;
    /// <summary>The material whose description tells where more are got.</summary>
    public int Source;

    int _coinCostNum;

    static int Gold => GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_GOLD);

    /// <summary>Copies of the records, none with more pieces than a cell holds.</summary>
    public static List<ProtoData_Item> Stacks(IEnumerable<ProtoData_Item> items)
    {
        List<ProtoData_Item> stacks = [];
        foreach (ProtoData_Item item in items)
        {
            int size = item.Csv is { overlap: > 0 } row ? row.overlap : item.itemNum;
            for (int left = item.itemNum, number = 0; left > 0; left -= size, number++)
                stacks.Add(new ProtoData_Item(item) { itemNum = Math.Min(left, size), ClientUse = $"{item.itemId}_{number}" });
        }
        return stacks;
    }

    public void Init()
    {
        foreach (UIComponent_item slot in uiArrScript_choose) slot.Object.Active = false;
    }

    public void Refresh_list(List<ProtoData_Item> in_listItem)
    {
        if (CharacterPage.Row<GameData_Item>(GlobalConfig.ITEM_CSV_ID_GOLD) is { } gold)
            uiSprite_gold.Source = UIAtlasMgr.Item?.GetSprite(gold.icon);
        uiObj_empty.Active = in_listItem.Count == 0;
        while (in_listItem.Count % UICtrl_equipUpgrade.Columns != 0 || in_listItem.Count < FewestCells)
            in_listItem.Add(new ProtoData_Item(0, 0, 0, 0, 0, 0, 0, 0, 0));
        GLMisc.SortItemOrder(in_listItem, EnumItemSort.Type, true);
        uiCtrl_listItem.RefreshData(in_listItem);
    }

    public void Refresh_chooseInfo()
    {
        List<VecLongInt> choice = GetNowChoose();
        for (int i = 0; i < uiArrScript_choose.Length; i++)
        {
            UIComponent_item slot = uiArrScript_choose[i];
            slot.Object.Active = i < choice.Count;
            if (i >= choice.Count) continue;
            slot.Init(CharacterPage.Bag.GetItem(choice[i].x));
            slot.uiLabel_title.Text = Localization.Get("Code_UIComponent_item__title1");
            slot.uiLabel_number.Text = $"{choice[i].y}";
        }
        _coinCostNum = choice.Sum(static chosen => MaterialWorth.Of(CharacterPage.Bag.GetItem(chosen.x)).Gold * chosen.y);
        uiLabel_cost.Text = $"{(Gold < _coinCostNum ? "[f01010]" : "[000000]")}{_coinCostNum}[-]";
        GLMisc.SetButtonEnable(uiObj_btnConfirm, choice.Count > 0, false);
    }

    /// <summary>Fills the free places of the choice with what covers so much experience.</summary>
    public void ChooseFor(int experience, List<ProtoData_Item> candidates)
    {
        List<VecLongInt> choice = GetNowChoose();
        // What is made to be fed comes first in the list, and only what has a cell there can be chosen.
        uiCtrl_listItem.GoToBeginning();
        candidates.RemoveAll(item => choice.Exists(chosen => chosen.x == item.itemId) || !uiCtrl_listItem.HasCell(item.itemId));
        AddNewChoose(UI_Character_equipCore_upgrade.GetOneKeyChooseAdd(candidates, experience,
            MAX_UPGRADE_CHOOSE - choice.Count));
        if (GetNowChoose().Count > 0) Interface.Selected = uiObj_btnConfirm;
    }

    public void AddNewChoose(List<VecLongIntInt>? in_listAdd) => uiCtrl_listItem.CallBack_addNewChoose(in_listAdd);

    /// <summary>Unique id and count of each chosen material.</summary>
    public List<VecLongInt> GetNowChoose() => uiCtrl_listItem.GetNowChoose();

    public int GetExpOfChoosedItem() => GetNowChoose().Sum(static chosen => GetItemExpProvide(chosen.x, chosen.y));

    public static int GetItemExpProvide(long in_itemId, int in_num) =>
        MaterialWorth.Of(CharacterPage.Bag.GetItem(in_itemId)).Exp * in_num;

    public int GetSingleExpOfIndex(int in_index) => GetItemExpProvide(uiCtrl_listItem.GetItemIdOfIndex(in_index), 1);

    public void CallBack_ItemChooseAdd(int in_index) => uiCtrl_listItem.CallBack_ItemChooseAdd(in_index);

    public void CB_where() => ItemTipTrigger.Show(new ProtoData_Item(Source, 1, 1, 1, 0, 0, 0, 0, 0));

    public void PlayConsumeEffect() => uiCtrl_listItem.PlayConsumeEffect();

    public bool CallBack_checkGoldEnough(out int ot_needCount)
    {
        ot_needCount = Gold >= _coinCostNum ? 0 : _coinCostNum;
        return ot_needCount == 0;
    }
}
