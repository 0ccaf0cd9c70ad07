namespace Kazro.Client.Ui;

/// <summary>Presents a boss by name, when a story asks for it.</summary>
public sealed class UI_BossShow : UIBase
{
    const float ComeSeconds = 0.25f, GoSeconds = 0.15f;

    public Label uiLabel_name, uiLabel_dec;
    public Tween[] uiArrayTween = [];
    /// <summary>One for each attack type, from type 1 on.</summary>
    public SceneObject[] uiObjArr_AttType = [];

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_BossShow__Init)cmd_Init);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        PlayTweens(true);
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        PlayTweens(false);
    }

    void cmd_Init(int in_modelID, string in_name, string in_dec, int type)
    {
        uiLabel_name.Text = in_name;
        uiLabel_dec.Text = in_dec;
        for (int i = 0; i < uiObjArr_AttType.Length; i++) uiObjArr_AttType[i].Active = type == i + 1;
    }

    void PlayTweens(bool forward)
    {
        foreach (Tween tween in uiArrayTween)
        {
            tween.Duration = forward ? ComeSeconds : GoSeconds;
            if (forward) tween.PlayForward();
            else tween.PlayReverse();
            tween.ResetToBeginning();
        }
    }
}
