namespace Kazro.Client.Ui;

/// <summary>An item that a card gives.</summary>
public sealed class UIComponent_monthCardReward : UIComponentBase
{
    public UIComponent_item uiComponent_item;
    public SceneObject uiObj_signReceived;

    public override void Reset()
    {
        uiObj_signReceived.Active = false;
        uiComponent_item.Reset();
    }

    public void Init(ProtoData_Item in_item, bool state)
    {
        uiObj_signReceived.Active = state;
        Prizes.Show(uiComponent_item, in_item);
    }
}
