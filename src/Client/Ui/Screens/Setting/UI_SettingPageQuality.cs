namespace Kazro.Client.Ui;

/// <summary>The graphics tier, saving power, and the frame rate. A tier above the suitable one asks before it is kept.</summary>
public sealed class UI_SettingPageQuality : Component, ISettingSave
{
    const float TIP_OFFSET_X = -2, TipY = -206, AskDelay = 0.1f;
    const int Eco = -1;

    /// <summary>The looks of each tier's button, the lowest tier first.</summary>
    public SceneObject[] uiobjArr_QualitySelect = [], uiobjArr_QualityUnSelect = [];
    public SceneObject eco_Select, eco_UnSelect;
    public KZButton_v2 uiBtn_HightFrameRateRoot;
    public SceneObject uiobj_SaveBtns;
    public Transform uiobj_RecommendFlag;

    GraphicProfile.Level _lastGraphicLevel;
    bool _lastEcoMode, _lastFPSMode;
    Action? _callbackAction;

    static GameSettingManager Store => Singleton<GameSettingManager>.Get();

    public void RefreshData()
    {
        TakeLast();
        _lastFPSMode = Store.HighFrameRate;
        Reset();
        uiobj_SaveBtns.Active = false;
    }

    void TakeLast()
    {
        _lastGraphicLevel = Store.CurrentGraphicLevel;
        _lastEcoMode = Store.EcoMode;
    }

    void Reset()
    {
        setQuality(_lastGraphicLevel);
        setEcoMode(_lastEcoMode);
        setUIRecommend();
    }

    void setQuality(GraphicProfile.Level level)
    {
        Signals.Find<Signal_Setting__GraphicLevelChange>()?.Invoke(level, false);
        setUIQuality((int)level - 1);
    }

    void setEcoMode(bool on)
    {
        Signals.Find<Signal_Setting__GraphicLevelChange>()?.Invoke(Store.CurrentGraphicLevel, on);
        setUIQuality(on ? Eco : (int)Store.CurrentGraphicLevel - 1);
    }

    void setUIQuality(int chosen)
    {
        eco_Select.Active = chosen == Eco;
        eco_UnSelect.Active = chosen != Eco;
        for (int i = 0; i < uiobjArr_QualitySelect.Length; i++)
        {
            uiobjArr_QualitySelect[i].Active = i == chosen;
            uiobjArr_QualityUnSelect[i].Active = i != chosen;
        }
        CB_OnclikcHighFrameRate();
    }

    void setUIRecommend()
    {
        int tier = (int)Store.RecommendGraphicLevel - 1;
        float x = tier >= 0 && tier < uiobjArr_QualitySelect.Length
            ? uiobjArr_QualitySelect[tier].Transform.Parent!.LocalPosition.X + TIP_OFFSET_X
            : 0;
        uiobj_RecommendFlag.LocalPosition = new Vector3(x, TipY, 0);
    }

    void ShowSaveButtons() => uiobj_SaveBtns.Active = NeedSave();

    public void CB_Onclick_0() => Choose(GraphicProfile.Level.Level0);
    public void CB_Onclick_1() => Choose(GraphicProfile.Level.Level1);
    public void CB_Onclick_2() => Choose(GraphicProfile.Level.Level2);
    public void CB_Onclick_3() => Choose(GraphicProfile.Level.Level3);
    public void CB_Onclick_4() => Choose(GraphicProfile.Level.Level4);

    void Choose(GraphicProfile.Level level)
    {
        setQuality(level);
        ShowSaveButtons();
    }

    public void CB_Eco()
    {
        setEcoMode(!Store.EcoMode);
        ShowSaveButtons();
    }

    public void CB_SetFPS()
    {
        Signals.Find<Signal_Setting__HighFrameRateChange>()?.Invoke(!_lastFPSMode);
        CB_OnclikcHighFrameRate();
    }

    /// <summary>Shows the frame rate's switch as it is. It is saved with the next page that is.</summary>
    public void CB_OnclikcHighFrameRate()
    {
        _lastFPSMode = Store.HighFrameRate;
        uiBtn_HightFrameRateRoot.SetButtonEnable(!_lastFPSMode, false);
        ShowSaveButtons();
    }

    public bool NeedSave() =>
        (Store.CurrentGraphicLevel, Store.EcoMode, Store.HighFrameRate) != (_lastGraphicLevel, _lastEcoMode, _lastFPSMode);

    public void CB_cancel()
    {
        Reset();
        uiobj_SaveBtns.Active = false;
    }

    public void CB_save()
    {
        if (Store.CurrentGraphicLevel == _lastGraphicLevel || Store.CurrentGraphicLevel <= Store.RecommendGraphicLevel)
        {
            save();
            return;
        }
        GameTimer.Create(GameTimer.TIMER_SETTING, AskDelay, null,
            () => UI_PopConfirm.Ask(Localization.Get("Code_SettingIsSaveToHigh"), "UI_Setting_change",
                save, "UI_Setting_cancel", () =>
        {
            CB_cancel();
            RunCallback();
        }));
    }

    public void CB_saveWithCB(Action action)
    {
        _callbackAction = action;
        CB_save();
    }

    void save()
    {
        TakeLast();
        uiobj_SaveBtns.Active = false;
        RunCallback();
        Store.Save();
    }

    void RunCallback()
    {
        Action? action = _callbackAction;
        _callbackAction = null;
        action?.Invoke();
    }
}
