using Kazro.Protocol;

namespace Kazro.Client.Ui;

/// <summary>The fallen team waits for its revival, or pays to have it at once.</summary>
public sealed class UI_Activity_Boss_result__pageLoseGoon : BossResultPage
{
    public Label uiLabel_hpLeft, uiLabel_timeData, uiLabel_fastData;
    public SceneObject uiObj_fastRespawn;
    public Sprite uiSprite_fastIcon;
    public ItemTipTrigger uiScript_fastTip;

    int _respawnItemId = -1, _respawnItemNum = -1, _written = -1;

    static float SecondsLeft => BossPlayManager.OfLevel?.SecondsToRevival ?? 0;

    public override void Refresh(LevelContext run)
    {
        base.Refresh(run);
        BossPlayManager? room = BossPlayManager.OfLevel;
        if (room is not null) uiLabel_hpLeft.Text = $"{room.BossHp}";
        _respawnItemId = -1;
        _respawnItemNum = -1;
        uiObj_fastRespawn.Active = false;
        ServerRequest.Send<Proto_Activity_WorldBoss__getRespawnInfo>(
            Proto_Activity_WorldBoss__getRespawnInfo.GetUrl(run.LevelId, room?.FailCount ?? 0), body => Offer(body.RESPAWN_DATA));
    }

    // The items are taken, and the team is revived, when the server says so.
    public void CB_fastRespawn()
    {
        if (_respawnItemId < 0 || _respawnItemNum < 0) return;
        if (GLMisc.GetMyItemNumber(_respawnItemId) >= _respawnItemNum)
        {
            Singleton<GameOnlineManager>.Get().SendMsg(Cmd.BattleCsPayRevive, new Body.Types.BATTLE_CS_PayRevive());
            uiObj_fastRespawn.Active = false;
        }
        else if (Belongings.Row(_respawnItemId) is { } item) EasyBuy.ShowItemNotEnoughNotify([_respawnItemNum], [item]);
    }

    protected override void Update()
    {
        if (LevelSwitchMgr.GetLevelContext() is null) return;
        float left = SecondsLeft;
        if (left <= 0)
        {
            uiLabel_timeData.Text = "00:00";
            uiObj_fastRespawn.Active = false;
            _written = -1;
        }
        else if ((int)left != _written) uiLabel_timeData.Text = GLMisc.FormTimeStringInHour(_written = (int)left);
    }

    void Offer(ProtoData_Activity_WorldBoss__getRespawnInfo? price)
    {
        if (price is null || this == null || !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_result)) return;
        if (!Belongings.ShowIcon(uiSprite_fastIcon, price.cItemId)) return;
        _respawnItemId = price.cItemId;
        _respawnItemNum = price.itemNum;
        uiLabel_fastData.Text = $"{price.itemNum}";
        uiObj_fastRespawn.Active = SecondsLeft > 0;
        uiScript_fastTip.Init(price.cItemId, 0);
    }
}
