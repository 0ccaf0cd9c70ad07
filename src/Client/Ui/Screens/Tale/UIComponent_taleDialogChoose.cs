namespace Kazro.Client.Ui;

/// <summary>A tale on offer.</summary>
public sealed class UIComponent_taleDialogChoose : TappedRow
{
    public Label uiLabel_title, uiLabel_name;

    int _index;

    public override void Reset()
    {
        base.Reset();
        _index = 0;
    }

    public void Init(string in_title, string in_name, int in_index)
    {
        uiLabel_title.Text = in_title;
        uiLabel_name.Text = in_name;
        _index = in_index;
    }

    public override void CB_Click() => UIMgr.GetUI<UI_TaleDialogChoose>(Name_UI.UI_TaleDialogChoose)?.CallBack_choose(_index);
}
