namespace Kazro.Client.Ui;

/// <summary>A day of a limited sign-in.</summary>
public sealed class UIComponent_7DaySignReward : UIComponentBase
{
    const string DayName = "UI_TaskEveryDay_v2__7DaySignDay";

    public SceneObject uiObj_top, _checked;
    public Label uiLabel_Day;
    public UIComponent_item _Item;

    public override void Reset() { }

    public void Init(ProtoData_Item item, int index, bool isSigin)
    {
        Prizes.Show(_Item, item);
        _Item.ShowNum();
        _checked.Active = isSigin;
        uiLabel_Day.Text = Localization.Get(DayName + index);
    }
}
