namespace Kazro.Client.Ui;

/// <summary>
/// A screen of the battle that stands where the player's button layout puts it, and hears signals for as long as it exists.
/// </summary>
public abstract class BattleBlock : UIBase
{
    Vector3? _initUIScale;
    Vector2 _placedFor;

    /// <summary>Its id in the button layout.</summary>
    protected abstract ControlButton Place { get; }

    protected override void setupDelegateCmd() { }

    public override void Init()
    {
        base.Init();
        _initUIScale ??= uiObj_UIContent.Transform.LocalScale;
        setPosByKeyMap();
    }

    public void setPosByKeyMap()
    {
        _placedFor = GameLoop.Platform.ScreenSize;
        Vector2 place = GLMisc.GetKeyMapPos((int)Place);
        if (place.X == Hud.NoPlace || _initUIScale is not { } scale) return;
        AnchorPositon = UIAnchorPosition.MiddleCenter;
        Transform.LocalPosition = new Vector3(place, 0);
        uiObj_UIContent.Transform.LocalScale = scale * GLMisc.GetKeyMapScale((int)Place);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Setting__PlayerControlTypeChange>(_ => setPosByKeyMap());
        _signals.Listen<Signal_Setting__PlayerControlKeyChange>(setPosByKeyMap);
    }

    protected override void Update()
    {
        base.Update();
        if (_placedFor != GameLoop.Platform.ScreenSize) setPosByKeyMap();
    }
}
