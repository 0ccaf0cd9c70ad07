namespace Kazro.Client.Ui;

/// <summary>A lost fight in the city: three figures that slide in one after the other.</summary>
public sealed class UI_LevelResult_randomLose : LosePage
{
    public Label uiLabel_combo;
    public TweenAlpha uiTween_bg;
    /// <summary>Hits taken, time and combo.</summary>
    public TweenAlpha[] uiArrTween_fade = [];
    public TweenPosition[] uiArrTween_slide = [];

    public override void RefreshData(LevelContext in_context)
    {
        uiLabel_beHit.Text = uiLabel_time.Text = uiLabel_combo.Text = "0";
        uiObj_btnAgain.Active = CanRepeat(in_context);
        Restart(uiTween_bg, () =>
        {
            LevelLooks.PlayCounting();
            ShowFigure(0, () => LevelLooks.CountUp(uiLabel_beHit, "{0}", in_context.MasterBeHit));
            ShowFigure(1, () => LevelLooks.CountTimeUp(uiLabel_time, in_context.LevelPassTime));
            ShowFigure(2, () => LevelLooks.CountUp(uiLabel_combo, "{0}", in_context.MasterCombo));
        });
    }

    protected override void OnEnabled()
    {
        foreach (TweenAlpha fade in uiArrTween_fade.Append(uiTween_bg)) fade.GetComponent<Element>()!.Alpha = 0;
    }

    void ShowFigure(int index, Action count)
    {
        Restart(uiArrTween_fade[index], count);
        Restart(uiArrTween_slide[index], null);
    }

    static void Restart(Tween tween, Action? finished)
    {
        tween.Finished.Clear();
        if (finished is not null) tween.Finished.Add(finished);
        tween.ResetToBeginning();
        tween.PlayForward();
    }
}
