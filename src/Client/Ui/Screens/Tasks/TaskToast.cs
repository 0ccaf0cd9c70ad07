namespace Kazro.Client.Ui;

/// <summary>A notice about a task, which goes by itself.</summary>
public abstract class TaskToast : UIBase
{
    const float TIME_TASK_UPDATE_AUTO_HIDE = 4;

    /// <summary>A page that has opened meanwhile isn't to be covered.</summary>
    protected virtual bool IsInTheWay => UIMgr.IsOpenedUIsHasHideJoystick();

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow <= 0 || Now - _timeBeginShow <= TIME_TASK_UPDATE_AUTO_HIDE && !IsInTheWay) return;
        _timeBeginShow = 0;
        closeMe();
    }
}
