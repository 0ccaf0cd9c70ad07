namespace Kazro.Client.Ui;

/// <summary>One of several buttons of which one is selected. It only reports a press: its owner switches the looks.</summary>
public sealed class UICtrl_SingleSelectButton : Component
{
    public const int Unselected = 0, Selected = 1, Hidden = 2;

    public SceneObject uiObj_btnSelect, uiObj_btnUnselect;
    public Label uiLabel_btnSelect, uiLabel_btnUnselect;

    Action<int>? _callback;

    public int Index { get; private set; }

    /// <summary>Without a text for the selected look, both labels stay as they are.</summary>
    public void Init(Action<int>? in_callback, int in_index, string selectText, string unselectText, int in_status)
    {
        _callback = in_callback;
        Index = in_index;
        Callback_updateStatus(in_status);
        if (selectText.Length > 0)
        {
            uiLabel_btnSelect.Text = selectText;
            uiLabel_btnUnselect.Text = unselectText.Length > 0 ? unselectText : selectText;
        }
    }

    public void Callback_updateStatus(int in_status)
    {
        uiObj_btnSelect.Active = uiLabel_btnSelect.Object.Active = in_status == Selected;
        uiObj_btnUnselect.Active = uiLabel_btnUnselect.Object.Active = in_status == Unselected;
        Object.Active = in_status is Selected or Unselected;
    }

    public void Select(bool selected) => Callback_updateStatus(selected ? Selected : Unselected);
    public void CB_OnClick() => _callback?.Invoke(Index);
}
