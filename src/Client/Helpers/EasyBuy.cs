namespace Kazro.Client.Helpers;

/// <summary>
/// Helps a player who is short of something: offers a thing that he has in its stead, or one or two exchanges that lead to it, or
/// says what is missing.
/// </summary>
public static class EasyBuy
{
    /// <summary>The plan of an exchange that can't be made.</summary>
    static VecInt2 Impossible => VecInt2.minusOne;

    /// <param name="in_need">All that is needed, not what is missing.</param>
    /// <param name="in_items">What is needed; only the first is looked after, the others are told.</param>
    public static void ShowItemNotEnoughNotify(int[]? in_need, GameData_Item[]? in_items)
    {
        if (in_need is not [> 0 and var need, ..] || in_items is not [{ } item, ..]) return;
        if (Singleton<DataHub>.Get().GetData<GameData_EasyBuy>(item.ID) is not { } easy)
        {
            notify_normal(in_need, in_items);
            return;
        }
        PackageSystem package = Singleton<PlayerManager>.Get().Master.PackageSubSystem;
        if (GLMisc.ParseIntFromStr(easy.itemUse, '|').Select(package.GetItemOfCsvId)
            .FirstOrDefault(held => held?.itemNum > 0) is { } substitute)
        {
            notify_use(substitute);
            return;
        }
        if (getExchangeDataWhichCanGetItem(item.ID) is not { } first)
        {
            notify_normal(in_need, in_items);
            return;
        }
        GameData_ItemExchange? second = getExchangeDataWhichCanGetItem(first.useItemId);
        AskExchanged(first, count1 =>
        {
            if (second is null) showItemNotEnoughNotify_part2(need, item, easy, first, count1, null, -1);
            else AskExchanged(second, count2 => showItemNotEnoughNotify_part2(need, item, easy, first, count1, second, count2));
        });
    }

    static void AskExchanged(GameData_ItemExchange row, Action<int> answered) =>
        ServerRequest.Send<Proto_ItemExchange__exchangedCount>(Proto_ItemExchange__exchangedCount.GetUrl(), body =>
        {
            if (body.DATA is { } data) answered(data.count);
        }, row.itemId);

    static GameData_ItemExchange? getExchangeDataWhichCanGetItem(int in_resultItemId)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ItemExchange> rows);
        return rows.Find(row => row.itemId == in_resultItemId);
    }

    static void showItemNotEnoughNotify_part2(
        int in_needItemNum, GameData_Item in_needItemData, GameData_EasyBuy in_easyData,
        GameData_ItemExchange in_exData1, int in_exDataCount1, GameData_ItemExchange? in_exData2, int in_exDataCount2)
    {
        VecInt2 plan1 = ifExchangeEnough(in_needItemNum - GLMisc.GetMyItemNumber(in_needItemData.ID), in_exData1,
            in_exDataCount1, out int times1);
        // What the first exchange lacks, the second may bring.
        int times2 = 0;
        VecInt2 plan2 = plan1.x > 0 ? ifExchangeEnough(plan1.x, in_exData2, in_exDataCount2, out times2) : Impossible;
        if (plan1.x == 0 || plan2.x == 0)
            notify_exchange(in_exData1, times1, in_exDataCount1, in_exData2, times2, in_exDataCount2);
        else notify_notEnough(in_needItemNum, in_needItemData, in_easyData, in_exData1, plan1, in_exData2, plan2);
    }

    /// <summary>Plans the exchanges for so many pieces: what is still missing to pay for them, and their price.</summary>
    /// <param name="out_exchangeTimes">How many of them can be paid now; -1 when the limit doesn't allow them.</param>
    static VecInt2 ifExchangeEnough(int in_needNumber, GameData_ItemExchange? in_exchangeData,
        int in_exchanged, out int out_exchangeTimes)
    {
        out_exchangeTimes = 0;
        if (in_needNumber <= 0 || in_exchangeData is not { itemNum: > 0 }) return Impossible;
        int times = (in_needNumber - 1) / in_exchangeData.itemNum + 1;
        int limit = UI_Tooltip_exchange.GetExchangeLimit(in_exchangeData);
        if (limit >= 1 && times > limit - in_exchanged)
        {
            out_exchangeTimes = -1;
            return Impossible;
        }
        int held = GLMisc.GetMyItemNumber(in_exchangeData.useItemId);
        while (out_exchangeTimes < times
            && UI_Tooltip_exchange.GetTotalCost(in_exchangeData, in_exchanged, out_exchangeTimes + 1) <= held)
        {
            out_exchangeTimes++;
        }
        int price = UI_Tooltip_exchange.GetTotalCost(in_exchangeData, in_exchanged, times);
        return new VecInt2(Math.Max(0, price - held), price);
    }

    static void notify_use(ProtoData_Item in_item)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_use);
        UIMgr.CmdUI<UICmd_UI_Tooltip_use__setContent>.Send(in_item);
        // It comes in place of what was wanted. The mouse has a way to go there, so it is no longer pressing that.
        if (Interface.HasFrame) UIMgr.LetHandsRest();
        else UIMgr.LetBeSeen();
    }

    static void notify_exchange(
        GameData_ItemExchange in_exData1, int in_exUseTimes1, int in_exChanged1, GameData_ItemExchange? in_exData2,
        int in_exUseTimes2, int in_exChanged2)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_easyBuy);
        UIMgr.CmdUI<UICmd_UI_Tooltip_easyBuy__setContent>.Send(in_exData1, in_exUseTimes1, in_exChanged1, in_exData2,
            in_exUseTimes2, in_exChanged2);
    }

    /// <summary>Names the thing itself, or what its exchange lacks where the table says so.</summary>
    static void notify_notEnough(
        int in_needItemNum, GameData_Item in_needItemData, GameData_EasyBuy in_easyData,
        GameData_ItemExchange in_exData1, VecInt2 in_exNeed1, GameData_ItemExchange? in_exData2, VecInt2 in_exNeed2)
    {
        const int NamesMaterial = 1;
        int material = 0;
        int number = 0;
        if (in_easyData.notifyType == NamesMaterial && in_exData2 is not null && in_exNeed2.x >= 1)
        {
            material = in_exData2.useItemId;
            number = in_exNeed2.y;
        }
        else if (in_easyData.notifyType == NamesMaterial && in_exNeed1.x >= 1)
        {
            material = in_exData1.useItemId;
            number = in_exNeed1.y;
        }
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(material) is { } item) notify_normal([number], [item]);
        else notify_normal([in_needItemNum], [in_needItemData]);
    }

    static void notify_normal(int[] in_need, GameData_Item[] in_items)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_noItem);
        UIMgr.CmdUI<UICmd_UI_Tooltip_noItem__setContent>.Send(in_need, in_items);
    }
}
