namespace Kazro.Client.Ui;

/// <summary>A notice about a task, which goes by itself.</summary>
public abstract class TaskToast : UIBase
{
    const float TIME_TASK_UPDATE_AUTO_HIDE = 4;

    /// <summary>It tells of what was done on a page, over that page.</summary>
    bool _isOfPage;

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        _isOfPage = UIMgr.IsOpenedUIsHasHideJoystick();
    }

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow <= 0) return;
        bool isInTheWay = !_isOfPage && UIMgr.IsOpenedUIsHasHideJoystick();
        if (Now - _timeBeginShow <= TIME_TASK_UPDATE_AUTO_HIDE && !isInTheWay) return;
        _timeBeginShow = 0;
        closeMe();
    }
}
