namespace Kazro.Client.Ui;

/// <summary>Task steps below each other, in the order given.</summary>
public abstract class StepList<TRow>(float pitch) : RowList<TRow>(1, 0, pitch) where TRow : StepRow
{
    readonly HashSet<int> _shown = [];

    /// <summary>Shows them from the top, or where the list stands when it has the same steps already.</summary>
    public void RefreshData(List<StepData>? in_steps)
    {
        ClearComponent();
        foreach (StepData step in in_steps ?? []) AddRow(step.Data.stepId)?.Init(step);
        int[] steps = [.. (in_steps ?? []).Select(static step => step.Data.uniID)];
        if (_shown.SetEquals(steps)) return;
        ResetPanelPosition();
        _shown.Clear();
        _shown.UnionWith(steps);
    }

    /// <summary>Rows that are done, and all rows.</summary>
    public VecInt2 GetCompleteCount() => new(_listComponent.Count(static row => row.IsComplete()), _listComponent.Count);
}

public sealed class UICtrl_task7Day() : StepList<UIComponent_task7Day>(229);
public sealed class UICtrl_taskActive() : StepList<UIComponent_taskActive>(170);
public sealed class UICtrl_taskFestival7Day() : StepList<UIComponent_taskFestival7Day>(230);
