namespace Kazro.Client.Ui;

/// <summary>A notice about a task, which goes by itself.</summary>
public abstract class TaskToast : UIBase
{
    const float TIME_TASK_UPDATE_AUTO_HIDE = 4;

    protected override void Update()
    {
        base.Update();
        if (_timeBeginShow <= 0 || Now - _timeBeginShow <= TIME_TASK_UPDATE_AUTO_HIDE) return;
        _timeBeginShow = 0;
        closeMe();
    }
}
