namespace Kazro.Client.Ui;

// What can be done on the board. After a refusal the list is asked for again, so that it shows what the server has.
public sealed partial class UI_TaskDelegate
{
    const string RefreshSound = "ui/Play_ui_mainmenu_click_129", DealSound = "ui/Play_ui_mainmenu_click_134";

    readonly SingleRequest _action = new();

    public void CB_refreshPost()
    {
        if (_postRefreshCount < GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_DELE_REFRESH_NUM))
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm);
            UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send(Localization.Get("Code_UI_TaskDelegate__refreshTitleFree"),
                Text("Code_UI_TaskDelegate__refreshTextFree", _postRefreshCount), _ => RefreshPostable(),
                -1, static _ => { }, -1);
        }
        else if (Commission.Pair(GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_DELE_REFRESH_COST)) is var (item, count))
        {
            ShowItems("Code_UI_TaskDelegate__refreshTitle", Text("Code_UI_TaskDelegate__refreshText", _postRefreshCount),
                [Belongings.Record(item, count)], RefreshPostable);
        }
    }

    static void ShowItems(string titleKey, string text, List<ProtoData_Item> items, Action? confirmed)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopRewardDetail);
        UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(Localization.Get(titleKey), text, items, true, true, false,
            Localization.Get("UI_CommonUseItemPop1or2_v2__confirm"), confirmed);
    }

    void RefreshPostable() =>
        _action.Send<Proto_TaskDelegate__waitPostRefresh>(Proto_TaskDelegate__waitPostRefresh.GetUrl(), body =>
        {
            if (body.DATA is not { } list) return;
            Belongings.Package.UpdateData_numDecrease(list.useItemList);
            UISound.Play(RefreshSound);
            _postRefreshCount = list.refNum;
            ShowPostable(list.tasks);
            if (IsOpen && list.tasks is { Length: > 0 }) UI_FloatText.Tell(Name_FloatText.TaskDelegateRefreshed);
        });

    public void CB_refreshAccept()
    {
        int most = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_REWARD_MAX_REFRESH_NUM);
        if (_acceptRefreshCount >= most) UI_FloatText.Tell(Name_FloatText.TaskDeleWaitAcceptRefreshOut, $"{most}");
        else
        {
            _action.Send<Proto_TaskDelegate__waitAcceptRefresh>(Proto_TaskDelegate__waitAcceptRefresh.GetUrl(), body =>
            {
                if (body.DATA is not { } list) return;
                _acceptRefreshCount = list.refNum;
                ShowOffers(list.tasks);
            });
        }
    }

    public void Proto_post(int in_taskId) =>
        _action.Ask<Proto_TaskDelegate__post>(Proto_TaskDelegate__post.GetUrl(in_taskId), (body, answer) =>
        {
            if (Belongings.Accepted(body, answer)) Belongings.Package.UpdateData_numDecrease(body.DATA?.useItemList);
            if (body.RESULT == Code.LimitReached)
                UI_FloatText.Say("UI_TaskDelegate__tooManyPosted", GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_DELE_ALL_NUM));
            RequestPostable();
        });

    public void Proto_cancelPost(long in_deleId) =>
        _action.Ask<Proto_TaskDelegate__cancelPosted>(Proto_TaskDelegate__cancelPosted.GetUrl(in_deleId), (body, answer) =>
        {
            RequestPosted();
            if (!Belongings.Accepted(body, answer) || body.DATA is not { } returned) return;
            Belongings.Package.UpdateData_numIncrease(returned);
            ShowItems("UI_Mail_MailReward", Localization.Get("Code_UI_TaskDelegate__returnText"),
                [.. returned.OfType<ProtoData_Item>()], null);
        });

    public void Proto_accept(long in_deleId, int in_taskId)
    {
        if (Commission.FirstStepOf(in_taskId) is not { } step) return;
        _action.Ask<Proto_TaskDelegate__accept>(Proto_TaskDelegate__accept.GetUrl(in_deleId), (body, answer) =>
        {
            if (Belongings.Accepted(body, answer))
            {
                if (body.DATA is { } taken) Singleton<TaskManager>.Get().DelegateTask_acceptNew(taken.acquireId, step.stepId);
                _acceptDailyCount++;
                if (IsOpen) UISound.Play(DealSound);
            }
            if (!IsOpen) return;
            if (_waitAcceptCache?.Where(offer => offer.dele_id != in_deleId
                || body.RESULT is Code.TooManyAccepted or Code.AcceptedEnoughToday).ToArray() is [_, ..] left)
            {
                ShowOffers(left);
            }
            else RequestOffers();
        });
    }

    public void Proto_cancelAccept(int in_aquireId) =>
        _action.Ask<Proto_TaskDelegate__cancelAccepted>(Proto_TaskDelegate__cancelAccepted.GetUrl(in_aquireId), (body, answer) =>
        {
            RequestAccepted();
            if (Belongings.Accepted(body, answer))
                Singleton<TaskManager>.Get().DelegateTask_cancelAccepted($"{in_aquireId}_{TaskManager.COMMONTASK_SUFFIX}");
        });

    public void Proto_ownerGetReward(long in_deleId) =>
        _action.Ask<Proto_TaskDelegate__getOwnerReward>(Proto_TaskDelegate__getOwnerReward.GetUrl(in_deleId), (body, answer) =>
        {
            if (Receive(body, answer, body.DATA)) HintObject__TaskDeleRewardPosted.UpdateDataAfterReward(in_deleId);
            RequestPosted();
        });

    public void Proto_executorGetReward(int in_acquireId) =>
        _action.Ask<Proto_TaskDelegate__getExecutorReward>(Proto_TaskDelegate__getExecutorReward.GetUrl(in_acquireId),
            (body, answer) =>
            {
                if (Receive(body, answer, body.DATA)) HintObject__TaskDeleRewardAccepted.UpdateDataAfterReward(in_acquireId);
                RequestAccepted();
            });

    static bool Receive(Proto_Base body, string answer, ProtoData_Item[]? items)
    {
        if (!Belongings.Accepted(body, answer)) return false;
        if (items is not { Length: > 0 }) return true;
        Prizes.Receive(items, Prizes.TaskTitle);
        UISound.Play(DealSound);
        return true;
    }
}
