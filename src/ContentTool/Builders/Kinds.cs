using System.Reflection;
using Kazro.Client.Combat;
using Kazro.Client.Players;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>Numbers that mean a kind, held against the enum of the game that the description of their table names.</summary>
static class Kinds
{
    static readonly ILookup<string, Type> Enums = typeof(DCombatDefine).Assembly.GetTypes()
        .Where(static type => type.IsEnum).ToLookup(static type => type.Name);

    public static void Check(TableCsv table)
    {
        foreach (FieldInfo column in table.Row.GetFields())
        {
            if (column.GetCustomAttribute<KindOfAttribute>() is not { } kind) continue;
            for (int i = 0; i < table.Rows.Count; i++)
                foreach (int number in TableReferences.Keys(column.GetValue(table.Rows[i])!))
                    if (FaultOf(kind.Name, number) is { } fault) table.Error(table.Lines[i], $"{column.Name}: {fault}");
        }
    }

    /// <summary>Layouts name the places where something waits, and those above them.</summary>
    public static void GiveRedDots(Notes notes)
    {
        foreach (FieldInfo path in typeof(HintUIManager).GetFields().Where(static field => field.IsLiteral))
            for (string at = (string)path.GetRawConstantValue()!; at.Length > 0; at = at[..Math.Max(0, at.LastIndexOf('/'))])
                notes.Give("red dot", at);
    }

    /// <summary>What is wrong with it. An empty cell is 0, so that is always right.</summary>
    public static string? FaultOf(string kind, int number)
    {
        Type type = Enums[kind].SingleOrDefault() ?? throw new InvalidDataException($"the game has no one enum {kind}");
        // Some enums end with their own number.
        return number == 0 || Enum.GetName(type, number) is { } name && name is not ("END" or "End" or "Max")
            ? null
            : $"there is no {kind} {number}";
    }
}
