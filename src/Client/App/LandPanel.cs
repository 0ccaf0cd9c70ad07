using System.Globalization;

namespace Kazro.Client.App;

/// <summary>
/// Where a new player gives a name, chooses a nature and agrees to the terms. Part of the world in which he does so.
/// </summary>
public abstract class LandPanel : Component
{
    const int LongestTyped = 21, LongestName = 13;

    /// <summary>Holds the name; empty, it asks for one.</summary>
    public InputField _uiLable_input;
    public Label uiLabel_time, uiLable_battery;
    public Sprite uiSprite_battery;
    public SceneObject uiObj_WIFI;
    public SceneObject uiObj_btnRegister, uiObj_effectRegister;

    protected int _vocation = -1;
    protected bool _isAgree = true;

    protected override void OnCreated()
    {
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_UI, "ui/Play_chuangjianjuese_ui");
        Signals.Find<Signal_Register__SetState>()?.Invoke(true);
    }

    protected override void OnDestroyed() => Signals.Find<Signal_Register__SetState>()?.Invoke(false);

    protected override void OnStarted()
    {
        _uiLable_input.Select.Add(process_select_status);
        _uiLable_input.Submit.Add(_ => GoOn());
        Init();
        setDevice();
        UIMgr.LetBeSeen();
    }

    protected override void Update()
    {
        // Also for a name that is still being composed, or the first click on the button would only leave the field.
        if (Interface.IsTyping) AllowRegister();
        // A pad's A ends the typing as Enter does.
        if (Interface.HasLeftField && Pads.InHand.IsDown(PadButton.Action1)) GoOn();
    }

    /// <summary>Fills in what a player starts with.</summary>
    protected abstract void Init();
    protected abstract void ShowVocation();
    protected abstract void ShowAgreement();
    /// <summary>The name is as it will be, and all is chosen.</summary>
    protected abstract void Register(string name);

    protected void Propose(string name)
    {
        _uiLable_input.SetQuietly(name);
        _uiLable_input.IsProposal = true;
    }

    protected virtual void setDevice()
    {
        float battery = Math.Abs(GameLoop.Platform.Device.Battery);
        uiObj_WIFI.Active = GameLoop.Platform.HasLocalNetwork;
        uiLabel_time.Text = Misc.GetServerTime_dt().ToString("HH:mm", CultureInfo.InvariantCulture);
        uiLable_battery.Text = $"{(int)(battery * 100)}%";
        uiSprite_battery.FillAmount = battery;
    }

    public void CB_Vocation_0() => ChooseVocation(0);
    public void CB_Vocation_1() => ChooseVocation(1);
    public void CB_Vocation_2() => ChooseVocation(2);

    protected void ChooseVocation(int vocation)
    {
        if (vocation == _vocation) return;
        _vocation = vocation;
        ShowVocation();
        AllowRegister();
    }

    protected void AllowRegister()
    {
        bool hasName = _uiLable_input.Value.Length > 0 || Input.Composition.Length > 0;
        bool can = hasName && _isAgree && _vocation >= 0;
        GLMisc.SetButtonEnable(uiObj_btnRegister, can, false);
        uiObj_effectRegister.Active = can;
    }

    public void CB_OnClickArgee()
    {
        _isAgree = !_isAgree;
        ShowAgreement();
        AllowRegister();
    }

    protected virtual void process_select_status(bool status)
    {
        if (status) return;
        string name = _uiLable_input.Value;
        if (HasForbidden(name)) Refuse(Name_FloatText.RegisterErrorEnter);
        else if (GLMisc.getStringLength(name) >= LongestTyped) Refuse(Name_FloatText.RegisterErrorLenght);
        else AllowRegister();
    }

    /// <summary>Enter in the field leads on to the button.</summary>
    void GoOn()
    {
        // A name that is only proposed may not have been seen yet.
        if (_uiLable_input.IsProposal || Interface.Selected != _uiLable_input.Object) return;
        process_select_status(false);  // may refuse the name
        if (GLMisc.GetButtonEnable(uiObj_btnRegister)) Interface.Selected = uiObj_btnRegister;
    }

    static bool HasForbidden(string name) =>
        SceneSingleton<KZMain>.Get()!.CheckAndReplaceBlackWords(name).AsSpan().IndexOfAny("*\n<[") >= 0;

    void Refuse(string reason)
    {
        _uiLable_input.SetQuietly("");
        AllowRegister();
        UI_FloatText.Tell(reason);
    }

    public void CB_Register()
    {
        if (CheckedName() is { } name) Register(name);
    }

    /// <summary>The name as it will be, or none after telling what is wrong with it.</summary>
    protected string? CheckedName()
    {
        string typed = _uiLable_input.Value, name = typed.Trim();
        if (typed.Length == 0) return null;
        // Forbidden words too: the field need not have lost the keys before the button was pressed.
        if (name.Length == 0 || typed.IndexOf(' ', 1) > 0 || HasForbidden(name)) Refuse(Name_FloatText.RegisterErrorEnter);
        else if (GLMisc.getStringLength(name) >= LongestName) Refuse(Name_FloatText.RegisterErrorLenght);
        else return name;
        Interface.Selected = _uiLable_input.Object;  // the button is no way on without a name
        return null;
    }
}
