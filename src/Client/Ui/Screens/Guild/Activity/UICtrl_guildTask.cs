/*
 * Rebuilds the list of guild tasks from the top, leaving out steps without data and keying each
 * row by step and acquire id.
 */
namespace Kazro.Client.Ui;

/// <summary>The rows of the guild's tasks.</summary>
public sealed class UICtrl_guildTask() : RowList<UIComponent_guildTask>(columns: 1, stepX: 0, stepY: 172)
{
    public void RefreshData(List<StepData> steps)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (StepData step in steps.Where(static step => step.Data is not null))
            AddRow($"{step.Data.stepId}|{step.AcquireId}")?.Init(step);
    }
}
