namespace Kazro.Client.Ui;

/// <summary>The head of a column of the market, which sorts by it.</summary>
public sealed class UICtrl_tradeSortButton : Component
{
    public SceneObject uiObj_btnChoose, uiObj_btnUnchoose;
    /// <summary>The arrow; it points down until it is turned.</summary>
    public SceneObject uiObj_signChoose;

    UI_Trade.EnumSortOrder _order;
    UI_Trade.EnumSortType _type;

    public void Init(int in_idx)
    {
        if (in_idx < 0) return;
        uiObj_btnChoose.Active = false;
        uiObj_btnUnchoose.Active = true;
        _order = UI_Trade.EnumSortOrder.Reduce;
        _type = (UI_Trade.EnumSortType)in_idx;
    }

    /// <summary>Any of the buttons was pressed; a second press on the same one turns the order of all.</summary>
    public void Refresh(UI_Trade.EnumSortType in_oriType, UI_Trade.EnumSortType in_newType)
    {
        uiObj_btnChoose.Active = in_newType == _type;
        uiObj_btnUnchoose.Active = in_newType != _type;
        if (in_oriType == in_newType) _order = UI_Trade.Opposite(_order);
        uiObj_signChoose.Transform.LocalEulerAngles = new Vector3(0, 0, _order == UI_Trade.EnumSortOrder.Rise ? 180 : 0);
    }

    public void CB_Sort() => UI_Trade.Open?.Callback_sort(_type, _order);
}
