using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Kazro.Client.Combat;
using Kazro.Client.World;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>
/// What the game can do and no content asks for: columns, kinds, triggers, actions and components. docs/unused.md names the same,
/// with the reason for each.
/// </summary>
static partial class Unused
{
    static readonly Assembly Game = typeof(DCombatDefine).Assembly;

    /// <summary>The same in a line for each table, enum or class: "column Item: star level".</summary>
    public static IEnumerable<string> Lines(IEnumerable<string> list) =>
        list.Select(static name => name.Split('.', 2))
            .GroupBy(static name => name.Length == 2 ? name[0] : name[0][..name[0].LastIndexOf(' ')],
                static name => name[^1].Split(' ')[^1]).Select(static group => $"{group.Key}: {string.Join(' ', group)}");

    /// <param name="code">The folder of the game's sources.</param>
    public static List<string> List(List<SourceFile> content, string code)
    {
        List<TableCsv> tables = [.. content.Where(static file => file.Path.StartsWith("tables/", StringComparison.Ordinal))
            .Select(static file => TableCsv.Read(TableCsv.RowClass(file.Name)!, file.ReadText(), file.Path))];
        string[] authored = [.. content.Where(static file => file.Path.EndsWith(".xml", StringComparison.Ordinal))
            .Select(static file => file.ReadText())];
        HashSet<string> words = [.. authored.SelectMany(static text => Word().Matches(text)).Select(static word => word.Value)];
        Dictionary<string, int> spoken = SourceFile.All(code)
            .Where(static file => file.Path.EndsWith(".cs", StringComparison.Ordinal))
            .SelectMany(static file => Word().Matches(file.ReadText())).CountBy(static word => word.Value).ToDictionary();
        bool IsDead(string name) => !words.Contains(name) && spoken.GetValueOrDefault(name) <= 1;

        HashSet<string> triggers =
            [.. authored.SelectMany(static text => Trigger().Matches(text)).Select(static match => match.Groups[1].Value)];
        return
        [
            .. Columns(tables), .. Kinds(tables),
            .. KindsOf<TriggerFunc>(triggers), .. KindsOf<ResponseFunc>(triggers),
            .. Enum.GetNames<ActionEventType>().Where(kind => kind != nameof(ActionEventType.END) && !words.Contains(kind))
                .Select(static kind => $"timeline event {kind}"),
            .. Types<TreeAgent>().SelectMany(static agent => agent.GetMethods(), static (agent, method) => method)
                .Where(method => method.DeclaringType!.Assembly == Game && !method.IsSpecialName && IsDead(method.Name))
                .Select(static method => $"action {method.DeclaringType!.Name}.{method.Name}").Distinct(),
            .. Types<Component>().Where(type => IsDead(type.Name)).Select(static type => $"component {type.Name}"),
        ];
    }

    /// <summary>Columns that the game's code reads, as its assembly says, and no row sets.</summary>
    static IEnumerable<string> Columns(List<TableCsv> tables)
    {
        using PEReader file = new(File.OpenRead(Game.Location));
        MetadataReader reader = file.GetMetadataReader();
        HashSet<string> read = [];
        foreach (MemberReference member in reader.MemberReferences.Select(reader.GetMemberReference))
            if (member.Parent.Kind == HandleKind.TypeReference)
            {
                read.Add(reader.GetString(reader.GetTypeReference((TypeReferenceHandle)member.Parent).Name) + "."
                    + reader.GetString(member.Name));
            }
        foreach (Type row in typeof(DataBase).Assembly.GetTypes()
            .Where(static type => type.IsClass && type.IsAssignableTo(typeof(DataBase))))
        {
            List<DataBase> rows = tables.Find(table => table.Row == row)?.Rows ?? [];
            foreach (FieldInfo column in row.GetFields())
                if (read.Contains($"{row.Name}.{column.Name}") && !rows.Exists(one => IsSet(column.GetValue(one)!)))
                    yield return $"column {row.Name["GameData_".Length..]}.{column.Name}";
        }
    }

    static bool IsSet(object value) => value switch
    {
        string text => text is not ("" or "0"),
        Array items => items.Cast<object>().Any(IsSet),
        _ => Convert.ToDouble(value) != 0,
    };

    static IEnumerable<string> Kinds(List<TableCsv> tables)
    {
        ILookup<string, int> used = tables.SelectMany(static table => table.Row.GetFields(),
            static (table, column) => (table, column))
            .Where(static each => each.column.GetCustomAttribute<KindOfAttribute>() is not null)
            .SelectMany(static each => each.table.Rows.SelectMany(row => TableReferences.Keys(each.column.GetValue(row)!)),
                static (each, number) => (each.column.GetCustomAttribute<KindOfAttribute>()!.Name, number))
            .ToLookup(static each => each.Name, static each => each.number);
        return from kind in used
               let type = Game.GetTypes().Single(type => type.IsEnum && type.Name == kind.Key)
               from name in Enum.GetNames(type)
               where name is not ("END" or "End" or "Max" or "None") && !kind.Contains(Convert.ToInt32(Enum.Parse(type, name)))
               select $"kind {kind.Key}.{name}";
    }

    static IEnumerable<string> KindsOf<T>(HashSet<string> used) =>
        Types<T>()
            .Where(type => type.Name.StartsWith(typeof(T).Name, StringComparison.Ordinal)
                && !used.Contains(type.Name[typeof(T).Name.Length..])).Select(static type => $"trigger {type.Name}");

    static IEnumerable<Type> Types<T>() =>
        Game.GetTypes().Where(static type => type is { IsAbstract: false, IsClass: true } && type.IsAssignableTo(typeof(T)))
            .OrderBy(static type => type.Name, StringComparer.Ordinal);

    [GeneratedRegex(@"\b[A-Za-z_]\w+\b")]
    private static partial Regex Word();

    [GeneratedRegex("""(?:triggerEvent|responseName|does)="(\w+)""")]
    private static partial Regex Trigger();
}
