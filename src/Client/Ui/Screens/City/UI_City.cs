using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>
/// Lies over the city: what the player has, who he is, how far his programmes are, and a menu that leads everywhere.
/// </summary>
public sealed partial class UI_City : UIBase
{
    const float StaminaInterval = 0.5f, PopUpInterval = 1;

    public Sprite uiSprite_Gold, uiSprite_Stamina, uiSprite_RmbGem;
    public Label uiLabel_Gold, uiLabel_Stamina, uiLabel_RmbGem;
    /// <summary>When the next point of stamina comes.</summary>
    public Label uiLabel_StaminaAdd;
    public Sprite uiSprite_portrait;
    public Label uiLabel_name, uiLabel_clearanceLv, uiLabel_compositeValue;
    public SceneObject uiObj_Means, uiObj_TL, uiObj_staminiaRaise, uiObj_btnHelp, uiObj_btnGve, uiObj_btnSupport, uiObj_btnSurvey;

    float _lastUpdateStaminiaTime;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static WorldMode Mode => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMode ?? WorldMode.WorldA;

    // It is there as soon as the city is.
    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_City__OpenCharacter)CB_OnButtonClick_character);
        registerDelegateFunc((UICmd_UI_City__OpenShop)CB_OnButtonClick_Shop);
        registerDelegateFunc((UICmd_UI_City__OpenMail)CB_OnButtonMail);
        registerDelegateFunc((UICmd_UI_City__OpenPackage)CB_OnButtonClick_packet);
    }

    protected override void OnCreated()
    {
        _signals.Listen<Signal_Input__KeyPress>(OnKey);
        _signals.Listen<Signal_Player__MasterDataChangeRmbGem>(OnRmbGem);
        _signals.Listen<Signal_Player__MasterDataChangeGem>(OnGem);
        _signals.Listen<Signal_Player__MasterDataChangeStamina>(OnStamina);
        _signals.Listen<Signal_Player__ClearanceLevelUp>(OnClearanceLevelUp);
        _signals.Listen<Signal_World__ModeChangeResponse>(OnModeChange);
        _signals.Listen<Signal_Player__MasterDataChangeCompositeValue>(OnCompositeValue);
        _signals.Listen<Signal_UI__cityTaskButtonProg>(updateTaskProg);
    }

    public override void Init()
    {
        base.Init();
        _lastUpdateStaminiaTime = 0;
        uiObj_staminiaRaise.Active = false;
        uiObj_btnHelp.Active = true;
        uiObj_btnGve.Active = false;
        uiObj_btnSupport.Active = GlobalConfig.GetStr(GlobalConfigKey.URL_SERVICE).Length > 0;
        uiObj_btnSurvey.Active = GlobalConfig.GetStr(GlobalConfigKey.URL_SURVEY).Length > 0;
        PrepareMenu();
        updateTaskProg(AllKinds);
        // Whoever may let others into the guild is told who asks.
        if (UI_Guild.IsOfficer) UI_Guild_pageMyInfo__joinRequest.Proto_Guild__joinRequestList();
    }

    public override void ShowUIContent()
    {
        base.ShowUIContent();
        ShowMeans();
        ShowMainBuddy(Mode);
        if (_isMenuOpen && ModelNow != _shownModel) ShowModel();
    }

    protected override void Update()
    {
        base.Update();
        updateStaminiaRaise();
        StepMenu();
        FitPicture();
        if (IsVisible && GLMisc.IsTimeIntervalOk_careAboutKey(Name_UI.UI_City, PopUpInterval)) PopUpUI.UpdateMe();
    }

    void ShowMeans()
    {
        Show(uiLabel_Gold, uiSprite_Gold, GlobalConfig.ITEM_CSV_ID_RMBGEM);
        Show(uiLabel_RmbGem, uiSprite_RmbGem, GlobalConfig.ITEM_CSV_ID_GEM);
        Show(uiLabel_Stamina, uiSprite_Stamina, GlobalConfig.ITEM_CSV_ID_STAMINIA);
        OnStamina(GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_STAMINIA), 0);
    }

    static void Show(Label count, Sprite icon, int item)
    {
        count.Text = Number(GLMisc.GetMyItemNumber(item));
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(item) is { } row) icon.Source = UIAtlasMgr.Item?.GetSprite(row.icon);
    }

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    void OnRmbGem(int newNum) => uiLabel_Gold.Text = Number(newNum);
    void OnGem(int newNum) => uiLabel_RmbGem.Text = Number(newNum);

    void OnStamina(int newNum, int oldNum)
    {
        int most = Master.MaxStaminia;
        uiLabel_Stamina.Text = most >= 1 ? string.Create(CultureInfo.InvariantCulture, $"{newNum}/{most}") : Number(newNum);
    }

    void OnClearanceLevelUp(int in_newLevel) => ShowRank();
    void OnModeChange(WorldMode mode, WorldChangeMode changeMode) => ShowPortrait(mode);
    void OnCompositeValue(int oldNum, int newNum) => ShowRating();

    void ShowMainBuddy(WorldMode mode)
    {
        ShowRank();
        ShowPortrait(mode);
        uiLabel_name.Text = Master.Name;
        ShowRating();
    }

    void ShowRank()
    {
        if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(Master.ClearanceSubSystem.Level) is { } row)
            uiLabel_clearanceLv.Text = row.name;
    }

    void ShowPortrait(WorldMode mode)
    {
        if (Master.BuddySubSystem.Main is not { } main) return;
        string name = mode == WorldMode.WorldB ? GLMisc.GetLiPortraitBySkin(main.BindChar) : GLMisc.GetBiaoPortraitBySkin(main);
        uiSprite_portrait.Source = uiSprite_head.Source =
            UIAtlasMgr.Portrait.GetSprite(name + GlobalConfig.PORTRAIT_SUFFIX__SQUARE);
    }

    void ShowRating() =>
        uiLabel_compositeValue.Text =
            $"{Localization.Get("UI__OVR")}- {Number(Master.CompositeValueSubSystem.GetCompositeValue(0, 0))}";

    void updateStaminiaRaise()
    {
        if (Now - _lastUpdateStaminiaTime < StaminaInterval) return;
        _lastUpdateStaminiaTime = Now;
        string text = "";
        long left = Master.StaminiaAddTime > 0 ? Master.StaminiaAddTime - Singleton<GameOnlineManager>.Get().ApiServerTimeSec : 0;
        if (Master.MaxStaminia > 0 && left > 0)
        {
            text = GLMisc.Format(Localization.Get("Code_UI_City__staminiaRaise"),
                Math.Min(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_STAMINA_RESTORE_TIME), left));
        }
        else if (Master.Stamina >= Master.MaxStaminia) text = Localization.Get("Code_UI_City__staminiaFull");
        if (uiLabel_StaminaAdd.Text != text) uiLabel_StaminaAdd.Text = text;
    }
}
