namespace Kazro.Client.Ui;

/// <summary>A tale's tile.</summary>
public sealed class UIComponent_tale : TappedRow
{
    public const int MAX_TALE_STAR = 6;
    const int None = -1;

    public SceneObject[] uiArrObj_star;
    public SceneObject uiObj_lock, uiObj_unlock, uiObj_processing, uiObj_complete, uiObj_redDot;
    public Label uiLabel_name, uiLabel_count, uiLabel_notify;
    public Sprite uiSprite_icon;

    EnumTaleStatus _status;

    public int TaleId { get; private set; } = None;

    /// <summary>There is an object for each difficulty, with that many stars.</summary>
    internal static void ShowDifficulty(SceneObject[] stars, int difficulty)
    {
        for (int i = 0; i < MAX_TALE_STAR; i++) stars[i].Active = difficulty == i + 1;
    }

    public override void Reset()
    {
        base.Reset();
        TaleId = None;
        uiObj_redDot.Active = false;
    }

    public void Init(GameData_TaleStory row)
    {
        TaleManager tales = Singleton<TaleManager>.Get();
        TaleId = row.taleID;
        uiLabel_notify.Text = row.taleNotify;
        _status = tales.GetTaleStatus(row.taleID, -1);
        uiObj_lock.Active = _status == EnumTaleStatus.None;
        uiObj_unlock.Active = _status != EnumTaleStatus.None;
        uiSprite_icon.Source = UIAtlasMgr.Tale.GetSprite(row.taleIcon);
        uiSprite_icon.IsGrey = _status == EnumTaleStatus.None;
        RefreshRedDot();
        if (_status == EnumTaleStatus.None) return;

        List<GameData_TaleStory> steps = tales.GetTaleSteps(TaleId);
        uiLabel_name.Text = row.taleName;
        uiLabel_count.Text = $"{Math.Min(steps.Count(IsDone) + 1, steps.Count)}/{steps.Count}";
        ShowDifficulty(uiArrObj_star, row.taleDiff);
        uiObj_complete.Active = _status == EnumTaleStatus.Completed;
        uiObj_processing.Active = _status == EnumTaleStatus.Processing;
    }

    static bool IsDone(GameData_TaleStory step) => TaleManager.StatusOf(step.stepID) switch
    {
        EnumTaskStepStatus.Processing =>
            Singleton<TaskManager>.Get().IsLocalStepCanComplete(GLMisc.GetCommonTaskUniIDByStepId(step.stepID)),
        var status => status == EnumTaskStepStatus.Completed,
    };

    public void RefreshRedDot() => uiObj_redDot.Active = UI_TaleDetail.IsTaleRewardCanGet(TaleId);

    public override void CB_Click()
    {
        if (_status != EnumTaleStatus.None) UI_TaleDetail.Show(TaleId);
        else
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaleUnexplore);
            UIMgr.CmdUI<UICmd_UI_TaleUnexplore__SetContent>.Send(TaleId);
        }
    }
}
