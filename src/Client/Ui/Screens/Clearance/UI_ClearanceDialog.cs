namespace Kazro.Client.Ui;

/// <summary>A call from the examiner, typed out beside the player's own figure.</summary>
public sealed class UI_ClearanceDialog : UIBase
{
    const float _TYPE_WRITER_INTERVAL = 0.05f, _LABEL_FIRST_Y = 54, _LABEL_SECOND_Y = -66, _LABEL_2_LINE_HEIGHT = 94;
    const int FastSteps = 3, FigureSize = 512;

    public Label uiLabel_name, uiLabel_text;
    public DialogPortrait uiPortrait;
    public SceneObject uiObj_arrow, uiObj_effRoot, uiObj_effRoot2;
    public SimpleModelUI uiScript_modelUI;
    public TextureWidget uiTexture_figure;

    CommonEffect?[] _effects = [];
    string _fullText = "";
    int _nowTextLength, _lastPortraitModelId = -1;
    float _typeWriterTimer, _nowTypeWriterInterval = _TYPE_WRITER_INTERVAL;
    bool _isTextShowOver, _isClickedAfterTypeWriter;

    /// <summary>The text was shown to its end and tapped away.</summary>
    public bool IsReadyToNextText => _isTextShowOver && _isClickedAfterTypeWriter;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_ClearanceDialog__ShowText)cmd_ShowText);
    protected override void callBack_Release_A(int in_index) => CB_clickBG();

    public override void Init()
    {
        base.Init();
        ResetText();
        _fullText = "";
        _nowTextLength = 0;
        _typeWriterTimer = 0;
        _lastPortraitModelId = -1;
        uiObj_arrow.Active = false;
        _effects = [LevelLooks.PlayEffect("eff_UI_pinmusansuo", uiObj_effRoot.Transform),
            LevelLooks.PlayEffect("eff_ui_yinbo", uiObj_effRoot2.Transform)];
        ShowFigure();
    }

    public void showText(string in_text)
    {
        _typeWriterTimer = Now;
        _nowTextLength = 0;
        _fullText = in_text;
    }

    public void typeWriterOver() => _isTextShowOver = true;

    /// <summary>A tap: first the rest of the line comes faster, then the next line may come.</summary>
    public void CB_clickBG()
    {
        if (!_isTextShowOver) _nowTypeWriterInterval = 0;
        else if (!_isClickedAfterTypeWriter) StopVoice();
        _isClickedAfterTypeWriter = _isTextShowOver;
    }

    protected override void Update()
    {
        base.Update();
        if (_fullText.Length == 0) typeWriterOver();
        if (Now - _typeWriterTimer > _nowTypeWriterInterval)
            for (int steps = _nowTypeWriterInterval == 0 ? FastSteps : 1; steps > 0 && !_isTextShowOver; steps--) RevealNext();
        uiObj_arrow.Active = _isTextShowOver;
        // Effects go by the battle's clock, which waits for the examiner: the flash would stay.
        if (DCombatFramePlayer.Current is not { Paused: true }) return;
        foreach (CommonEffect? effect in _effects)
            if (effect.OrNull() is { Initialized: true, TimeLeft: > 0 } running) running.Tick(Clock.Delta);
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        StopVoice();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        uiScript_modelUI.ClearCharacter();
    }

    static void StopVoice() => SceneSingleton<BankAudioMgr>.Get()?.StopSFXByBus(BankAudioMgr.Bus.SFX_Voice);

    void cmd_ShowText(string in_text, string in_name, int in_modelId, string in_resPrefix, int in_clv, bool in_resetText)
    {
        if (in_resetText) ResetText();
        uiLabel_name.Text = in_name;
        showText(in_text);
        if (in_modelId == _lastPortraitModelId) return;
        _lastPortraitModelId = in_modelId;
        if (in_modelId > 0) uiPortrait.Show(in_modelId);
        else uiPortrait.Hide();
        UISound.Play("ui/Play_ui_mainmenu_click_duijiangji_qiehuan");
    }

    void ResetText()
    {
        PlaceText(Pivot.TopLeft, _LABEL_FIRST_Y);
        _isTextShowOver = _isClickedAfterTypeWriter = false;
        uiLabel_name.Text = uiLabel_text.Text = "";
        _nowTypeWriterInterval = _TYPE_WRITER_INTERVAL;
    }

    void PlaceText(Pivot pivot, float y)
    {
        uiLabel_text.Pivot = pivot;
        GLMisc.SetLocalY(uiLabel_text.Transform, y);
    }

    void RevealNext()
    {
        _typeWriterTimer = Now;
        _nowTextLength = UI_Dialog.LengthAfterStep(_fullText, _nowTextLength);
        uiLabel_text.Text = LevelLooks.Lines(_fullText[.._nowTextLength]);
        if (uiLabel_text.Height > _LABEL_2_LINE_HEIGHT) PlaceText(Pivot.BottomLeft, _LABEL_SECOND_Y);
        if (_nowTextLength == _fullText.Length) typeWriterOver();
    }

    void ShowFigure()
    {
        if (Singleton<PlayerManager>.Get().Master.BuddySubSystem.Star is not { } own
            || own.BindChar.OrNull()?.GetModelData(GLMisc.InCity() ? 0 : 1) is not { } model)
        {
            return;
        }
        uiScript_modelUI.Object.Active = true;
        uiTexture_figure.Texture = uiScript_modelUI.uiCamera!.Target =
            Singleton<GameSettingManager>.Get().CreateRenderTexture(Name_UI.UI_ClearanceDialog, FigureSize, FigureSize, false, 2);
        string pose = SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldMode == WorldMode.WorldB ? "show_01" : "ready";
        uiScript_modelUI.SetCharacter(model, Singleton<DataHub>.Get().GetData<GameData_ModelImage>(model.modelImageRadio),
            GLMisc.GetAwakenData(own), ModelType.Show, pose);
    }
}
