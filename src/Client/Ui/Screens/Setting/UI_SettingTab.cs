namespace Kazro.Client.Ui;

/// <summary>A tab of the settings; chosen, it has the look of a button that is off.</summary>
public sealed class UI_SettingTab : Component
{
    public Label uiLabel_normal, uiLabel_press, uiLabel_disabled;

    public UI_Setting.Template Template { get; private set; } = null!;

    public void Init(UI_Setting.Template template, Action choose)
    {
        Template = template;
        Object.Name = $"{template.Type}";
        uiLabel_normal.Text = uiLabel_press.Text = uiLabel_disabled.Text = Localization.Get(template.LocalizeKey);
        GetComponent<EventTrigger>()!.Click.Set(choose);
        Object.Active = true;
        Choose(false);
    }

    public void Choose(bool chosen) => GetComponent<KZButton_v2>()!.SetButtonEnable(!chosen, false);
}
