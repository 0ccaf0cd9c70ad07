namespace Kazro.Client.Ui;

/// <summary>A material in the list: a tap chooses a piece, holding chooses more and more.</summary>
public sealed class UIComponent_equipUpgrade : UIComponentBase, IHoldHandler, IDragHandler
{
    const float _TIME_CONTINUE_ADD_BEGIN = 0.5f, _INTERVAL_CONTINUE_ADD = 0.1f;

    public UIComponent_item uiScript_item;
    public SceneObject uiObj_Choosed;
    public Label uiLabel_count;

    UICtrl_equipUpgrade? _uiCtrl_listItem;
    Tap _tap;
    double _lastContinueChooseTime;

    public ProtoData_Item? Entry => uiScript_item.Item;
    public int Index => uiScript_item.Index;
    public int ChooseNum => _uiCtrl_listItem?.ChosenOf(Index) ?? 0;

    IMaterialPage? Page => GetComponentAbove<UIBase>() as IMaterialPage;

    public override void Reset()
    {
        uiScript_item.Reset();
        _uiCtrl_listItem = null;
        _tap = default;
        uiObj_Choosed.Active = false;
    }

    public void Init(UICtrl_equipUpgrade uiCtrl_listItem, ProtoData_Item in_item, int in_index)
    {
        _uiCtrl_listItem = uiCtrl_listItem;
        uiScript_item.Init(in_item);
        uiScript_item.uiObj_bottom.Active = in_item.cItemId != 0;
        uiScript_item.Index = in_index;
        uiScript_item.uiCollider_bg.IsOn = false;  // presses are the cell's
        ShowChosen();
    }

    public void ShowChosen()
    {
        uiObj_Choosed.Active = ChooseNum > 0;
        uiLabel_count.Text = $"{ChooseNum}";
    }

    public void CB_unChoose()
    {
        if (ChooseNum < 1) return;
        _uiCtrl_listItem!.Choose(this, ChooseNum - 1);
        Page?.CallBack_ItemChooseRemove();
    }

    public void OnPress(bool pressed)
    {
        if (_tap.Press(pressed)) addChoose();
    }

    public void OnDrag(Vector2 delta) => _tap.Drag(delta);

    protected override void Update()
    {
        double now = Clock.RealTime;
        if (_tap.Since is not { } since || now - since <= _TIME_CONTINUE_ADD_BEGIN
            || now - _lastContinueChooseTime <= _INTERVAL_CONTINUE_ADD)
        {
            return;
        }
        _lastContinueChooseTime = now;
        // A refusal or a question ends the hold: it would come again ten times a second.
        if (!addChoose()) _tap = default;
    }

    bool addChoose()
    {
        int before = ChooseNum;
        if (Entry is null || before >= Entry.itemNum) return false;
        Page?.CallBack_ItemChooseAdd(Index);
        if (ChooseNum > before) InterfaceSounds.Want(InterfaceSound.Press);
        return ChooseNum > before;
    }
}
