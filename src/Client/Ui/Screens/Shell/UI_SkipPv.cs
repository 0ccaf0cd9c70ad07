namespace Kazro.Client.Ui;

/// <summary>A button that ends a scene before its time, when the player is sure.</summary>
public sealed class UI_SkipPv : UIBase
{
    Action? _clickYesAction;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_SkipPv__setClick)(in_finish => _clickYesAction = in_finish));

    public override void Init()
    {
        base.Init();
        _clickYesAction = null;
    }

    public void CB_skip()
    {
        if (_clickYesAction is { } skip) UI_PopConfirm.Ask(Localization.Get("UI_SkipPv__skip"), skip);
    }
}
