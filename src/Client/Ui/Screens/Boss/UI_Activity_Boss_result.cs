namespace Kazro.Client.Ui;

/// <summary>How the fight against a shared boss has ended, or how long the fallen team must wait to go on.</summary>
public sealed class UI_Activity_Boss_result : UIBase
{
    const int Lost = 1;

    public UI_Activity_Boss_result__pageWin uiScript_pageWin;
    public UI_Activity_Boss_result__pageLoseGoon uiScript_pageLoseGoon;
    public UI_Activity_Boss_result__pageLoseEnd uiScript_pageLoseEnd;

    public override void Term()
    {
        base.Term();
        // The fight goes on below what still tells of the price.
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Tooltip_noItem);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Tooltip_item);
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Activity_Boss_result__SetRespawn)cmd_SetRespawn);

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Play_WorldBoss__Finish>(callBack_PlayWorldBossOver);
    }

    internal override bool TakesBackKey()
    {
        LevelSwitchMgr.QuitLevel(true);
        return true;
    }

    // In the fight it is a skill: who still presses it doesn't leave the others.
    protected override void callBack_Release_B(int in_index)
    {
        if (!uiScript_pageLoseGoon.Object.Active) base.callBack_Release_B(in_index);
    }

    void cmd_SetRespawn(int in_modelID) => TurnTo(uiScript_pageLoseGoon);

    // The rewards come by mail: the answer holds nothing for the player. But tasks count the level, as the server does.
    void callBack_PlayWorldBossOver(bool win, int in_levelId)
    {
        if (!TurnTo(win ? uiScript_pageWin : uiScript_pageLoseEnd)) return;
        int hits = LevelSwitchMgr.GetLevelContext()?.MasterBeHit ?? 0;
        ServerRequest.Send<Proto_Level_result>(Proto_Level_result.GetUrl(),
            _ => Signals.Find<Signal_Level__Result>()?.Invoke(win, in_levelId, hits, (int)EnumLevelRank.SSS),
            win ? LevelHistory.Won : Lost, in_levelId, null!);
    }

    /// <summary>False when it is shown already.</summary>
    bool TurnTo(BossResultPage page)
    {
        if (page.Object.Active) return false;
        UIMgr.LetHandsRest();
        foreach (BossResultPage each in (BossResultPage[])[uiScript_pageWin, uiScript_pageLoseGoon, uiScript_pageLoseEnd])
            each.Object.Active = each == page;
        if (LevelSwitchMgr.GetLevelContext() is { } run) page.Refresh(run);
        return true;
    }
}
