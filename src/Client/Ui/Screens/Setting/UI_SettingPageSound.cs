namespace Kazro.Client.Ui;

/// <summary>The volumes.</summary>
public sealed class UI_SettingPageSound : Component, ISettingSave
{
    public Slider uiSlider_Bgm, uiSlider_Cv, uiSlider_UI, uiSlider_Normal;
    public Label uiLabel_BgmValue, uiLabel_CvValue, uiLabel_UiValue, uiLabel_NormalValue;
    public SceneObject uiOBj_saveBtns;

    float _lastBGMVol, _lastNormalChannelVol, _lastVoiceChannelVol, _lastUIChannelVol;

    static GameSettingManager Store => Singleton<GameSettingManager>.Get();

    public void RefreshData()
    {
        TakeLast();
        ShowLast();
        ShowValue(uiLabel_BgmValue, _lastBGMVol);
        ShowValue(uiLabel_NormalValue, _lastNormalChannelVol);
        ShowValue(uiLabel_CvValue, _lastVoiceChannelVol);
        ShowValue(uiLabel_UiValue, _lastUIChannelVol);
        uiOBj_saveBtns.Active = NeedSave();
    }

    void TakeLast()
    {
        _lastBGMVol = Store.BGMVol;
        _lastNormalChannelVol = Store.NormalChannelVol;
        _lastVoiceChannelVol = Store.VoiceChannelVol;
        _lastUIChannelVol = Store.UIChannelVol;
    }

    void ShowLast()
    {
        uiSlider_UI.Value = _lastUIChannelVol;
        uiSlider_Bgm.Value = _lastBGMVol;
        uiSlider_Cv.Value = _lastVoiceChannelVol;
        uiSlider_Normal.Value = _lastNormalChannelVol;
    }

    static void ShowValue(Label label, float value) => label.Text = $"{UI_Setting.Percent(value)}%";

    public void Move_ChangeBGM() =>
        Change(uiSlider_Bgm, uiLabel_BgmValue, Store.BGMVol, static v => Signals.Find<Signal_Setting__BGMVolChange>()?.Invoke(v));
    public void Move_ChangeNormal() =>
        Change(uiSlider_Normal, uiLabel_NormalValue, Store.NormalChannelVol,
            static v => ChangeChannel(BankAudioMgr.Bus.SFX_Normal, v));
    public void Move_ChangeCV() =>
        Change(uiSlider_Cv, uiLabel_CvValue, Store.VoiceChannelVol, static v => ChangeChannel(BankAudioMgr.Bus.SFX_Voice, v));
    public void Move_ChangeUI() =>
        Change(uiSlider_UI, uiLabel_UiValue, Store.UIChannelVol, static v => ChangeChannel(BankAudioMgr.Bus.SFX_UI, v));

    static void ChangeChannel(BankAudioMgr.Bus bus, float value) =>
        Signals.Find<Signal_Setting__AudioChannelVolChange>()?.Invoke(bus, value);

    void Change(Slider slider, Label label, float now, Action<float> raise)
    {
        float value = slider.Value;
        if (value == now) return;
        raise(value);
        ShowValue(label, value);
        uiOBj_saveBtns.Active = NeedSave();
    }

    public bool NeedSave() =>
        (Store.BGMVol, Store.NormalChannelVol, Store.VoiceChannelVol, Store.UIChannelVol) != (_lastBGMVol, _lastNormalChannelVol,
            _lastVoiceChannelVol, _lastUIChannelVol);

    // The sliders' own handlers restore the store.
    public void CB_cancel() => ShowLast();

    public void CB_save()
    {
        TakeLast();
        uiOBj_saveBtns.Active = false;
        Store.Save();
    }
}
