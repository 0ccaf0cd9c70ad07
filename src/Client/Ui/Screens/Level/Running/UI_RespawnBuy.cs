namespace Kazro.Client.Ui;

/// <summary>Offers to pay for the items that a revival lacks.</summary>
public sealed class UI_RespawnBuy : RespawnScreen
{
    public Sprite uiSprite_costIcon, uiSprite_haveIcon;
    public Label uiLabel_costNum, uiLabel_haveNum;
    public SceneObject uiObj_btnBuy;

    public override void Init()
    {
        base.Init();
        GLMisc.SetButtonEnable(uiObj_btnBuy, false, true);
    }

    public void CB_buy()
    {
        if (_signalOut) return;
        _signalOut = true;
        if (HasTimeLeft) Proto_respawn();
        else Decide(false);
    }

    public void CB_back()
    {
        if (_signalOut) return;
        _signalOut = true;
        closeMe();
        UI_Respawn.IsTurnedDown = true;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Respawn);
    }

    internal override bool TakesBackKey()
    {
        CB_back();
        return true;
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_RespawnBuy__SetContent)cmd__SetContent);
    protected override void callBack_Release_B(int in_index) => CB_back();

    void cmd__SetContent(int in_need, GameData_Respawn? in_data)
    {
        if (in_data is null) return;
        int missing = in_need - GLMisc.GetMyItemNumber(in_data.itemId);
        int price = missing * in_data.buyNum, held = GLMisc.GetMyItemNumber(in_data.buyId);
        LevelLooks.ShowItem(uiSprite_haveIcon, in_data.itemId);
        LevelLooks.ShowItem(uiSprite_costIcon, in_data.buyId);
        uiLabel_haveNum.Text = $"{missing}";
        uiLabel_costNum.Text = $"{held}/{price}";
        GLMisc.SetButtonEnable(uiObj_btnBuy, held >= price, true);
    }
}
