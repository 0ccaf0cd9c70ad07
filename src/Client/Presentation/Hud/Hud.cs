using System.Globalization;

namespace Kazro.Client.Presentation;

/// <summary>What the parts of the battle's screen ask and do alike.</summary>
public static class Hud
{
    /// <summary>The x of a button or block for which the layout has no place.</summary>
    public const float NoPlace = 9999;
    const int Traits = 3;

    static readonly string[] TraitSprites = ["attack_type0f", "attack_type1f", "attack_type2f"];

    public static float Now => (float)Clock.RealTime;
    /// <summary>None outside battles: asking must not begin one.</summary>
    public static DCombatManager? Battle => Singleton<DCombatManager>.Valid() ? Singleton<DCombatManager>.Get() : null;
    public static IReadOnlyList<Character> Characters =>
        Singleton<CharacterManager>.Valid() ? Singleton<CharacterManager>.Get().Characters : [];
    /// <summary>The character that the camera follows.</summary>
    public static Character? OnStage =>
        Singleton<CharacterManager>.Valid() ? Singleton<CharacterManager>.Get().Target.OrNull() : null;
    public static bool HasInput => SceneSingleton<WorldTargetInput>.Valid();
    public static Camera? WorldCamera => SceneSingleton<GameMain>.Get()?.MainCamera.OrNull();
    public static Camera? ScreenCamera => UIMgr.GetUICamera(UIMgr.NAME_UI_LAYER_BACK).OrNull();

    /// <summary>Points change for monsters and reserves too; the player's bars show only those of the one on stage.</summary>
    public static bool IsOnStage(DCombater? combater) => combater?.BindChar is { } character && character == OnStage;

    /// <summary>The screen is the first player's, also where a second one steers a team on the same machine.</summary>
    public static bool IsAnothers(Team? team) =>
        Battle?.GetCombatTeam(team) is { } fighting && fighting != Battle.GetManualCombatTeam();

    public static string Number(long value) => value.ToString(CultureInfo.InvariantCulture);

    public static void Press(ControlButton key) => Signals.Find<Signal_Input__KeyPress>()?.Invoke(0, key.ToString());

    public static void ShowTrait(Sprite icon, int attackType) =>
        Show(icon, attackType is >= 0 and < Traits ? TraitSprites[attackType] : "");

    public static void Show(Sprite sprite, string name)
    {
        if (sprite.SpriteName != name) sprite.SpriteName = name;
    }

    /// <summary>
    /// Each trait beats the next one: marks whether the character is strong or weak against an enemy of that trait.
    /// </summary>
    public static void ShowAdvantage(Character? character, int enemyType, SceneObject increase, SceneObject decrease)
    {
        if (character.OrNull()?.Data is not { attackType: var own }) return;
        bool known = own is >= 0 and < Traits;
        increase.Active = known && enemyType == (own + 1) % Traits;
        decrease.Active = known && enemyType == (own + 2) % Traits;
    }

    /// <summary>How near a fighter is to being broken; the gauge around the fill shows only for those who can be.</summary>
    public static void ShowQp(Sprite fill, DCombater combater)
    {
        GLMisc.SetActive(fill.Transform.Parent!.Object, combater.MaxQp > 0);
        if (combater.MaxQp > 0) fill.FillAmount = (float)combater.Qp / combater.MaxQp;
    }

    /// <summary>
    /// The length of a character's bar: the most HP with which it was first seen, and more while a buff gives more.
    /// </summary>
    public static long BarLength(Dictionary<int, long> seen, int id, long maxHp)
    {
        seen.TryAdd(id, Math.Max(maxHp, 1));
        return Math.Max(seen[id], maxHp);
    }

    /// <summary>Puts a widget over a place of the world, and far off the screen when that lies behind the camera.</summary>
    public static void PlaceOver(Transform widget, Vector3 place)
    {
        if (WorldCamera is not { } world || ScreenCamera is not { } screen) return;
        Vector3 seen = world.WorldToScreen(place);
        PlaceAt(widget, screen,
            seen.Z > 0 ? new Vector2(seen.X, seen.Y) / UIMgr.Get3dMainCamToScreenPosScale() : new Vector2(-NoPlace));
    }

    public static void PlaceAt(Transform widget, Camera screen, Vector2 pixel) =>
        widget.Position = screen.ScreenToWorld(new Vector3(pixel, 0)) with { Z = widget.Position.Z };
}
