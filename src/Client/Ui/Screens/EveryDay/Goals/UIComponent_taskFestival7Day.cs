namespace Kazro.Client.Ui;

/// <summary>A task of a season, in that season's own pictures.</summary>
public sealed class UIComponent_taskFestival7Day : StepRow
{
    public TextureWidget uiTexture_btnGetRewardBgNormal, uiTexture_btnGetRewardBgPress, uiTexture_btnGotoBgNormal,
        uiTexture_btnGotoBgPress;
    public TextureWidget uiTexture_completeBg, uiTexture_bg, uiTexture_titleBg;

    public override void Init(StepData in_step)
    {
        int season = in_step.Data.seasonId;
        SeasonLook.Load(season, SeasonLook.Place.StepClaim, uiTexture_btnGetRewardBgNormal, uiTexture_btnGetRewardBgPress);
        SeasonLook.Load(season, SeasonLook.Place.StepGo, uiTexture_btnGotoBgNormal, uiTexture_btnGotoBgPress);
        SeasonLook.Load(season, SeasonLook.Place.StepDone, uiTexture_completeBg);
        SeasonLook.Load(season, SeasonLook.Place.Step, uiTexture_bg);
        SeasonLook.Load(season, SeasonLook.Place.StepTitle, uiTexture_titleBg);
        base.Init(in_step);
        // One that wasn't handed out is only a preview.
        if (Tasks.GetLocalStepStatus(in_step.Data.uniID) == (int)EnumTaskStepStatus.None) uiObj_btnGoto.Active = false;
    }
}
