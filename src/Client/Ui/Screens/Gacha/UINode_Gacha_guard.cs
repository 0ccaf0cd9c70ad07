namespace Kazro.Client.Ui;

/// <summary>Something that a pool guarantees, and how near it is.</summary>
public sealed class UINode_Gacha_guard : Component
{
    public const int OneTimeRule = 1, StepRule = 4;
    const int _BG_INTERVAL_INCRE = 50, TagGap = 16;

    public Label uiLabel_desc, uiLabel_limit;
    public SceneObject uiObj_limit;
    public Sprite uiSprite_bg;

    public int RuleId { get; private set; }

    public void Init(ProtoData_Gacha__lottery_ruleData? in_data, int in_step)
    {
        RefreshDesc(in_data, in_step);
        reposComponent();
    }

    public void RefreshDesc(ProtoData_Gacha__lottery_ruleData? in_data, int in_step)
    {
        if (in_data is null)
        {
            uiLabel_desc.Text = uiLabel_limit.Text = "";
            Object.Active = false;
            return;
        }
        RuleId = in_data.id;
        uiObj_limit.Active = in_data.type is OneTimeRule or StepRule;
        uiLabel_limit.Text = in_data.type == StepRule
            ? GLMisc.Format(Localization.Get("UI_Gacha__step"), in_step)
            : Localization.Get("UI_Gacha__onlyOne");
        uiLabel_desc.Text = GLMisc.Format(in_data.name.Replace("{*}", "{0}"), in_data.curCount).Replace("^", "\r\n");
    }

    // The tag follows the text, and the background lies behind both.
    void reposComponent()
    {
        GLMisc.SetLocalX(uiObj_limit.Transform, uiLabel_desc.Transform.LocalPosition.X + uiLabel_desc.Width + TagGap);
        uiSprite_bg.Width = 1;
        uiSprite_bg.Width = _BG_INTERVAL_INCRE + (int)WidgetBounds.Of(Transform, Transform).Size.X;
    }
}
