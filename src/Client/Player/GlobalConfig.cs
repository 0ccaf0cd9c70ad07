namespace Kazro.Client.Players;

/// <summary>
/// Tuning values by name: those of the packaged table, overridden by the server's. They outlive a restart of the game.
/// </summary>
public static class GlobalConfig
{
    /// <summary>Items up to this id are values of the player, such as gold, and no things in the bag.</summary>
    public const int MAX_ITEM_CSV_ID_VALUE = 10;
    public const int ITEM_CSV_ID_RMBGEM = 1;
    public const int ITEM_CSV_ID_GOLD = 2;
    public const int ITEM_CSV_ID_STAMINIA = 3;
    public const int ITEM_CSV_ID_EXP = 4;
    public const int ITEM_CSV_ID_GEM = 5;
    public const int ITEM_CSV_ID_FRIENDCOIN = 504;
    public const int ITEM_CSV_ID_EVENTGEM = 509;
    public const int ITEM_CSV_ID_RNKCOIN = 510;
    public const int ITEM_CSV_ID_DELECOIN = 521;
    public const int ITEM_CSV_ID_TRADEPOINT = 522;
    public const int ITEM_CSV_ID_SKINTICKET = 531;
    public const int ITEM_CSV_ID_MYSTERYVOUCHER = 601;
    public const int ITEM_CSV_ID_LUCKYVOUCHER = 602;
    public const int ITEM_CSV_ID_REROLLSTONE = 701;

    public const string PORTRAIT_SUFFIX__ROUND = "_y";
    public const string PORTRAIT_SUFFIX__RECT = "_x";
    public const string PORTRAIT_SUFFIX__SQUARE = "_f";
    public const string PORTRAIT_SUFFIX__TILE = "_h";

    /// <summary>The jump link to the player's rank.</summary>
    public const string GOTO_CLEARANCE = "提升段位评级";

    public const float CAMERA_TARGET_Y_OFFSET = 1.6f;
    public const float UI_TIME_OPEN_EFFECT = 0.25f;
    public const float UI_TIME_CLOSE_EFFECT = 0.15f;
    public const float TIME_LEVEL_WIN_RESULT_DELAY = 6;
    public const float TIME_LEVEL_LOSE_RESULT_DELAY = 3;

    // Microseconds.
    public const long COMBAT_SERVER_FRAME_INTERVAL = 66_666;
    public const long COMBAT_CLIENT_FRAME_INTERVAL = 33_333;
    public const long NORMAL_CLIENT_FRAME_INTERVAL = 66_666;

    static readonly Dictionary<string, VecStrInt> _globalConfig = [];

    /// <summary>The buddies that screens offer; none before the server's values have come.</summary>
    public static List<int> OpendBuddyId { get; } = [];

    public static List<int> ClosedBuddyId { get; } = [];

    /// <summary>Takes the packaged values over.</summary>
    public static void Init()
    {
        try
        {
            Singleton<DataHub>.Get().GetDataList(out List<GameData_GlobalConf> rows);
            foreach (GameData_GlobalConf row in rows) _globalConfig[row.name] = new VecStrInt(row.valueStr, row.value);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            // The start goes on: the download that brings the missing content is still to come, and this is called again after
            // it.
            Debug.LogError(e.Message);
        }
    }

    /// <summary>Takes the server's values over.</summary>
    public static void Refresh(List<CSV_BusinessGlobalConf>? in_csvData)
    {
        foreach (CSV_BusinessGlobalConf row in in_csvData ?? [])
            _globalConfig[row.enum_name] = new VecStrInt(row.valueStr, row.mvalue);
        GLMisc.ParseIntFromStr(GetStr(GlobalConfigKey.GLOBAL_CONFIG_BUDDY_STATE_1), '_', OpendBuddyId);
        GLMisc.ParseIntFromStr(GetStr(GlobalConfigKey.GLOBAL_CONFIG_BUDDY_STATE_2), '_', ClosedBuddyId);
        if (OpendBuddyId.Count > 0) GLMisc.IndexClasses();
    }

    /// <summary>A number; 0 for an unknown key.</summary>
    public static int Get(string in_key) => _globalConfig.TryGetValue(in_key, out VecStrInt? value) ? value.y : 0;

    /// <summary>A text; empty for an unknown key.</summary>
    public static string GetStr(string in_key) => _globalConfig.TryGetValue(in_key, out VecStrInt? value) ? value.x : "";

    /// <summary>Replaces the text of a key that exists.</summary>
    public static void SetStr(string in_key, string in_value)
    {
        if (_globalConfig.TryGetValue(in_key, out VecStrInt? value)) value.x = in_value;
    }
}
