using System.Globalization;

namespace Kazro.Client.Helpers;

// Bonuses that levels give for a time to those who are favoured: everybody, certain buddies, skins or cores.
public static partial class GLMisc
{
    /// <summary>The bonuses of a level that are on now; none for a level without any.</summary>
    public static List<CSV_DungeonGain>? GetNowTimeGainsOfLevel(int in_levelId) =>
        ClientCsvCacheSystem.GetList_dungeonGainByLevelId(in_levelId)?.FindAll(IsOn);

    public static string GetGainDescText(int in_type) => (GainKind)in_type switch
    {
        GainKind.Output => L("UI_DungeonGain_output"),
        GainKind.Consume => L("UI_DungeonGain_consume"),
        GainKind.Attribute => L("UI_DungeonGain_attribute"),
        _ => "",
    };

    /// <summary>The bonuses that are on now, by whom they favour; none when there are none.</summary>
    public static RowGroups<CSV_DungeonGain>? GetGainOfTypeByLevelId(int in_levelId)
    {
        if (GetNowTimeGainsOfLevel(in_levelId) is not { Count: > 0 } gains) return null;
        var groups = new RowGroups<CSV_DungeonGain>();
        foreach (CSV_DungeonGain gain in gains) groups.Append(gain.strikeType, gain);
        return groups;
    }

    /// <summary>Whether a bonus favours a buddy itself (1), its skin (2) or both (4).</summary>
    public static bool CheckHasGainOfBuddy(int in_levelId, Buddy? in_buddy, out int ot_strikeType)
    {
        List<CSV_DungeonGain> gains = in_buddy is null ? [] : GetNowTimeGainsOfLevel(in_levelId) ?? [];
        bool buddy = Favours(GainSubject.Buddy), skin = Favours(GainSubject.Skin);
        ot_strikeType = buddy && skin ? 4 : buddy ? 1 : skin ? 2 : -1;
        return buddy || skin;

        bool Favours(GainSubject strike) =>
            gains.Exists(gain => (GainSubject)gain.strikeType == strike && Applies(gain, [in_buddy]));
    }

    /// <summary>By how much entering a level is cheaper for a line-up; for the player's team when none is given.</summary>
    public static int GetConsumeDecreaseGain(int in_levelId, IReadOnlyList<Buddy?>? in_arrBuddy) =>
        Applying(GetNowTimeGainsOfLevel(in_levelId) ?? [], GainKind.Consume, in_arrBuddy).Sum(gain => gain.costDecrease);

    /// <summary>
    /// What a level gives a line-up besides: item, number, star and level of each thing. None for a level without bonuses.
    /// </summary>
    public static List<List<int>>? GetExtraOutputGain(int in_levelId, IReadOnlyList<Buddy?>? in_arrBuddy)
    {
        if (GetNowTimeGainsOfLevel(in_levelId) is not { } gains) return null;
        var things = new List<List<int>>();
        foreach (CSV_DungeonGain gain in Applying(gains.FindAll(gain => IsFilled(gain.strikeId) && IsFilled(gain.rewardShow)),
            GainKind.Output, in_arrBuddy))
        {
            foreach (List<int> thing in ParseMultiIntFromStr(gain.rewardShow))
            {
                if (thing.Count != 4) continue;
                if (things.Find(other => other[0] == thing[0]) is { } same) same[1] += thing[1];
                else things.Add(thing);
            }
        }
        return things;

        static bool IsFilled(string list) => list.Length > 0 && list[0] != '|';
    }

    /// <summary>A line for each bonus that favours a core.</summary>
    public static string GetCoreGainDesc(int in_coreId)
    {
        string text = "";
        foreach (CSV_DungeonGain gain in ClientCsvCacheSystem.GetAll_dungeonGain())
        {
            if ((GainSubject)gain.strikeType != GainSubject.Core || !Names(gain, in_coreId)
                || Row<GameData_Level>(gain.levelId) is not { } level)
            {
                continue;
            }
            (long start, long end) = (Milliseconds(gain.startDate), Milliseconds(gain.endDate));
            long now = Misc.GetServerTime_tsMs();
            if (start > 0 && end > 0 && (now < start || now > end)) continue;
            string line = (GainKind)gain.gainType switch
            {
                GainKind.Output => L("UI_DungeonGain_descOutput", level.FullName),
                GainKind.Consume => L("UI_DungeonGain_descConsume", level.FullName, gain.costDecrease),
                GainKind.Attribute => L("UI_DungeonGain_descAttr", level.FullName,
                    string.Concat(ParseMultiIntFromStr(gain.attrIncrease).Where(pair => pair.Count == 2)
                        .Select(pair => GetAttributeDesc(pair[0], pair[1])))),
                _ => "",
            };
            if (line.Length == 0) continue;
            text += line + (end > 0
                ? L("UI_DungeonGain_timeLimit", Misc.Timestamp2FormattedString(end / 1000, L("UI_DungeonGain_timeFormat")))
                : "") + "\n";
        }
        return text;
    }

    /// <summary>Of those that favour the same, only the first that applies counts.</summary>
    static IEnumerable<CSV_DungeonGain> Applying(List<CSV_DungeonGain> gains, GainKind kind, IReadOnlyList<Buddy?>? lineUp)
    {
        lineUp ??= Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current?.Standings ?? [];
        return gains.Where(gain => (GainKind)gain.gainType == kind && Applies(gain, lineUp)).DistinctBy(gain => gain.strikeType);
    }

    static bool Applies(CSV_DungeonGain gain, IReadOnlyList<Buddy?> lineUp) => (GainSubject)gain.strikeType switch
    {
        GainSubject.All => true,
        GainSubject.Buddy => lineUp.Any(buddy => Names(gain, buddy?.ID)),
        GainSubject.Skin =>
            lineUp.Any(buddy => Names(gain, buddy?.Avatar?.Data?.ID) || Names(gain, buddy?.BindChar.OrNull()?.Avatar?.Data?.ID)),
        GainSubject.Core => lineUp.Any(buddy =>
            buddy is not null
                && (Names(gain, WornId(buddy, buddy.EquipWear.CoreAttack))
                    || Names(gain, WornId(buddy, buddy.EquipWear.CoreLife)))),
        _ => false,
    };

    static bool Names(CSV_DungeonGain gain, int? id) => id > 0 && ParseIntFromStr(gain.strikeId, '|').Contains(id.Value);

    static bool IsOn(CSV_DungeonGain gain)
    {
        if (gain.startDate.Length == 0 || gain.endDate.Length == 0) return true;
        (long start, long end) = (Milliseconds(gain.startDate), Milliseconds(gain.endDate));
        if (start < 0 || end < 0)
        {
            Debug.LogError($"CSV_DungeonGain {gain.ID}: unreadable dates {gain.startDate} to {gain.endDate}");
            return false;
        }
        DateTime now = Misc.GetServerTime_dt();
        return Misc.CheckTimeBetween(now, start / 1000, end / 1000)
            && Misc.CheckTimeSpanBetween(now.TimeOfDay, Misc.TimeString2DataTime(gain.startTime).TimeOfDay,
                Misc.TimeString2DataTime(gain.endTime).TimeOfDay);
    }

    /// <summary>A date of a row, -1 when it can't be read.</summary>
    static long Milliseconds(string date) => long.TryParse(date, CultureInfo.InvariantCulture, out long time) ? time : -1;
}
