namespace Kazro.Client.Ui;

// The menu that opens over the blurred city, with the player's main character in it.
public sealed partial class UI_City
{
    const float MenuTime = 0.167f, CharacterTime = 0.667f;
    const float ScreenShape = 0.5625f;
    /// <summary>What the model does: in the city's clothes, and in those for the inner layer.</summary>
    const string Standing = "ready", Showing = "show_01";

    /// <summary>The menu.</summary>
    public SceneObject uiObj_Group;
    public SceneObject uiBtn_Group;
    public Sprite uiSprite_head;
    /// <summary>The size of the window that the picture was made for.</summary>
    Vector2 _pictured;
    /// <summary>Shows the picture of the model.</summary>
    public TextureWidget uiTexture_player;
    public StatePlayer uiAnimator;
    /// <summary>Takes all touches while the menu moves.</summary>
    public SceneObject uiObj_forbid;
    /// <summary>Sweeps over the screen before the character's screen opens.</summary>
    public SceneObject uiObj_animLayer;
    public SimpleModelUI uiScript_modelUI;
    /// <summary>The model stands below this point of the screen.</summary>
    public Transform uiTrans_modelAnchor;

    /// <summary>From the press that opens it to the one that closes it, also while another screen covers this one.</summary>
    bool _isMenuOpen;
    /// <summary>Until then it slides in or away; 0 when it stands.</summary>
    float _menuMovesUntil;
    /// <summary>What the model in the menu is, and the stage whose light it wears.</summary>
    (GameData_Model? Row, int Awaken) _shownModel;

    public bool IsOpenMenu() => _isMenuOpen;

    void OnKey(int index, string key)
    {
        if (key != nameof(ControlButton.Start) || !IsUIContentShow() || UIMgr.IsProhibit()) return;
        if (UIMgr.IsOpenedUIsHasDisableTrigger()) return;  // a lesson may point into the menu
        if (!UIMgr.HasKeys(this)) return;
        if (_isMenuOpen) CB_CloseGroup2();
        else CB_OpenGropu2();
    }

    public void CB_OpenGropu2()
    {
        foreach (string other in (ReadOnlySpan<string>)[Name_UI.UI_Shop, Name_UI.UI_Package, Name_UI.UI_Task])
            if (UIMgr.GetUI<UIBase>(other) is { } screen) screen.closeMe();
        MoveMenu(true);
        // Also after a page that was opened from here.
        HideJoyStick = true;
        EnableBGBlur = true;
        OpenBlur();
        UIMgr.SetJoyStick(false);
        Singleton<CharacterManager>.Get().Target.OrNull()?.Stop();
        Signals.Find<Signal_Input__InterruptLStickMove>()?.Invoke();
        ShowModel();
        uiAnimator.SetTrigger("show_main");
        if (GLMisc.PlayUIEffect("eff_UI_juese01", uiTexture_player.Transform, false) is { } effect)
            Misc.SetLayer(effect.Object, Layers.UICharacter);
        ShowOthers(false);
    }

    internal override bool TakesBackKey()
    {
        if (!_isMenuOpen) return false;
        CB_CloseGroup2();
        return true;
    }

    public void CB_CloseGroup2()
    {
        if (!_isMenuOpen) return;
        MoveMenu(false);
        HideJoyStick = false;
        if (!UIMgr.IsOpenedUIsHasHideJoystick()) UIMgr.SetJoyStick(true);
        EnableBGBlur = false;  // else the world's own camera stays off
        CloseBlur();
        ClearModel();
        uiAnimator.SetTrigger("hide_main");
        ShowOthers(true);
    }

    void MoveMenu(bool open)
    {
        _isMenuOpen = open;
        _menuMovesUntil = Now + MenuTime;
        uiObj_Group.Active = uiObj_forbid.Active = true;
        uiBtn_Group.Active = uiObj_Means.Active = uiObj_TL.Active = !open;
    }

    void StepMenu()
    {
        if (_menuMovesUntil == 0 || Now < _menuMovesUntil) return;
        _menuMovesUntil = 0;
        uiObj_forbid.Active = false;
        uiObj_Group.Active = _isMenuOpen;
        if (_isMenuOpen) uiAnimator.PlayClip("UI_City_show_main", 1);
    }

