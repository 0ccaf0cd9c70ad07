/*
 * Keeps the version numbers that PlayerDataCacheManager pairs with the cached server tables. The
 * classes derived from ServerTableVersion add no column: each exists because a table is named
 * after its class, so that one version can be dropped without the others. CSV_Version serves two
 * tables at once.
 */
namespace Kazro.Client.Data;

/// <summary>The versions of the portraits and of the announcements; one row.</summary>
[GlobalCache]
public sealed class CSV_Version : TableDesc
{
    /// <summary>
    /// Both numbers share one row: when the portraits or the announcements migrate, the version
    /// table is dropped and both are lost.
    /// </summary>
    public int portraitVersion;
    public int businessVersion;
}

/// <summary>The version at which a cached server table was fetched; one row a table, none before the first fetch.</summary>
public abstract class ServerTableVersion : TableDesc
{
    public int version;
}

/// <summary>
/// The attribute is looked up without inheritance, so each subclass carries it itself; otherwise
/// the version would be kept per account, though the rows are shared.
/// </summary>
[GlobalCache]
public sealed class CSV_Version_shop : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_signInLimit : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_systemOpen : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_dungeonGain : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_businessSeason : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_businessGlobalConf : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_monthlyCard : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_passport : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_gachaItem : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_gachaDetail : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_gachaStage : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_activityAccuReward : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_activityBoss : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_activitySortReward : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_season : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_rank : ServerTableVersion;

[GlobalCache]
public sealed class CSV_Version_guildBossReward : ServerTableVersion;
