namespace Kazro.Client.Ui;

/// <summary>Camera, other players, messages of strangers.</summary>
public sealed class UI_SettingPageGame : Component, ISettingSave
{
    /// <summary>Where the distance slider stands for the usual distance.</summary>
    const float UsualDistance = 0.25f;

    public Slider uiSlider_CameraRotFactor, uiSlider_CameraDistance;
    public Label uiLabel_CameraValue, uiLabel_CameraDistanceValue;
    public SceneObject uiOBj_saveBtns;
    public KZButton_v2 uiToggle_showPlayer, uiToggle_allowPM, uiToggle_syntheticalValue;

    float _lastCameraRotFactorValue, _lastCameraDistanceValue;
    bool _lastShowPlayerValue, _lastBlockPM, _currentBlockPM, _lastSyntheticalValue;

    static GameSettingManager Store => Singleton<GameSettingManager>.Get();

    /// <summary>Where the sliders stand for what the store holds.</summary>
    static float RotationOnSlider => (UI_Setting.Percent(Store.CameraManualRotFactor) + 50) * 0.01f;
    static float DistanceOnSlider => (Store.CameraDistanceFactor + 0.5f) * 0.5f;

    protected override void OnCreated() => uiSlider_CameraDistance.SnapPoint = UsualDistance;

    public void RefreshData()
    {
        TakeLast();
        _lastBlockPM = _currentBlockPM = Singleton<BlackListManager>.Get().GetBlockPM();
        ShowLast();
        uiOBj_saveBtns.Active = false;
    }

    void TakeLast()
    {
        _lastCameraRotFactorValue = RotationOnSlider;
        _lastCameraDistanceValue = DistanceOnSlider;
        _lastShowPlayerValue = Store.ShowPlayer;
        _lastSyntheticalValue = Store.ShowSyntheticalValue;
    }

    void ShowLast()
    {
        uiSlider_CameraRotFactor.SetQuietly(_lastCameraRotFactorValue);
        uiSlider_CameraDistance.SetQuietly(_lastCameraDistanceValue);
        ShowRotation();
        ShowDistance();
        uiToggle_showPlayer.SetButtonEnable(_lastShowPlayerValue, false);
        uiToggle_allowPM.SetButtonEnable(!_currentBlockPM, false);
        uiToggle_syntheticalValue.SetButtonEnable(_lastSyntheticalValue, false);
    }

    void ShowRotation() => uiLabel_CameraValue.Text = $"{UI_Setting.Percent(uiSlider_CameraRotFactor.Value)}%";
    void ShowDistance() => uiLabel_CameraDistanceValue.Text = $"{UI_Setting.Percent(uiSlider_CameraDistance.Value)}";
    void ShowSaveButtons() => uiOBj_saveBtns.Active = NeedSave();

    public void Move_ChangeCameraRotFactor()
    {
        float s = uiSlider_CameraRotFactor.Value;
        if (s == RotationOnSlider) return;
        Signals.Find<Signal_Setting__CameraManualRotFactorChange>()?.Invoke(UI_Setting.Percent(s - 0.5f) * 0.01f);
        ShowRotation();
        ShowSaveButtons();
    }

    public void Move_ChangeCameraDistance()
    {
        ShowDistance();
        Signals.Find<Signal_Setting__CameraDistanceFactorChange>()?.Invoke(2 * uiSlider_CameraDistance.Value - 0.5f);
        ShowSaveButtons();
    }

    public void CB_ToggleShowPlayer()
    {
        Signals.Find<Signal_Setting__ShowPlayer>()?.Invoke(!Store.ShowPlayer);
        uiToggle_showPlayer.SetButtonEnable(Store.ShowPlayer, false);
        ShowSaveButtons();
    }

    /// <summary>The server hears of it when the page is saved.</summary>
    public void CB_TogglePM()
    {
        _currentBlockPM = !_currentBlockPM;
        uiToggle_allowPM.SetButtonEnable(!_currentBlockPM, false);
        ShowSaveButtons();
    }

    public void CB_ToggleSynthetical()
    {
        Signals.Find<Signal_Setting__ShowSyntheticalValue>()?.Invoke(!Store.ShowSyntheticalValue);
        uiToggle_syntheticalValue.SetButtonEnable(Store.ShowSyntheticalValue, false);
        ShowSaveButtons();
    }

    public bool NeedSave() =>
        RotationOnSlider != _lastCameraRotFactorValue || DistanceOnSlider != _lastCameraDistanceValue
        || Store.ShowPlayer != _lastShowPlayerValue || _currentBlockPM != _lastBlockPM
        || Store.ShowSyntheticalValue != _lastSyntheticalValue;

    public void CB_cancel()
    {
        _currentBlockPM = _lastBlockPM;
        ShowLast();
        Signals.Find<Signal_Setting__CameraManualRotFactorChange>()
            ?.Invoke((UI_Setting.Percent(_lastCameraRotFactorValue) - 50) * 0.01f);
        Signals.Find<Signal_Setting__CameraDistanceFactorChange>()?.Invoke(2 * _lastCameraDistanceValue - 0.5f);
        Signals.Find<Signal_Setting__ShowPlayer>()?.Invoke(_lastShowPlayerValue);
        Signals.Find<Signal_Setting__ShowSyntheticalValue>()?.Invoke(_lastSyntheticalValue);
        ShowSaveButtons();
    }

    public void CB_save()
    {
        TakeLast();
        uiOBj_saveBtns.Active = false;
        Store.Save();
        Singleton<BlackListManager>.Get().SetBlockPM(_currentBlockPM);
        _lastBlockPM = _currentBlockPM;
    }
}
