namespace Kazro.Client.Ui;

/// <summary>The bag's panel for breaking things down: many pieces of equipment at once, or so many of one other item.</summary>
public sealed class UI_Package__decompose : Component
{
    const int _X_REWARD_MULTI = -28, _X_REWARD_SINGLE = 899, _MAX_MULTI_CHOOSE = 99;
    const EnumItemPageType _MULTI_CHOOSE_SORT_TYPE = EnumItemPageType.Type3;

    public Label uiLabel_tip;
    public SceneObject uiObj_noChoose, uiObj_choose, uiObj_numberChange;
    public InputField uiInput_num;
    public UICtrl_Package_decomposeReward uiCtrl_reward;

    EnumItemPageType _nowPageType = EnumItemPageType.Type1;
    /// <summary>The greatest count that can be set.</summary>
    int _lastChooseNum = 1;
    bool _isWaiting;

    UI_Package uiPackage => field ??= Transform.Parent!.Object.GetComponentAbove<UI_Package>()!;
    bool IsMulti => _nowPageType == _MULTI_CHOOSE_SORT_TYPE;
    /// <summary>An emptied field stands for 1.</summary>
    int Count => Math.Max(GLMisc.ToInt(uiInput_num.Value), 1);
    List<VecLongInt> Chosen => uiPackage.uiScript_itemListCtrl.GetNowChoose();

    public int getNowMaxChoose() => IsMulti ? _MAX_MULTI_CHOOSE : 1;

    public void Refresh(EnumItemPageType inNowPageType)
    {
        _nowPageType = inNowPageType;
        _lastChooseNum = 1;
        refresh_reward(Chosen);
    }

    public void CallBack_leftComponentClicked(UIComponent_item in_compnent)
    {
        if (uiPackage.uiScript_itemListCtrl.TryChoose(in_compnent, getNowMaxChoose())) refresh_reward(Chosen);
    }

    void refresh_reward(List<VecLongInt> chosen)
    {
        uiObj_noChoose.Active = chosen.Count == 0;
        uiObj_choose.Active = chosen.Count > 0;
        uiLabel_tip.Text = GLMisc.Format(Localization.Get("Code_UI_Packet__decomposeTip"), $"{chosen.Count}/{getNowMaxChoose()}");
        if (chosen.Count == 0)
        {
            uiCtrl_reward.ClearComponent();
            return;
        }
        uiObj_numberChange.Active = !IsMulti;
        Transform place = uiCtrl_reward.uiTrans_addTo;
        place.LocalPosition = new Vector3(IsMulti ? _X_REWARD_MULTI : _X_REWARD_SINGLE, place.LocalPosition.Y, 1);
        _lastChooseNum = chosen[^1].y;
        SetCount(1);
    }

    public void CB_numMin() => SetCount(1);
    public void CB_numMax() => SetCount(_lastChooseNum);
    public void CB_numDecrease() => SetCount(Count - 1);
    public void CB_numIncrease() => SetCount(Count + 1);

    /// <summary>A field that was emptied waits for a number: a 1 put there would be typed on to.</summary>
    public void CB_InputChange()
    {
        if (uiInput_num.Value.Length > 0) SetCount(Count);
        else ShowYield();
    }

    public void CB_InputLeft()
    {
        if (uiInput_num.Value.Length == 0) SetCount(1);
    }

    void SetCount(int count)
    {
        uiInput_num.SetQuietly($"{Math.Min(Math.Max(count, 1), _lastChooseNum)}");
        ShowYield();
    }

    void ShowYield()
    {
        List<ProtoData_Item> rewards = getDecomposeReward(Chosen, out int gold);
        if (gold > 0) rewards.Insert(0, Belongings.Record(GlobalConfig.ITEM_CSV_ID_GOLD, gold));
        uiCtrl_reward.RefreshData(rewards);
    }

    /// <summary>What the chosen items would yield, each as often as the count says.</summary>
    public List<ProtoData_Item> getDecomposeReward(List<VecLongInt> in_listNowChoose, out int ot_gold)
    {
        ot_gold = 0;
        int goldId = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GOLD_ITEM_ID), times = Count;
        List<ProtoData_Item> rewards = [];
        foreach (VecLongInt chosen in in_listNowChoose)
            foreach (List<int> entry in GLMisc.ParseMultiIntFromStr(
                Belongings.Package.GetItem(chosen.x)?.Csv?.decomposeGet ?? ""))
            {
                if (entry is not [var id, var count, var star, var level]) continue;
                if (id == goldId) ot_gold += count * times;
                else if (rewards.Find(reward => reward.cItemId == id) is { } known) known.itemNum += count * times;
                else rewards.Add(Belongings.Record(id, count * times, star, level));
            }
        return rewards;
    }

    public void CB_decompose()
    {
        if (!Chosen.Exists(IsAwaited)) BreakDown();
        else UI_PopConfirm.Ask(Localization.Get("UI_Package__breakAwaited"), BreakDown, prefersNo: true);
    }

    /// <summary>Shards of a buddy whom the player doesn't have yet.</summary>
    static bool IsAwaited(VecLongInt chosen) => Belongings.Package.GetItem(chosen.x)?.Csv is { } row
        && GLMisc.GetBuddyIdCanBeComposedByItemEffect(row).x is > 0 and var buddy
        && Singleton<PlayerManager>.Get().Master.BuddySubSystem.GetBuddy(buddy) is null;

    void BreakDown()
    {
        List<VecLongInt> portions = Chosen.ConvertAll(chosen => new VecLongInt(chosen.x, Count));
        if (_isWaiting || portions.Count == 0) return;
        _isWaiting = true;
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Package__decompose>(Proto_Package__decompose.GetUrl(), (body, answer) =>
            {
                _isWaiting = false;
                if (!Belongings.Accepted(body, answer) || body.DATA is not { } data) return;
                Belongings.PayThenGet(data.USE_ITEMLIST, data.GET_ITEMLIST);
                if (data.GET_ITEMLIST is not null) Belongings.ShowReceived(Merged(data.GET_ITEMLIST));
            }, portions);
    }

    static ProtoData_Item[] Merged(ProtoData_Item?[] items) =>
    [
        .. items.OfType<ProtoData_Item>().GroupBy(static item => (item.itemId, item.cItemId))
            .Select(static same => new ProtoData_Item(same.First()) { itemNum = same.Sum(static item => item.itemNum) }),
    ];
}
