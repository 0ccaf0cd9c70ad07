namespace Kazro.Client.Ui;

/// <summary>One of the difficulties that a new room can have.</summary>
public sealed class UICtrl_GVETeam_diffSelector : Component
{
    public SceneObject uiObj_choose, uiObj_unchoose, uiObj_lock;
    public Label uiLabel_diff;

    int _diff;
    bool _isLock;

    public void Init(int in_type, int in_diff)
    {
        _diff = in_diff;
        uiLabel_diff.Text = GLMisc.GetLevelDiffText(in_diff);
        uiObj_lock.Active = _isLock = GLMisc.GetLevelLockState(GLMisc.GetLevelIdByGVETypeAndDiff(in_type, in_diff));
    }

    public void CB_choose()
    {
        if (!_isLock) Coop.Lobby?.uiCtrl_pageCreate.Callback_chooseDiff(_diff);
    }

    public void Callback_choose(int in_diff)
    {
        uiObj_choose.Active = in_diff == _diff && !_isLock;
        uiObj_unchoose.Active = !uiObj_choose.Active;
    }
}