    static void ShowOthers(bool show)
    {
        foreach (string other in (ReadOnlySpan<string>)[Name_UI.UI_Banner, Name_UI.UI_AutoMove])
        {
            if (UIMgr.GetUI<UIBase>(other) is not { } screen) continue;
            if (show) screen.ShowUIContent();
            else screen.HideUIContent();
        }
    }

    static (GameData_Model? Row, int Awaken) ModelNow =>
        Master.BuddySubSystem.Main is { } main ? (main.BindChar.OrNull()?.ActiveModelData, main.Awaken) : default;

    void ShowModel()
    {
        DataHub tables = Singleton<DataHub>.Get();
        if (Master.BuddySubSystem.Main is not { } main || main.BindChar.OrNull()?.ActiveModelData is not { } row) return;
        _shownModel = ModelNow;
        uiScript_modelUI.Object.Active = true;
        TakePicture();
        string action = Mode == WorldMode.WorldB ? Showing : Standing;
        uiScript_modelUI.SetCharacter(row, tables.GetData<GameData_ModelImage>(row.modelImageMain),
            GLMisc.GetAwakenData(main.ID, main.Awaken), ModelType.Show, action);
        AlignModel();
    }

    /// <summary>
    /// Behind the loading screen: the model and fresh memory for so large a picture would hold up the frame in which the menu
    /// opens.
    /// </summary>
    void PrepareMenu()
    {
        TakePicture();
        (uiTexture_player.Texture as RenderTexture)?.Fill(Texture.Plain("clear"));
        if (Master.BuddySubSystem.Main?.BindChar.OrNull()?.GetModelData((int)Mode) is { } row
            && SceneSingleton<ModelMgr>.Get() is { } models)
        {
            models.ReadAhead(row.resPath, ModelType.Show);
        }
    }

    /// <summary>The preview's camera draws into the widget's picture, which is as large as the screen.</summary>
    void TakePicture()
    {
        if (uiScript_modelUI.uiCamera is not { } camera) return;
        Vector2 screen = _pictured = GameLoop.Platform.ScreenSize;
        RenderTexture picture = Singleton<GameSettingManager>.Get().CreateRenderTexture(Name_UI.UI_City,
            (int)screen.X, (int)screen.Y, false, 2);
        camera.Target = picture;
        uiTexture_player.Texture = picture;
    }

    void FitPicture()
    {
        if (!uiScript_modelUI.Object.Active || _pictured == GameLoop.Platform.ScreenSize) return;
        TakePicture();
        AlignModel();
    }

    void AlignModel()
    {
        if (uiScript_modelUI is not { Model: { } model, uiCamera: { } own } || UIMgr.GetUICamera(this) is not { } camera) return;
        Vector3 anchor = camera.WorldToScreen(uiTrans_modelAnchor.Position), place = model.Transform.Position;
        float share = own.TargetSize.X / camera.TargetSize.X;
        float depth = own.WorldToViewport(place).Z;
        model.Transform.Position = place with { X = own.ScreenToWorld(new Vector3(anchor.X * share, anchor.Y, depth)).X };
    }

    void ClearModel()
    {
        uiScript_modelUI.ClearCharacter();
        uiScript_modelUI.Object.Active = false;
    }

    public void CB_OnButtonClick_character()
    {
        VecInt2 size = UIMgr.GetScreenSize(4);
        float scale = size.x > 0 ? MathF.Max((float)size.y / size.x / ScreenShape, 1) : 1;
        uiObj_animLayer.Transform.LocalScale = new Vector3(scale, scale, 1);
        uiObj_animLayer.Active = true;
        uiAnimator.SetTrigger("easeout");
        GameTimer.Create(CharacterTime, null, () =>
        {
            if (!this.IsAlive()) return;
            GLMisc.SetActive(uiObj_animLayer, false);
            if (DramaAgent.NowUiManualShowStatus) Open(Name_UI.UI_Character);  // or a talk has begun meanwhile
        });
    }
}
