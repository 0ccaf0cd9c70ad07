namespace Kazro.Client.Ui;

/// <summary>A list of the players near by, from which their cards open.</summary>
public sealed class UI_CityNearPlayer : UIBase
{
    const float ShowSeconds = 0.25f, HideSeconds = 0.15f;

    public UICtrl_NearPlayer uiCtrl_nearPlayer;
    public TweenPosition uiTween;

    List<Player>? _nearPlayerList;

    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_CityNearPlayer__SetContent)(players =>
        uiCtrl_nearPlayer.RefreshData(_nearPlayerList = players)));

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Friend__newFriend>(_ => uiCtrl_nearPlayer.RefreshData(_nearPlayerList));
        _signals.Listen<Signal_Friend__Delete>(_ => uiCtrl_nearPlayer.RefreshData(_nearPlayerList));
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiTween.Duration = ShowSeconds;
        uiTween.ResetToBeginning();
        uiTween.PlayForward();
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        _timeTermDelay = uiTween.Duration = HideSeconds;
        uiTween.PlayReverse();
    }

    public void CB_clickBg() => closeMe();
}
