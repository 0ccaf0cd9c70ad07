namespace Kazro.Client.Ui;

/// <summary>Gives the player another name, for a price.</summary>
public sealed class UI_Rename : UIBase
{
    const int _renameCD = 30_000;

    /// <summary>In the server's milliseconds.</summary>
    static long _lastRenameTime;

    public InputField uiLable_input;
    public Label uiLabel_holdNum, uiLabel_useNum;
    public Sprite uiSprite_itemIcon1, uiSprite_itemIcon2;
    public SceneObject uiObj_holdItem, uiObj_useItem;

    readonly SingleRequest _request = new();
    int _itemID, _itemNum;

    static string Placeholder => Localization.Get("Code_UI_Land_v2_inputName");

    protected override void setupDelegateCmd() { }

    public override void Init()
    {
        base.Init();
        if (GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_RENAME_ITEM).Split('|') is [var item, var count, ..])
        {
            _itemID = GLMisc.ToInt(item);
            _itemNum = GLMisc.ToInt(count);
        }
        uiObj_holdItem.Active = uiObj_useItem.Active = _itemNum != 0;
        uiLabel_useNum.Text = $"x{_itemNum}";
        uiLabel_holdNum.Text = $"{GLMisc.GetMyItemNumber(_itemID)}";
        Belongings.ShowIcon(uiSprite_itemIcon1, _itemID);
        Belongings.ShowIcon(uiSprite_itemIcon2, _itemID);
    }

    public void CB_comfirm()
    {
        string name = uiLable_input.Value.Length > 0 ? uiLable_input.Value : Placeholder;
        if (GLMisc.GetMyItemNumber(_itemID) < _itemNum) UI_FloatText.Tell(Name_FloatText.NotEnoughItem);
        else if (Misc.GetServerTime_tsMs() - _lastRenameTime < _renameCD) UI_FloatText.Tell(Name_FloatText.RenameCD);
        else if (GLMisc.nameCheck(name))
        {
            if (name == Singleton<PlayerManager>.Get().Master.Name) closeMe();  // he would pay for nothing
            else _request.Send<Proto_CSV__reName>(Proto_CSV__reName.GetUrl(), body => Renamed(name, body.USE_ITEMLIST), name);
        }
    }

    public void CB_cancel() => closeMe();

    void Renamed(string name, ProtoData_UseItem[]? paid)
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        master.PackageSubSystem.UpdateData_numDecrease(paid);
        master.Name = name;
        _lastRenameTime = Misc.GetServerTime_tsMs();
        UI_FloatText.Tell(Name_FloatText.RenameSucceed);
        UIMgr.CmdUI<UICmd_UI_RefreshPlayerName>.Send();
        if (IsVisible) closeMe();
    }
}
