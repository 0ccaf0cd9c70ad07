namespace Kazro.Client.World;

/// <summary>The kind of a level. From 100000 on it belongs to an activity and is entered through that.</summary>
public enum EnumLevelType
{
    Main = 1, Challenge, Myth, Abyss, Clearance, CityRandom,
    GuildBoss = 13,
    Activity_level = 100001, Activity_boss, Survival_level, Gold_level, CoreDogFood_level, GemDogFood_level,
    BuddyDogFood_level, GroupRisk_level,
}

/// <summary>How hard a level of the chapter map is.</summary>
public enum EnumLevelDiff { None, Normal, Hard, Nightmare, END }
