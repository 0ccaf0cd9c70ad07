/*
 * Turns messages, arrays and nested collections into text of limited length and hands it to the
 * engine's log. The single-object and array overloads go through ToString, which shortens type
 * names, and then CutOff; dumps walk collections recursively through AppendLogDump and are cut at
 * the end. Warnings take the same path as errors and differ only in being conditional. Assertions
 * stay in every build and throw instead of logging.
 */
using System.Collections;
using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;

namespace Kazro.Client.Framework;

/// <summary>
/// The game's log. Information, warnings, dumps and debug drawing exist only in builds with a switch; what is left is
/// errors, which are written at the engine's warning level.
/// </summary>
public static partial class Debug
{
    public const int LogMaxLength = 10000;
    public const string ConditionalSymbol = "DEBUG_LOG";
    public const string ConditionalSymbolEditor = "KAZRO_EDITOR";

    const string Null = "<color=red>null</color>";
    /// <summary>
    /// Counted from 0, so four nested levels are written out; a collection at depth 4 shows only
    /// its own text. This also ends the walk through a collection that contains itself.
    /// </summary>
    const int MaxDumpDepth = 3;

    /// <summary>What makes type names long.</summary>
    [GeneratedRegex(@"System\.|Collections\.|Generic\.|Reflection\.|Kazro\.Engine\.|`\d+")]
    private static partial Regex reg { get; }

    /// <summary>
    /// Either symbol is enough to keep the call. It is the calling code's symbols that count, and
    /// without them the arguments aren't evaluated either, so they must have no side effects that
    /// the game needs.
    /// </summary>
    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void Log(object? message, EngineObject? context = null) =>
        Kazro.Engine.Log.Information(ToStringCutOff(message) + From(context));

    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void Log(object?[] message) => Kazro.Engine.Log.Information(ToString(message));

    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void LogFormat(string format, params object?[] args) => Log(string.Format(format, args));

    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void LogWarning(object? message, EngineObject? context = null) => LogError(message, context);

    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void LogWarning(object?[] message) => LogError(message);

    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void LogWarningFormat(string format, params object?[] args) => LogError(string.Format(format, args));

    [Conditional(ConditionalSymbol), Conditional(ConditionalSymbolEditor)]
    public static void LogDump(object? message) => Kazro.Engine.Log.Information(ToLogDump(message));

    /// <summary>
    /// The context is added after the cut, so it survives a message of any length, and the line may
    /// exceed LogMaxLength by that much.
    /// </summary>
    public static void LogError(object? message, EngineObject? context = null) =>
        Kazro.Engine.Log.Warning(ToStringCutOff(message) + From(context));

    public static void LogError(object?[] message) => Kazro.Engine.Log.Warning(ToString(message));

    public static void LogErrorFormat(string format, params object?[] args) => LogError(string.Format(format, args));

    public static void LogException(Exception exception, EngineObject? context = null) =>
        Kazro.Engine.Log.Exception("Exception" + From(context), exception);

    /// <summary>
    /// The condition and the message are evaluated in all builds. A failure leaves the caller by an
    /// InvalidOperationException.
    /// </summary>
    public static void Assert(bool condition, object? message = null)
    {
        if (!condition) LogAssertion(message ?? "Assertion failed");
    }

    /// <summary>
    /// The text is formatted only on failure, so a format that doesn't match its arguments goes
    /// unnoticed until then.
    /// </summary>
    public static void AssertFormat(bool condition, string format, params object?[] args)
    {
        if (!condition) LogAssertionFormat(format, args);
    }

    /// <summary>Throws; nothing is written.</summary>
    public static void LogAssertion(object? message) => throw new InvalidOperationException(ToStringCutOff(message));

    public static void LogAssertionFormat(string format, params object?[] args) => LogAssertion(string.Format(format, args));

    /// <summary>
    /// Turns "System.Collections.Generic.List`1[System.Int32]" into "List[Int32]". The pattern runs
    /// over the whole text, so ordinary messages lose these fragments as well.
    /// </summary>
    public static string ToString(object? obj) => obj is null ? Null : reg.Replace(obj.ToString() ?? "", "");

    public static string ToStringCutOff(object? obj) => CutOff(ToString(obj));

    /// <summary>The texts of all, with a blank after a text and a comma after anything else.</summary>
    public static string ToString(object?[] objects)
    {
        StringBuilder sb = new();
        for (int i = 0; i < objects.Length; i++)
        {
            sb.Append(ToString(objects[i]));
            // The separator depends on the element before it, so a label runs into its value:
            // "hp", 5, 7 gives "hp 5, 7". A null counts as no text and gets a comma.
            if (i < objects.Length - 1) sb.Append(objects[i] is string ? " " : ", ");
        }
        return CutOff(sb.ToString());
    }

    /// <summary>The object's text, with what collections hold written out.</summary>
    public static string ToLogDump(object? obj)
    {
        StringBuilder sb = new();
        AppendLogDump(sb, obj, 0);
        return CutOff(sb.ToString());
    }

    /// <summary>
    /// Picks the form for one value, and is where the depth is checked. Dictionaries must be tested
    /// before collections, because each IDictionary is an ICollection too. A HashSet isn't a
    /// non-generic ICollection, so only its type name appears.
    /// </summary>
    public static void AppendLogDump(StringBuilder sb, object? obj, int depth)
    {
        if (obj is string text) sb.Append('"').Append(text).Append('"');
        else if (obj is IDictionary map && depth <= MaxDumpDepth) AppendLogDump(sb, map, depth);
        else if (obj is ICollection list && depth <= MaxDumpDepth) AppendLogDump(sb, list, depth);
        else sb.Append(ToString(obj));
    }

    public static void AppendLogDump(StringBuilder sb, IDictionary map, int depth)
    {
        string separator = "";
        sb.Append("{ ");
        foreach (DictionaryEntry entry in map)
        {
            sb.Append(separator).Append('"').Append(ToString(entry.Key)).Append("\": ");
            // The value is typed as object, so this goes back to the overload that checks the
            // depth and quotes texts.
            AppendLogDump(sb, entry.Value, depth + 1);
            separator = ", ";
        }
        sb.Append(" }");
    }

    public static void AppendLogDump(StringBuilder sb, ICollection list, int depth)
    {
        string separator = "";
        sb.Append("[ ");
        foreach (object? element in list)
        {
            sb.Append(separator);
            AppendLogDump(sb, element, depth + 1);
            separator = ", ";
        }
        sb.Append(" ]");
    }

    static string From(EngineObject? context) => context == null ? "" : $" ({context})";

    static string CutOff(string text) => text.Length > LogMaxLength ? text[..LogMaxLength] : text;
}
