namespace Kazro.Client.Ui;

/// <summary>The tab of a type of tales.</summary>
public sealed class UIComponent_taleCitySlot : TappedRow
{
    const int None = -1;

    public SceneObject uiObj_choosed, uiObj_unchoose;
    public Label uiLabel_name, uiLabel_name2;
    public UIRedDot uiScript_redDot;

    int _type = None;

    public override void Reset()
    {
        base.Reset();
        SetChoosed(false);
        uiLabel_name.Text = "";
        uiLabel_name2.Text = "";
        _type = None;
    }

    public void Init(int in_type, UI_TaleStory browser)
    {
        if (in_type is < (int)EnumTaleType.Type1 or >= (int)EnumTaleType.END) return;
        _type = in_type;
        uiLabel_name.Text = uiLabel_name2.Text = Localization.Get($"Code_TaleTypeSlot__type{in_type}");
        browser.CallBack_initOver(this, in_type);
        uiScript_redDot.SetHintPath([$"menu/tale/type{in_type}"]);
    }

    public void SetChoosed(bool in_choosed)
    {
        uiObj_choosed.Active = in_choosed;
        uiObj_unchoose.Active = !in_choosed;
    }

    public override void CB_Click() => UI_TaleStory.Open?.CallBack_chooseType(_type);
}
