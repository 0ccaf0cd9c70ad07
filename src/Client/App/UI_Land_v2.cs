namespace Kazro.Client.App;

/// <summary>The panel of the first world: proposes names, and shows how each nature looks.</summary>
public sealed class UI_Land_v2 : LandPanel
{
    enum Player { boy, girl }

    const string LAND_PHOTO_CLIP = "Skin";

    public Label uiLabel_vipID, uiLabel_date;
    public TextureWidget uiTexture_photo;
    /// <summary>Shown while the terms are accepted.</summary>
    public SceneObject uiObj_argee;
    /// <summary>What shows each nature.</summary>
    public SceneObject[] uiArrObj_vocation = [];
    public Label[] arrLabel_skin = [];

    Player _player;

    protected override void Init()
    {
        uiLabel_date.Text = GLMisc.GetFormateDate(" / ", 1);
        uiLabel_vipID.Text = $"{Singleton<PlayerManager>.Get().Master.UserID}";
        for (int i = 0; i < arrLabel_skin.Length; i++)
            if (Avatar(i) is { } avatar) arrLabel_skin[i].Text = avatar.name;
        CB_Random();
        _player = Player.girl;
        AllowRegister();
        ChooseVocation(Random.Shared.Next(uiArrObj_vocation.Length));
    }

    static GameData_ModelAvatar? Avatar(int vocation) => Singleton<DataHub>.Get().GetData<GameData_ModelAvatar>(vocation + 1);

    public void CB_Random() =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Register_getRandomName>(Proto_Register_getRandomName.GetUrl(), (body, text) =>
        {
            if (this == null) return;
            if (body.RESULT != 1) Debug.LogError("Response error: " + text);
            Propose(body.RESULT == 1 ? body.NAME : "");
            AllowRegister();
        }, SceneSingleton<KZMain>.Get()!.LocalSI.server_id);

    protected override void ShowVocation()
    {
        for (int i = 0; i < uiArrObj_vocation.Length; i++) uiArrObj_vocation[i].Active = i == _vocation;
        if (Avatar(_vocation) is { } avatar) uiTexture_photo.Texture = GLMisc.LoadUITexture(avatar.icon, LAND_PHOTO_CLIP);
    }

    protected override void ShowAgreement() => uiObj_argee.Active = _isAgree;

    protected override void Register(string name) =>
        UI_PopConfirm.Ask(string.Format(Localization.Get("Code_UI_Land_v2_nameConfirm"), name), doRegister);

    void doRegister()
    {
        if (CheckedName() is not { } name) return;
        Signals.Find<Signal_Register__SetState>()?.Invoke(false);
        Signals.Find<Signal_Register__Start>()?.Invoke(name, (int)_player, _vocation, "");
    }
}
