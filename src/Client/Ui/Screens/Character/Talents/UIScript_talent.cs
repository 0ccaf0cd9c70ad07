namespace Kazro.Client.Ui;

/// <summary>A talent on the map, with its line to the one that comes before it.</summary>
public sealed class UIScript_talent : Component, ITapHandler, IDragHandler, IScrollHandler
{
    /// <summary>The map is a honeycomb: lines run in six directions.</summary>
    const int LineStep = 60;
    static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    public SceneObject uiObj_bgLock, uiObj_line, uiObj_lineLocked, uiObj_lineUnlocked, uiObj_redDot, uiObj_active;
    public Sprite uiSprite_icon;

    UI_Character_talent? _ui;
    Tap _tap;

    public GameData_Talent? Data { get; private set; }

    /// <summary>
    /// Of the six directions the one nearest to a way, in degrees against the clock from straight up; up when two are as near.
    /// </summary>
    public static float LineAngle(Vector3 way)
    {
        float angle = (float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y)) + 360) % 360;
        float nearest = MathF.Round(angle / LineStep) * LineStep;
        return MathF.Abs(angle - nearest) > LineStep / 2 - 0.001f ? 0 : nearest % 360;
    }

    public void Init(UI_Character_talent in_ui, GameData_Talent? talentData, Vector3 parentPosition)
    {
        _ui = in_ui;
        Data = talentData;
        _tap = default;
        if (talentData is null) return;
        uiSprite_icon.Source = UIAtlasMgr.UI_Character.GetSprite(talentData.Icon);
        uiObj_line.Active = talentData.talentCond > 0;
        uiObj_line.Transform.LocalEulerAngles = new Vector3(0, 0, LineAngle(parentPosition - Transform.LocalPosition));
    }

    public void SetStatus(bool active, bool parentActive)
    {
        uiObj_active.Active = active;
        uiObj_lineLocked.Active = !active;
        uiObj_lineUnlocked.Active = active || parentActive;
        uiObj_bgLock.Active = !active && parentActive;
        uiSprite_icon.Color = active ? Color.White : Grey;
        uiObj_redDot.Active = uiObj_bgLock.Active && Data is not null && _ui!.IsParentActivedTalentCanBeActived(Data.ID);
    }

    public void OnPress(bool pressed)
    {
        if (_tap.Press(pressed) && Data is not null) _ui!.CallBack_talentClicked(Data.ID);
    }

    public void OnDrag(Vector2 delta)
    {
        _tap.Drag(delta);
        _ui?.CallBack_talentDrag(delta);
    }

    public void OnScroll(float notches) => _ui?.CallBack_talentWheel(notches);
}
