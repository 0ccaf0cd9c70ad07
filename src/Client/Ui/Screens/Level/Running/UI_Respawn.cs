namespace Kazro.Client.Ui;

/// <summary>Offers to revive the fallen team, once the server has said what that costs.</summary>
public sealed class UI_Respawn : RespawnScreen
{
    public SceneObject uiObj_content;
    public Sprite uiSprite_cost, uiSprite_have;
    public Label uiLabel_cost, uiLabel_have, uiLabel_respawn;
    public FirstChoice firstRevive, firstGiveUp;

    ProtoData_Level_respawnInfo? _respawnInfo;

    /// <summary>Who didn't want to pay finds the frame on giving up: else Return would lead in a circle.</summary>
    internal static bool IsTurnedDown { get; set; }

    static GameData_Level? Level => LevelSwitchMgr.GetLevelContext()?.LevelGameData;

    /// <summary>The callback gets every answer, a refusal too.</summary>
    public static void Proto_Level_respawnInfo(Action<Proto_Level_respawnInfo?> in_callback) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Level_respawnInfo>(Net.Proto_Level_respawnInfo.GetUrl(), (body, text) =>
            {
                if (body.RESULT != 1) Debug.LogError("Response error: " + text);
                in_callback(body);
            });

    /// <summary>A revival is left, and the player has its items or can pay for the missing ones.</summary>
    public static bool IsRespawnPossible(ProtoData_Level_respawnInfo? in_info, GameData_Level? in_level)
    {
        if (in_info is null || in_level is null || (in_level.respawnNum >= 1 && in_info.respcount >= in_level.respawnNum))
            return false;
        return PriceOf(in_level) is { } price
            && GLMisc.GetMyItemNumber(price.buyId)
                >= (in_info.currespusenum - GLMisc.GetMyItemNumber(price.itemId)) * price.buyNum;
    }

    public override void Init()
    {
        base.Init();
        _respawnInfo = null;
        uiObj_content.Active = false;
        firstRevive.IsOn = !IsTurnedDown;
        firstGiveUp.IsOn = IsTurnedDown;
        IsTurnedDown = false;
    }

    public void CB_respawn()
    {
        if (_respawnInfo is null || _signalOut) return;
        _signalOut = true;
        if (!HasTimeLeft || PriceOf(Level!) is not { } price) Decide(false);
        else if (GLMisc.GetMyItemNumber(price.itemId) >= _respawnInfo.currespusenum) Proto_respawn();
        else
        {
            closeMe();
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_RespawnBuy);
            UIMgr.CmdUI<UICmd_UI_RespawnBuy__SetContent>.Send(_respawnInfo.currespusenum, price);
        }
    }

    public void CB_cancel()
    {
        if (_respawnInfo is not null && !_signalOut) Decide(false);
    }

    // Closed without a decision, the battle would stand still for ever.
    internal override bool TakesBackKey()
    {
        CB_cancel();
        return true;
    }

    protected override void setupDelegateCmd() { }
    protected override void callBack_Release_A(int in_index) => CB_respawn();
    protected override void callBack_Release_B(int in_index) => CB_cancel();

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        Proto_Level_respawnInfo(body =>
        {
            if (!IsOpen) return;
            if (body is { RESULT: 1, RESPAWN_DATA: { } info } && Level is { canRespawn: 1 } level
                && IsRespawnPossible(info, level))
            {
                Offer(info, level);
            }
            else Decide(false);
        });
    }

    static GameData_Respawn? PriceOf(GameData_Level level) => Singleton<DataHub>.Get().GetData<GameData_Respawn>(level.respawnId);

    void Offer(ProtoData_Level_respawnInfo info, GameData_Level level)
    {
        UIMgr.LetHandsRest();
        _respawnInfo = info;
        uiObj_content.Active = true;
        int item = PriceOf(level)!.itemId, held = GLMisc.GetMyItemNumber(item);
        LevelLooks.ShowItem(uiSprite_cost, item);
        LevelLooks.ShowItem(uiSprite_have, item);
        uiLabel_cost.Text = $"{held}/{info.currespusenum}";
        uiLabel_have.Text = LevelLooks.Times(held);
        uiLabel_respawn.Text = $"{info.respcount + 1}" + (level.respawnNum >= 1 ? $"/{level.respawnNum}" : "");
    }
}
