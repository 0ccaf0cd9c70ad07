namespace Kazro.Client.Presentation;

/// <summary>One number over a fighter: damage, healing, or the word for a dodge.</summary>
public sealed class UIComponent_damageText : UIComponentBase
{
    public enum DamageType { Default, Critical, Dodge, Heal }

    const float _TIME_SHOW_LENGTH = 1.2f;

    static readonly (Color Top, Color Bottom, Color Outline, string Clip)[] Looks =
    [
        (Rgb(0xb4b4b4), Rgb(0xfbfbfb), Rgb(0x222222), "damageText"),
        (Rgb(0xff811e), Rgb(0xffca29), Rgb(0x5e0000), "damageText_critical"),
        (Rgb(0x96d2ff), Rgb(0xdeffff), Rgb(0x051120), "damageText_dodge"),
        (Rgb(0x62c004), Rgb(0xcefd00), Rgb(0x143500), "damageText_heal"),
    ];
    /// <summary>Numbers that follow each other take these places in turn, so that a quick chain can be read.</summary>
    static readonly Vector3[] Spread = [new(0, 0, 0), new(70, 26, 0), new(-34, 44, 0), new(44, -22, 0), new(104, -4, 0)];
    static int _shown;

    public Transform uiTrans_rotateY;
    public Label uiLabel_text;
    public StatePlayer uiAnim;

    Character? _char;
    float? _startTime;
    Vector3 _place;

    public override void Reset()
    {
        _char = null;
        _startTime = null;
        uiTrans_rotateY.LocalRotation = uiLabel_text.Transform.LocalRotation = Quaternion.Identity;
        uiLabel_text.Text = "";
    }

    /// <param name="in_damage">0 is a dodge, below 0 it heals.</param>
    public void Init(Character? in_char, bool in_isPlayer, long in_damage, bool in_critical)
    {
        if (in_char == null) return;
        _char = in_char;
        _startTime = Hud.Now;
        DamageType type;
        if (in_damage == 0) type = DamageType.Dodge;
        else if (in_damage < 0) type = DamageType.Heal;
        else if (in_critical) type = DamageType.Critical;
        else type = DamageType.Default;
        updateTextColor(type);
        uiLabel_text.Text = in_damage == 0
            ? Localization.Get("Code_UIComponent_damageText__dodge")
            : Hud.Number(Math.Abs(in_damage));
        uiTrans_rotateY.LocalPosition = Spread[_shown = (_shown + 1) % Spread.Length];
        uiAnim.PlayClip(Looks[(int)type].Clip);
        updatePosition();
    }

    public bool IsOver() => Hud.Now - _startTime > _TIME_SHOW_LENGTH;

    public void updateTextColor(DamageType in_damageType)
    {
        if ((uint)in_damageType < Looks.Length)
            (uiLabel_text.GradientTop, uiLabel_text.GradientBottom, uiLabel_text.OutlineColor, _) = Looks[(int)in_damageType];
    }

    public void updatePosition()
    {
        if (_char.OrNull()?.ActiveModel is { } model)
        {
            // Nine tenths of the way up from its feet, wherever the ground lies.
            Vector3 head = model["v_hud"].Position;
            _place = new Vector3(head.X - 0.5f, float.Lerp(model.CachedTrans.Position.Y, head.Y, 0.9f), head.Z);
        }
        Hud.PlaceOver(Transform, _place);
    }

    static Color Rgb(int rgb) => GLMisc.Color(rgb >> 16, rgb >> 8 & 255, rgb & 255);
}
