using System.Globalization;

namespace Kazro.Client.App;

/// <summary>Where a new player gives a name, chooses a nature and agrees to the terms. Part of the world in which he does so.</summary>
public sealed class UI_Land_v2 : Component
{
    enum Player { boy, girl }

    const string LAND_PHOTO_CLIP = "Skin";
    const int LongestTyped = 21, LongestName = 13;

    /// <summary>Holds the name; empty, it asks for one.</summary>
    public InputField _uiLable_input;
    public Label uiLabel_vipID, uiLabel_date, uiLabel_time, uiLable_battery;
    public Sprite uiSprite_battery;
    public SceneObject uiObj_WIFI;
    public TextureWidget uiTexture_photo;
    public SceneObject uiObj_btnRegister, uiObj_effectRegister;
    /// <summary>Shown while the terms are accepted.</summary>
    public SceneObject uiObj_argee;
    /// <summary>What shows each nature.</summary>
    public SceneObject[] uiArrObj_vocation = [];
    public Label[] arrLabel_skin = [];

    Player _player = Player.girl;
    int _vocation = -1;
    bool _isAgree = true;

    static SignalManager Signals => Singleton<SignalManager>.Get();

    protected override void OnCreated()
    {
        SceneSingleton<BankAudioMgr>.Get().OrNull()?.PlaySFX(BankAudioMgr.Bus.SFX_UI, "ui/Play_chuangjianjuese_ui");
        Signals.Find<Signal_Register__SetState>()?.Invoke(true);
    }

    protected override void OnDestroyed() => Signals.Find<Signal_Register__SetState>()?.Invoke(false);

    protected override void OnStarted()
    {
        _uiLable_input.Select.Add(process_select_status);
        _uiLable_input.Change.Add(_ => AllowRegister());  // or the first click on the button would only leave the field
        uiLabel_date.Text = GLMisc.GetFormateDate(" / ", 1);
        uiLabel_vipID.Text = $"{Singleton<PlayerManager>.Get().Master.UserID}";
        for (int i = 0; i < arrLabel_skin.Length; i++)
            if (Avatar(i) is { } avatar) arrLabel_skin[i].Text = avatar.name;
        ShowVocation();
        CB_Random();
        ChooseVocation(Random.Shared.Next(uiArrObj_vocation.Length));
        setDevice();
    }

    static GameData_ModelAvatar? Avatar(int vocation) => Singleton<DataHub>.Get().GetData<GameData_ModelAvatar>(vocation + 1);

    void setDevice()
    {
        float battery = Math.Abs(GameLoop.Platform.Device.Battery);
        uiObj_WIFI.Active = GameLoop.Platform.HasLocalNetwork;
        uiLabel_time.Text = Misc.GetServerTime_dt().ToString("HH:mm", CultureInfo.InvariantCulture);
        uiLable_battery.Text = $"{(int)(battery * 100)}%";
        uiSprite_battery.FillAmount = battery;
    }

    public void CB_Random() => Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Register_getRandomName>(Proto_Register_getRandomName.GetUrl(), (body, text) =>
    {
        if (this == null) return;
        if (body.RESULT != 1) Debug.LogError("Response error: " + text);
        _uiLable_input.SetQuietly(body.RESULT == 1 ? body.NAME : "");
        AllowRegister();
    }, SceneSingleton<KZMain>.Get().LocalSI.server_id);

    public void CB_Vocation_0() => ChooseVocation(0);
    public void CB_Vocation_1() => ChooseVocation(1);
    public void CB_Vocation_2() => ChooseVocation(2);

    void ChooseVocation(int vocation)
    {
        if (vocation == _vocation) return;
        _vocation = vocation;
        ShowVocation();
        if (Avatar(vocation) is { } avatar) uiTexture_photo.Texture = GLMisc.LoadUITexture(avatar.icon, LAND_PHOTO_CLIP);
    }

    void ShowVocation()
    {
        for (int i = 0; i < uiArrObj_vocation.Length; i++) uiArrObj_vocation[i].Active = i == _vocation;
        AllowRegister();
    }

    void AllowRegister()
    {
        bool can = _uiLable_input.Value.Length > 0 && _isAgree && _vocation >= 0;
        GLMisc.SetButtonEnable(uiObj_btnRegister, can, false);
        uiObj_effectRegister.Active = can;
    }

    public void CB_OnClickArgee()
    {
        _isAgree = !_isAgree;
        uiObj_argee.Active = _isAgree;
        AllowRegister();
    }

    void process_select_status(bool status)
    {
        if (status) return;
        string name = _uiLable_input.Value;
        if (HasForbidden(name)) Refuse(Name_FloatText.RegisterErrorEnter);
        else if (GLMisc.getStringLength(name) >= LongestTyped) Refuse(Name_FloatText.RegisterErrorLenght);
        else AllowRegister();
    }

    static bool HasForbidden(string name) => SceneSingleton<KZMain>.Get().CheckAndReplaceBlackWords(name).AsSpan().IndexOfAny("*\n<[{}") >= 0;

    void Refuse(string reason)
    {
        _uiLable_input.SetQuietly("");
        AllowRegister();
        UI_FloatText.Tell(reason);
    }

    public void CB_Register()
    {
        if (CheckedName() is { } name) UI_PopConfirm.Ask(string.Format(Localization.Get("Code_UI_Land_v2_nameConfirm"), name), doRegister);
    }

    void doRegister()
    {
        if (CheckedName() is not { } name) return;
        Signals.Find<Signal_Register__SetState>()?.Invoke(false);
        Signals.Find<Signal_Register__Start>()?.Invoke(name, (int)_player, _vocation, "");
    }

    /// <summary>The name as it will be, or none after telling what is wrong with it.</summary>
    string? CheckedName()
    {
        string typed = _uiLable_input.Value, name = typed.Trim();
        if (typed.Length == 0) return null;
        // Forbidden words too: the field need not have lost the keys before the button was pressed.
        if (name.Length == 0 || typed.Skip(1).Any(char.IsWhiteSpace) || HasForbidden(name)) Refuse(Name_FloatText.RegisterErrorEnter);
        else if (GLMisc.getStringLength(name) >= LongestName) Refuse(Name_FloatText.RegisterErrorLenght);
        else return name;
        return null;
    }
}
