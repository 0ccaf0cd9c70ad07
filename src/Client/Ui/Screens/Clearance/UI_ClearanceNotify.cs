namespace Kazro.Client.Ui;

/// <summary>Tells for a moment that a rank challenge is done.</summary>
public sealed class UI_ClearanceNotify : TaskToast
{
    public Label uiLabel_name, uiLabel_desc, uiLabel_exp;
    public SceneObject uiObj_ability, uiObj_skill;

    /// <summary>What was done on a page is told there.</summary>
    protected override bool IsInTheWay => false;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_ClearanceNotify__SetContent)cmd_SetContent);

    public override void Init()
    {
        base.Init();
        uiObj_ability.Active = uiObj_skill.Active = false;
    }

    protected override void Update()
    {
        // Under a new rank nobody reads it: its time begins afterwards.
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_ClearanceLevelUp)) _timeBeginShow = Now;
        base.Update();
    }

    void cmd_SetContent(int in_challengeId)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_ClearanceChallenge>(in_challengeId) is not { } row) return;
        uiLabel_name.Text = row.name;
        uiLabel_desc.Text = row.desc;
        uiLabel_exp.Text = $"+{row.rewardExp}";
        uiObj_ability.Active = row.mainType == (int)EnumClearanceChallengeGroup.Ability;
        uiObj_skill.Active = row.mainType == (int)EnumClearanceChallengeGroup.Skill;
    }
}
