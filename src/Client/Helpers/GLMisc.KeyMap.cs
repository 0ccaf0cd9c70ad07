using System.Globalization;

namespace Kazro.Client.Helpers;

// Where the buttons and blocks of the battle screen stand. Players move them, for each control type apart; places are fractions
// of the screen, "x|y", from its bottom left.
public static partial class GLMisc
{
    /// <summary>The control type of built-in places.</summary>
    internal const int DefaultMode = 99;
    const float BigButton = 1.5f;

    static readonly Dictionary<ControlButton, string> _defaultPlaces = new()
    {
        [ControlButton.A] = "0.926|0.404",
        [ControlButton.B] = "0.833|0.393",
        [ControlButton.X] = "0.88|0.203",
        [ControlButton.RB] = "0.740|0.124",
        [ControlButton.LB] = "0.745|0.282",
        [ControlButton.LT] = "0.928|0.564",
        [ControlButton.RT] = "0.705|0.536",
        [ControlButton.ChangeCharacter] = "0.922|0.737",
        [ControlButton.PlayerHP] = "0.446|0.084",
        [ControlButton.BossHP] = "0.5|0.876",
        [ControlButton.LevelTime] = "0.5|0.799",
        [ControlButton.LongLevel] = "0.5|0.190",
        [ControlButton.Combo] = "0.127|0.643",
        [ControlButton.PlayerHead] = "0.628|0.115",
        [ControlButton.PropertyUp] = "0.379|0.178",
        [ControlButton.ChangeTeam] = "0.922|0.858",
        [ControlButton.BattleAssist] = "0.957|0.940",
    };

    /// <summary>The player's places, and the built-in ones used so far; none until first asked for.</summary>
    static List<CSV_keyPos>? allKeyPosData;

    /// <summary>
    /// The place of a button or block from the screen's centre: buttons in pixels, blocks in interface units. x is 9999 when it
    /// has none.
    /// </summary>
    public static Vector2 GetKeyMapPos(int id)
    {
        Vector2 screen = id is >= (int)ControlButton.A and <= (int)ControlButton.RT
            ? GameLoop.Platform.ScreenSize
            : GetUIRootSize();
        CSV_keyPos? place = PlayerPlaces(id).FirstOrDefault(row => row.percent.Split('|').Length == 2)
            ?? allKeyPosData!.Find(row => row.id == id && row.mode == DefaultMode) ?? GetInitKeyMapData(id);
        return FromCentre(place) is { } part ? screen * part : new Vector2(9999, 0);
    }

    /// <summary>A place in fractions of the screen from its centre; none when it can't be read.</summary>
    internal static Vector2? FromCentre(CSV_keyPos? place)
    {
        return place?.percent.Split('|') is [var x, var y] && Fraction(x, out float right) && Fraction(y, out float up)
            ? new Vector2(right - 0.5f, up - 0.5f) : null;

        static bool Fraction(string text, out float fraction) => float.TryParse(text, CultureInfo.InvariantCulture, out fraction);
    }

    public static float GetKeyMapScale(int id) => PlayerPlaces(id).FirstOrDefault()?.scale ?? DefaultScale(id);

    /// <summary>Adds the built-in place of a button or block to the list; none for those that have none.</summary>
    public static CSV_keyPos? GetInitKeyMapData(int id)
    {
        if (!_defaultPlaces.TryGetValue((ControlButton)id, out string? percent)) return null;
        var row = new CSV_keyPos { id = id, mode = DefaultMode, scale = DefaultScale(id), percent = percent };
        (allKeyPosData ??= LoadPlaces()).Add(row);
        return row;
    }

    /// <summary>All places, for the player to change and save; the built-in ones when he has saved none.</summary>
    public static List<CSV_keyPos> GetAllKeyPosData()
    {
        if (allKeyPosData is not { Count: > 0 }) allKeyPosData = LoadPlaces();
        if (allKeyPosData.Count == 0)
            foreach (ControlButton button in _defaultPlaces.Keys) GetInitKeyMapData((int)button);
        return allKeyPosData;
    }

    /// <summary>Forgets all places: they are read again when somebody asks.</summary>
    public static void ClearCacheKeyMapData() => allKeyPosData = null;

    /// <summary>The interface's size in its units.</summary>
    public static Vector2 GetUIRootSize() => InterfaceRoot.UnitsOf(GameLoop.Platform.ScreenSize);

    /// <summary>The <see cref="ControlButton"/> of that name in any case, -1 for none.</summary>
    public static int FromJSButtonText(string? bs) =>
        Enum.TryParse(bs, true, out ControlButton button) ? (int)button : (int)ControlButton.Void;

    static IEnumerable<CSV_keyPos> PlayerPlaces(int id)
    {
        int mode = Singleton<GameSettingManager>.Get().PlayerControlType;
        return (allKeyPosData ??= LoadPlaces()).Where(row => row.id == id && row.mode == mode);
    }

    static List<CSV_keyPos> LoadPlaces() => Singleton<PlayerDataCacheManager>.Get().Load<CSV_keyPos>();

    static float DefaultScale(int id) => id == (int)ControlButton.X ? BigButton : 1;
}
