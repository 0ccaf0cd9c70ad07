namespace Kazro.Client.Ui;

/// <summary>
/// Chooses what a buddy wears in the city ("biao") and on the inner layer ("li"), and who walks through the city.
/// </summary>
public sealed class UI_ChangeAvatar : CharacterPage
{
    public const string FOLDER_TRXTURE_COMPANY_ICON = "CompanyIcon";
    const int Biao = 0, Li = 1;

    static readonly List<int> _listSkinPool = [];

    public UICtrl_changeAvatarBuddy uiCtrl_buddy;
    public UICtrl_avatar uiCtrl_avatar;
    public SimpleAvatarImage uiScript_image;
    public TextureWidget uiTexture_company;
    public Label uiLabel_world, uiLabel_purpose, uiLabel_skinName;
    public SceneObject uiObj_btnUse, uiObj_btnUnlock, uiObj_btnCityMain, uiObj_shared, uiObj_worn;

    GameData_Buddy? _nowBuddyData;
    GameData_ModelAvatar? _nowSkinData;

    public static UI_ChangeAvatar? Opened => UIMgr.GetUI<UI_ChangeAvatar>(Name_UI.UI_ChangeAvatar);

    /// <summary>The chosen buddy, when the player has it.</summary>
    Buddy? Owned => GLMisc.GetBuddyOfMine(_nowBuddyData?.ID ?? 0) is { } buddy && buddy.BindChar != null ? buddy : null;

    int FrontLook => uiScript_image.IsFrontBiao() ? Biao : Li;

    public static bool IsSkinUnlocked(int in_id) => _listSkinPool.Contains(in_id);

    /// <summary>A skin that the player owns from now on.</summary>
    public static void AddSkin(int in_newId)
    {
        if (!_listSkinPool.Contains(in_newId)) _listSkinPool.Add(in_newId);
    }

