using Kazro.Tables;

namespace Kazro.Server;

// What the server can see of a challenge for itself. For the rest it takes the client's word.
static partial class Clearance
{
    enum Kind
    {
        BuddyLevel = 1, AttackCores = 4, LifeCores = 5, Talents = 8, Awakening = 10, DaysSignedIn = 11,
        DaysSinceArrival = 12, Skills = 13,
        TriangleGems = 14, SquareGems = 15, Forces = 16,
        Fallen = 52, HitsTaken = 53, Seconds = 55, Countered = 57, Trapped = 59,
        Stars = 101, WinsOfLevel = 102, DailyScore = 105, WinsOfType = 108, TowerStage = 109,
        WorldBossFights = 110, Stamina = 111,
    }

    /// <summary>How far the player is; none for what only his client knows.</summary>
    public static int? Seen(Call call, GameData_ClearanceChallenge row)
    {
        BuddyBook buddies = call.Player.Buddies;
        List<Levels.Record> levels = call.Player.Part<Levels.History>().levels;
        return (Kind)row.challengeType switch
        {
            Kind.BuddyLevel => buddies.list.Max(buddy => buddy.lvl),
            Kind.Awakening => buddies.list.Max(buddy => buddy.awaken),
            Kind.Talents => buddies.talents.Values.Sum(active => active.Count),
            Kind.Skills => buddies.list.SelectMany(buddy => buddy.character_list)
                .Sum(one => one.skill.Count(skill => skill.lvl >= row.challengeParam1)),
            Kind.AttackCores => Pieces(ItemType.CoreAttack),
            Kind.LifeCores => Pieces(ItemType.CoreLife),
            Kind.TriangleGems => Pieces(ItemType.GemTriangle),
            Kind.SquareGems => Pieces(ItemType.GemSquare),
            Kind.Forces => Pieces(ItemType.Force),
            Kind.Stars => levels.Sum(level => level.star_list.Count),
            Kind.WinsOfLevel => levels.Find(level => level.id == row.challengeParam1)?.count ?? 0,
            Kind.WinsOfType => levels.Where(level => call.Tables.Find<GameData_Level>(level.id)?.type == row.challengeParam1)
                .Sum(level => level.count),
            Kind.DailyScore => call.Player.Part<Programmes.Progress>().scoreEver,
            Kind.TowerStage => call.Player.Part<Survival.Climbs>().highest,
            Kind.WorldBossFights => Activities.Entries(call, Activities.WorldBoss),
            Kind.Stamina => call.Player.Part<Ranks.Feats>().staminaSpent,
            _ => null,
        };

        int Pieces(int type) =>
            call.Player.Inventory.items.Count(
                item => item.level >= row.challengeParam1 && call.Tables.Find<GameData_Item>(item.cItemId)?.itemType == type);
    }

    /// <summary>The exam's level was entered, and what was measured there is good enough.</summary>
    static bool Passes(Call call, GameData_ClearanceChallenge row, int value)
    {
        Levels.History history = call.Player.Part<Levels.History>();
        bool lessIsBetter = (Kind)row.challengeType is Kind.Fallen or Kind.HitsTaken or Kind.Seconds
            or Kind.Countered or Kind.Trapped;
        bool wasEntered = row.levelId == 0 || history.playing == row.levelId || history.prizeOf == row.levelId;
        return wasEntered && (lessIsBetter ? value <= row.challengeParam2 : value >= row.challengeParam2);
    }
}
