namespace Kazro.Client.Ui;

/// <summary>One commission in full, with what can be done about it. It asks no questions, and closes after any action.</summary>
public abstract class CommissionTip : UIBase
{
    public Label uiLabel_name, uiLabel_intro, uiLabel_target, uiLabel_targetProcess;
    public SceneObject[] uiArrObj_star = [];
    /// <summary>What the task gives its owner.</summary>
    public UIComponent_item[] uiArrScript_item = [];
    /// <summary>What the owner pays, or what the executor gets.</summary>
    public UIComponent_item uiItem_item;

    public void CB_clickBg() => closeMe();

    protected void Show(TaskData? step, GameData_TaskDele? row, string? item)
    {
        if (row is not null) Commission.ShowStars(uiArrObj_star, row);
        if (Commission.Pair(item) is var (id, count)) Prizes.Show(uiItem_item, Belongings.Record(id, count));
        if (step is null) return;
        uiLabel_name.Text = step.name;
        uiLabel_intro.Text = uiLabel_target.Text = step.stepIntro;
        Prizes.Show(uiArrScript_item, step.rewardShow);
    }

    /// <param name="content">None before the tip has been told what to show.</param>
    protected void Act<T>(T? content, Action<UI_TaskDelegate, T> action) where T : class
    {
        if (content is null) return;
        if (Commission.Board is { } board) action(board, content);
        closeMe();
    }
}
