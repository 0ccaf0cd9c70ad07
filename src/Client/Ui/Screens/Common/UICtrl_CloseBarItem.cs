using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>How much the player has of an item, with a way to get more.</summary>
public sealed class UICtrl_CloseBarItem : Component
{
    public Label uiLabel_count;
    [Optional] public SceneObject? uiObj_btnAdd;
    public Sprite ui2DSprite_icon;

    int _id;

    public void Init(int in_id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(in_id) is not { } item) return;
        _id = in_id;
        Refresh();
        ui2DSprite_icon.Source = UIAtlasMgr.Item?.GetSprite(item.icon);
    }

    public void Refresh()
    {
        int number = GLMisc.GetMyItemNumber(_id);
        if (_id == GlobalConfig.ITEM_CSV_ID_STAMINIA) ShowStamina(number);
        else uiLabel_count.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    public void ShowStamina(int number)
    {
        int most = Singleton<PlayerManager>.Get().Master.MaxStaminia;
        uiLabel_count.Text = most >= 1
            ? string.Create(CultureInfo.InvariantCulture, $"{number}/{most}")
            : number.ToString(CultureInfo.InvariantCulture);
    }

    public void CB_add()
    {
        UISound.Play("ui/Play_ui_mainmenu_click_se_42");
        if (_id <= 0) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(new ProtoData_Item { cItemId = _id, itemNum = 1 });
    }
}
