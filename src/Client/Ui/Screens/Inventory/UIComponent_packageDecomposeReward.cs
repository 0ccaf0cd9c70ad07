namespace Kazro.Client.Ui;

/// <summary>A row around one item that breaking down yields.</summary>
public sealed class UIComponent_packageDecomposeReward : UIComponentBase
{
    public UIComponent_item uiScript_item;

    public override void Reset() => uiScript_item.Reset();

    public void Init(ProtoData_Item? in_item) { if (in_item is not null) uiScript_item.Init(in_item); }
}
