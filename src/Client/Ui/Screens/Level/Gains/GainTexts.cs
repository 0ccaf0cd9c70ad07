namespace Kazro.Client.Ui;

/// <summary>Spells out what a level's bonuses give the player's team.</summary>
public static class GainTexts
{
    const string Keys = "UI_DungeonGain_Level_";
    static readonly string[] _headings = ["allGain", "buddyGain", "skinGain", "coreGain"];

    /// <summary>
    /// A text for each <see cref="GainSubject"/> that gives something. Of rewards and of costs only the first bonus counts.
    /// </summary>
    public static SortedDictionary<int, string> Of(int levelId)
    {
        SortedDictionary<int, string> texts = [];
        foreach ((int subject, List<CSV_DungeonGain> rows) in GLMisc.GetGainOfTypeByLevelId(levelId) ?? [])
        {
            List<string> lines = [];
            HashSet<GainKind> told = [];
            foreach (CSV_DungeonGain row in rows)
                foreach ((Buddy? buddy, object[] names) in Matches(row))
                    if (Line(row, buddy, names) is { } line
                        && (told.Add((GainKind)row.gainType) || row.gainType == (int)GainKind.Attribute))
                    {
                        lines.Add(line);
                    }
            if (lines.Count > 0) texts[subject] = string.Join('\n', [Localization.Get(Keys + _headings[subject]), .. lines]);
        }
        return texts;
    }

    /// <summary>Whom a bonus favours in the team, with the names by which its line calls that.</summary>
    static IEnumerable<(Buddy? Buddy, object[] Names)> Matches(CSV_DungeonGain row)
    {
        if (row.strikeType == (int)GainSubject.All) yield return (null, []);
        List<int> ids = UI_DungeonGain.SubjectsOf(row);
        foreach (Buddy buddy in UI_DungeonGain.Seated)
            if (NamesOf(buddy, (GainSubject)row.strikeType, ids) is { } names) yield return (buddy, names);
    }

    static object[]? NamesOf(Buddy buddy, GainSubject subject, List<int> ids)
    {
        Character? character = buddy.BindChar.OrNull();
        switch (subject)
        {
            case GainSubject.Buddy when character is not null && ids.Contains(buddy.ID):
                return [character.Name];
            case GainSubject.Skin when buddy.Avatar?.Data is { } outer && character?.Avatar?.Data is { } inner:
                return ids.Contains(outer.ID) ? [outer.name] : ids.Contains(inner.ID) ? [inner.name] : null;
            case GainSubject.Core:
                return Core(EnumItemType.CoreAttack, "acore") ?? Core(EnumItemType.CoreLife, "bcore");
            default:
                return null;
        }

        object[]? Core(EnumItemType type, string key) => UI_DungeonGain.WornCore(buddy, type) is { } core && ids.Contains(core.ID)
            ? [Localization.Get("UI_UI_Character_v2_equipCore__choose__" + key), core.name] : null;
    }

    static string? Line(CSV_DungeonGain row, Buddy? buddy, object[] names)
    {
        string form = row.strikeType == (int)GainSubject.All ? "" : $"{row.strikeType}";
        return (GainKind)row.gainType switch
        {
            GainKind.Output => LevelLooks.Text(Keys + "descOutput" + form, names),
            GainKind.Consume => LevelLooks.Text(Keys + "descConsume" + form, [.. names, row.costDecrease]),
            GainKind.Attribute when row.strikeType == (int)GainSubject.Core && row.attrIncrease.Split('|')[0].Length > 0 =>
                LevelLooks.Text(Keys + "descAttr",
                    [.. names, buddy!.BindChar.OrNull()?.Name ?? "", Attributes(row.attrIncrease)]),
            _ => null,
        };
    }

    static string Attributes(string pairs) =>
        string.Concat(GLMisc.ParseMultiIntFromStr(pairs).Where(static pair => pair.Count == 2)
            .Select(static pair => GLMisc.GetAttributeDesc(pair[0], pair[1])));
}
