namespace Kazro.Client.Ui;

/// <summary>A multiplier of cost and reward, which opens with a rank.</summary>
public sealed class UICtrl_BurnButton : Component
{
    public Label uiLabel_mutip, uiLabel_intro;
    public SceneObject uiObj_choosed, uiObj_unChoosed, uiObj_lock;

    int _mutip = 1, _rnkLv = 1;

    bool IsLocked => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level < _rnkLv;

    /// <summary>A value below 1 leaves the one that it has.</summary>
    public void Init(int in_mutip, int in_rnkLv)
    {
        if (in_mutip > 0) _mutip = in_mutip;
        if (in_rnkLv > 0) _rnkLv = in_rnkLv;
        Callback_refresh(0);
        uiLabel_mutip.Text = in_mutip + Localization.Get("UI_Chapter_v2__mutip");
        if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(_rnkLv) is { } rank)
            uiLabel_intro.Text = LevelLooks.Text("UI_Chapter_v2__reach", rank.name);
        uiObj_lock.Active = IsLocked;
    }

    public void Callback_refresh(int in_mutip)
    {
        uiObj_choosed.Active = in_mutip == _mutip;
        uiObj_unChoosed.Active = in_mutip != _mutip;
    }

    public void CB_select()
    {
        if (!IsLocked) UIMgr.GetUI<UI_Chapter>(Name_UI.UI_Chapter)?.Callback_setBurnMutip(_mutip);
    }
}