    /// <summary>Takes the skins owned.</summary>
    public static void ProtoParse_skinPool(int[]? in_ids)
    {
        _listSkinPool.Clear();
        _listSkinPool.AddRange(in_ids ?? []);
        Opened?.BackRefreshUI();
    }

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_ChangeAvatar__centerOnBuddy)uiCtrl_buddy.CenterOnBuddy);

    public override void Init()
    {
        base.Init();
        uiObj_btnUse.Active = uiObj_btnUnlock.Active = uiObj_btnCityMain.Active = uiObj_shared.Active = uiObj_worn.Active = false;
        HintObject_Clearance__ChangeAvatar.SetOpenShown();
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiCtrl_buddy.ResetPanelPosition();
        uiCtrl_buddy.RefreshData(UI_Character.GetAllBuddyData(), Master.BuddySubSystem.Collection);
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        uiScript_image.Object.Active = false;
    }

    public override void BackRefreshUI() => refresh_nowBuddy(true);

    public override void Term()
    {
        uiCtrl_avatar.uiCtrl_circle.Clear();
        uiScript_image.Clear();
        base.Term();
        UIMgr.GetUI<UI_Clearance_intro>(Name_UI.UI_Clearance_intro)?.Refresh();
    }

    public void CallBack_chooseBuddy(GameData_Buddy? in_data)
    {
        if (in_data is null) return;
        _nowBuddyData = in_data;
        uiCtrl_buddy.CallBack_setChoose(in_data.ID);
        refresh_nowBuddy(true);
    }

    public void CallBack_choosedSkinChange(GameData_ModelAvatar? skin)
    {
        if (skin is null) return;
        _nowSkinData = skin;
        refresh_nowSkin(skin);
    }

    public void CallBack_modelRotateOver() => ShowSkins(true);

    public void CB_modelSwitch() => uiScript_image.SwitchModelPosition(false);

    public void CB_use()
    {
        if (_nowSkinData is not { } skin || !IsSkinUnlocked(skin.ID) || Owned is not { } buddy || !checkIsPress()) return;
        ServerRequest.Send<Proto_Skin__set>(Proto_Skin__set.GetUrl(skin.type,
            skin.type == Biao ? buddy.ID : buddy.BindChar!.Data!.ID, skin.ID), _ =>
        {
            if (skin.type == Biao) buddy.SetAvatar(skin.ID);
            else buddy.BindChar.OrNull()?.SetAvatar(skin.ID);
            Opened?.ShowChanged();
        });
    }

    public void CB_setCityMain()
    {
        if (_nowBuddyData is not { ID: var id } || (Master.BuddySubSystem.Main?.ID ?? id) == id || !checkIsPress()) return;
        ServerRequest.Send<Proto_ChangeMainBuddy>(Proto_ChangeMainBuddy.GetUrl(), _ =>
        {
            Master.BuddySubSystem.SetMainBuddy(id);
            Opened?.ShowChanged();
        }, id);
    }

    public void CB_clickUnlock()
    {
        if (_nowSkinData is { gotoUI.Length: > 0 }) HelperGotoUI.Go(_nowSkinData.gotoUI, true);
        else if (_nowSkinData is { gotoDesc.Length: > 0 }) UI_PopConfirm.Tell(_nowSkinData.gotoDesc);
    }

    void ShowChanged()
    {
        refresh_nowBuddy(false);
        PlayEffect("eff_UI_juesebianhuan", uiScript_image.FrontRoot, Layers.UICharacter);
        UISound.Play("ui/Play_hexin_chuan");
    }

    /// <summary>The model of a look that the chosen buddy wears, or would wear if the player had it.</summary>
    GameData_Model? WornModel(int look)
    {
        if (Owned is { } buddy) return buddy.BindChar!.GetModelData(look);
        GLMisc.GetDefaultModelOfBuddy(_nowBuddyData!.ID, out GameData_Model? biao, out GameData_Model? li);
        return look == Biao ? biao : li;
    }

    void refresh_nowBuddy(bool reset)
    {
        if (_nowBuddyData is null) return;
        uiScript_image.SetModel(WornModel(Biao), WornModel(Li), reset, GLMisc.GetAwakenData(Owned));
        uiTexture_company.Texture = GLMisc.LoadUITexture($"{_nowBuddyData.company}", FOLDER_TRXTURE_COMPANY_ICON);
        // The player's own page is about the city, the sheet about fighting. Having turned, the preview asks for the skins
        // itself.
        if (reset && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Clearance_intro)) uiScript_image.SwitchModelPosition(true);
        else ShowSkins(reset);
    }

    void ShowSkins(bool reset)
    {
        if (_nowBuddyData is not { ID: var buddyId }) return;
        uiCtrl_avatar.RefreshData(Rows<GameData_ModelAvatar>()
            .FindAll(skin => skin.type == FrontLook && (skin.disposition >> Master.Disposition & 1) != 0
                && GLMisc.ParseIntFromStr(skin.buddyId, '|').Contains(buddyId)
                && (skin.noHaveHide == 0 || IsSkinUnlocked(skin.ID))), reset);
        uiLabel_world.Text = Text(FrontLook == Biao ? "UI_ChangeAvatar_externalWorld" : "UI_ChangeAvatar_insideWorld");
        uiLabel_purpose.Text = Text(FrontLook == Biao ? "Character_forCity" : "Character_forFight");
        if (reset && Owned is { } buddy)
            uiCtrl_avatar.ManualSelectModel((FrontLook == Biao ? buddy.Avatar : buddy.BindChar!.Avatar)?.Data?.ID ?? 0);
    }

    void refresh_nowSkin(GameData_ModelAvatar skin)
    {
        if (_nowBuddyData is null || Master.BuddySubSystem.Main is not { } main) return;
        uiLabel_skinName.Text = skin.name;
        uiObj_shared.Active = GLMisc.ParseIntFromStr(skin.buddyId, '|').Count > 1;
        if ((FrontLook == Biao ? uiScript_image.ModelData_biao : uiScript_image.ModelData_li) is null
            || Row<GameData_Model>(skin.modelId) is not { } model)
        {
            return;
        }

        bool isOther = Owned is not null && model.ID != WornModel(FrontLook)?.ID;
        uiObj_btnUse.Active = isOther && IsSkinUnlocked(skin.ID);
        uiObj_btnUnlock.Active = isOther && !IsSkinUnlocked(skin.ID);
        uiObj_btnCityMain.Active = !isOther && Owned is { } buddy && buddy != main && FrontLook == Biao;
        uiObj_worn.Active = !isOther && Owned is not null && !uiObj_btnCityMain.Active;
        uiScript_image.ChangeModel(model, GLMisc.GetAwakenData(Owned));
    }
}
