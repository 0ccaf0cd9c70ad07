namespace Kazro.Client.Ui;

/// <summary>A task of the day, with what it adds to the day's score.</summary>
public sealed class UIComponent_taskActive : StepRow
{
    /// <summary>Links that begin so lead to another page of the hub.</summary>
    const string OwnLinks = "目标";

    public Label uiLabel_name, uiLabel_activite;
    public SceneObject uiObj_progress;

    public override void Init(StepData in_step)
    {
        base.Init(in_step);
        uiLabel_name.Text = in_step.Data.name;
        uiLabel_activite.Text = $"{Localization.Get("UI_TaskEveryDay_v2__btnActive")}+{in_step.Data.ext2}";
        uiObj_progress.Active = !IsComplete() && uiLabel_progress.Text.Length > 0;
    }

    protected override bool OpensScreen(string link) => !link.StartsWith(OwnLinks, StringComparison.Ordinal);
}
