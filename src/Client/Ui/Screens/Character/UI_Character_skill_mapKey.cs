using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>Where the battle buttons stand and how large they are, for each of three control types.</summary>
public sealed class UI_Character_skill_mapKey : UIBase
{
    const float SmallestScale = 0.5f, LargestScale = 1.5f, ScaleStep = 0.1f;
    const float OpenY = -415, ClosedY = 20;

    public UIPos_Modify _uiPosModify;
    public Button uiBtn_reset, uiBtn_set;
    /// <summary>Covers the part of the screen that a button can't be dragged to.</summary>
    public Sprite uiSprite_leftMask;
    public SceneObject uiObj_modifyPanel;
    public Transform uiTrans_pop, uiTrans_popArrow;
    /// <summary>The marks of the control types.</summary>
    public SceneObject[] uiArrObj_modeSelected = [];
    public Slider uiSlider_scale;
    public Label uiLabel_scale;

    bool _canSaveKey = true, _showingModifyPanel;

    static GameSettingManager Store => Singleton<GameSettingManager>.Get();

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Character_skill_mapKey__CanResetKey)(canReset => uiBtn_reset.CanPress = canReset));
        registerDelegateFunc(
            (UICmd_UI_Character_skill_mapKey__ModifyPos)(() => uiBtn_reset.CanPress = uiBtn_set.CanPress = true));
        registerDelegateFunc((UICmd_UI_Character_skill_mapKey__UpdateAllKeyIntersect)(canSave => _canSaveKey = canSave));
        registerDelegateFunc((UICmd_UI_Character_skill_mapKey__SetDragItem)cmd_SetDragItem);
    }

    public override void Init()
    {
        base.Init();
        ShowModifyPanel(false);
        ShowMode();
        float width = GLMisc.GetUIRootSize().X, part = UIPos_DragListener.StickPart;
        uiSprite_leftMask.Width = width * part;
        uiSprite_leftMask.Transform.LocalPosition = new Vector3(width * (part - 1) / 2, 0, 0);
        uiSprite_leftMask.Object.Active = false;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        uiBtn_set.CanPress = _uiPosModify.IsKeyModified();
    }

    public override void Term()
    {
        Store.Save();
        base.Term();
    }

    void cmd_SetDragItem(bool interactable, float scale)
    {
        uiSprite_leftMask.Object.Active = interactable;
        ShowScale(scale);
    }

    void ShowMode()
    {
        for (int i = 0; i < uiArrObj_modeSelected.Length; i++) uiArrObj_modeSelected[i].Active = i == Store.PlayerControlType;
    }

    void ShowScale(float scale)
    {
        uiSlider_scale.SetQuietly(scale - SmallestScale);
        uiLabel_scale.Text = string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(scale, 2) * 100:G7}%");
    }

    void ShowCurrentScale() => ShowScale(_uiPosModify.getCurrentPosData()?.scale ?? 1);

    void ShowModifyPanel(bool show)
    {
        uiObj_modifyPanel.Active = _showingModifyPanel = show;
        uiTrans_pop.LocalPosition = uiTrans_pop.LocalPosition with { Y = show ? OpenY : ClosedY };
        uiTrans_popArrow.LocalEulerAngles = new Vector3(0, 0, show ? 0 : 180);
    }

    public void CB_popModify()
    {
        ShowModifyPanel(!_showingModifyPanel);
        if (_showingModifyPanel) ShowCurrentScale();
    }

    public void OnModifySliderChange(float value)
    {
        float scale = MathF.Round(SmallestScale + value, 2);
        _uiPosModify.OnChangeScale(scale);
        ShowScale(scale);
    }

    public void CB_leftModify() => Step(-ScaleStep);
    public void CB_rightModify() => Step(ScaleStep);

    void Step(float change)
    {
        if (_uiPosModify.getCurrentPosData() is not { } row
            || (change < 0 ? row.scale <= SmallestScale : row.scale >= LargestScale))
        {
            return;
        }
        uiSlider_scale.Value = row.scale + change - SmallestScale;
    }

    public void CB_changeMode1() => refreshWhenChangeMode(0);
    public void CB_changeMode2() => refreshWhenChangeMode(1);
    public void CB_changeMode3() => refreshWhenChangeMode(2);

    void refreshWhenChangeMode(int mode)
    {
        Signals.Find<Signal_Setting__PlayerControlTypeChange>()?.Invoke(mode);
        ShowMode();
        _uiPosModify.OnModeChange();
        ShowCurrentScale();
        uiBtn_set.CanPress = _uiPosModify.IsKeyModified();
    }

    public void CB_reset()
    {
        _uiPosModify.ResetAllKeyPos();
        uiBtn_reset.CanPress = false;
        ShowCurrentScale();
    }

    public void CB_set() => Save();

    bool Save()
    {
        if (!_canSaveKey)
        {
            UI_FloatText.Tell(Name_FloatText.SaveKeyMapFail);
            return false;
        }
        _uiPosModify.saveAllKeyPos();
        WritePlaces();
        uiBtn_set.CanPress = false;
        Signals.Find<Signal_Setting__PlayerControlKeyChange>()?.Invoke();
        return true;
    }

    public void CB_exit()
    {
        if (!_uiPosModify.IsKeyModified()) Leave();
        else
        {
            UI_PopConfirm.Ask(Localization.Get("Code_SettingIsSave"), "UI_Setting_save", () =>
            {
                if (Save()) Leave();
            }, "UI_Setting_discard", Leave);
        }
    }

    void Leave()
    {
        WritePlaces();
        closeMe();
    }

    static void WritePlaces() => Singleton<PlayerDataCacheManager>.Get().Save(GLMisc.GetAllKeyPosData());

    internal override bool TakesBackKey()
    {
        CB_exit();
        return true;
    }
}
