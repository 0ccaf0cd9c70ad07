namespace Kazro.Client.App;

/// <summary>
/// The panel before <see cref="UI_Land_v2"/>: also asks whether the player is a boy or a girl, and takes an invitation code.
/// </summary>
public sealed class UI_Land : LandPanel
{
    enum Player { boy, girl }

    /// <summary>Ids on the first servers began there.</summary>
    const int FirstNumber = 8000;
    static readonly Color NameColor = Color.FromRgba(0xD6AB04FF);

    /// <summary>Shown on a mobile network.</summary>
    public SceneObject uiobj_TLE;
    public InputField uiLabel_InputID;
    /// <summary>In pairs: not chosen, chosen.</summary>
    public SceneObject[] uiArrObj_player = [], uiArrObj_vocation = [];
    /// <summary>Not accepted, accepted.</summary>
    public SceneObject[] uiArrObj_argee = [];

    Player _player = Player.boy;

    protected override void Init()
    {
        Propose(Localization.Get("Code_UI__Land") + (Singleton<PlayerManager>.Get().Master.UserID + FirstNumber));
        ShowPlayer();
        ShowAgreement();
        ChooseVocation(0);
    }

    protected override void setDevice()
    {
        base.setDevice();
        uiobj_TLE.Active = !uiObj_WIFI.Active;
    }

    public void CB_SelectBoy() => ChoosePlayer(Player.boy);
    public void CB_SelectGirl() => ChoosePlayer(Player.girl);

    void ChoosePlayer(Player player)
    {
        _player = player;
        ShowPlayer();
    }

    void ShowPlayer() => ShowChosen(uiArrObj_player, (int)_player);
    protected override void ShowVocation() => ShowChosen(uiArrObj_vocation, _vocation);
    protected override void ShowAgreement()
    {
        uiArrObj_argee[0].Active = !_isAgree;
        uiArrObj_argee[1].Active = _isAgree;
    }

    static void ShowChosen(SceneObject[] pairs, int chosen)
    {
        for (int i = 0; i < pairs.Length; i++) pairs[i].Active = (i / 2 == chosen) == (i % 2 == 1);
    }

    protected override void process_select_status(bool status)
    {
        base.process_select_status(status);
        if (!status) ColorName();
    }

    void ColorName() => _uiLable_input.Label!.Color = NameColor;

    protected override void Register(string name)
    {
        ColorName();
        Signals.Find<Signal_Register__Start>()?.Invoke(name, (int)_player, _vocation, uiLabel_InputID.Value);
    }
}
