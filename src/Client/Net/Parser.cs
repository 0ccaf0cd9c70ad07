using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Kazro.Client.Net;

/// <summary>Reads replies into request objects, small JSON objects into maps, and writes the JSON lists of some forms.</summary>
public static class Parser
{
    static readonly StringBuilder _strBuilder = new();

    static readonly JsonSerializerOptions ReplyOptions = new()
    {
        IncludeFields = true,
        Converters = { new ReadableRows() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { FieldsOnly, FillTarget } },
    };

    [ThreadStatic] static object? _target;

    /// <summary>
    /// Writes a reply onto an object's public fields. Fields that the text lacks keep their values, unknown keys
    /// are ignored. A value of another kind than its field throws a <see cref="JsonException"/>; in a list, it costs only its
    /// row.
    /// </summary>
    public static void FillObject(object target, string json)
    {
        _target = target;
        try
        {
            if (JsonSerializer.Deserialize(json, target.GetType(), ReplyOptions) == null)
                throw new JsonException("The reply is null.");
        }
        finally
        {
            _target = null;
        }
    }

    /// <summary>Adds the members of a flat JSON object: fractions cut toward zero, anything but a number 0.</summary>
    public static void ParseJsonStr(string? in_str, Dictionary<string, int> ot_result) =>
        ReadMembers(in_str, ot_result, value =>
            value.ValueKind == JsonValueKind.Number ? (int)Math.Clamp(Integer(value), int.MinValue, int.MaxValue) : 0);

    /// <summary>Adds the members of a flat JSON object as text: numbers as integers, nested values empty.</summary>
    public static void ParseJsonStr(string? in_str, Dictionary<string, string> ot_result) =>
        ReadMembers(in_str, ot_result, value => value.ValueKind switch
        {
            JsonValueKind.Number => Integer(value).ToString(CultureInfo.InvariantCulture),
            JsonValueKind.String => value.GetString()!,
            JsonValueKind.True => "True",
            JsonValueKind.False => "False",
            _ => "",
        });

    public static string GetJsonStringOfList(IReadOnlyList<int>? in_list) => WriteList(in_list, x => $"{x}");

    public static string GetJsonStringOfBuddyArray(IReadOnlyList<int>? in_list) => WriteList(in_list, x => $"{x}");

    /// <summary>Selected skills, each with the player's character that has it selected.</summary>
    public static string GetJsonStringOfCharacterSkill(int in_charId, IReadOnlyList<int>? in_list) => WriteList(in_list, skill =>
    {
        int owner = GLMisc.GetMySkillOwnerCharacterId(skill);
        return $$"""{"characterid":{{(owner == -1 ? in_charId : owner)}},"skillid":{{skill}}}""";
    });

    public static string GetJsonStringOfTaskUpdate(IReadOnlyList<VecIntIntStrInt>? in_list) => WriteList(in_list, x =>
        $$"""{"acquireId":{{x.a}},"jobType":{{x.b}},"jobId":"{{JsonEncodedText.Encode(x.c)}}","jobNum":{{x.d}}}""");

    public static string GetJsonStringOfEquipWear(IReadOnlyList<VecLongInt>? in_list) => WriteList(in_list, x =>
        $$"""{"positionId":{{x.y}},"itemId":{{x.x}}}""");

    public static string GetJsonStringOfEquipUpgrade(IReadOnlyList<ProtoData_Item>? in_list) => WriteList(in_list, x =>
        $$"""{"itemid":{{x.itemId}},"item_num":1,"level":{{x.level}}}""");

    public static string GetJsonStringOfLevelChallengeStar(IReadOnlyList<VecInt2>? in_list) => WriteList(in_list, x =>
        $$"""{"id":{{x.x}},"parameter":{{x.y}}}""");

    public static string GetJsonStringOfNewEquipUpgrade(IReadOnlyList<VecLongIntInt>? in_list) => WriteList(in_list, x =>
        $$"""{"type":{{x.z}},"itemId":{{x.x}},"itemNum":{{x.y}}}""");

    public static string GetJsonStringOfDecomposeList(IReadOnlyList<VecLongInt>? in_list) => WriteList(in_list, x =>
        $$"""{"itemId":{{x.x}},"itemNum":{{x.y}}}""");

    // No list gives no text, an empty one "[]".
    static string WriteList<T>(IReadOnlyList<T>? list, Func<T, FormattableString> write)
    {
        if (list == null) return "";
        _strBuilder.Clear().Append('[');
        for (int i = 0; i < list.Count; i++)
        {
            if (i > 0) _strBuilder.Append(',');
            _strBuilder.Append(FormattableString.Invariant(write(list[i])));
        }
        return _strBuilder.Append(']').ToString();
    }

    static void ReadMembers<T>(string? text, Dictionary<string, T> result, Func<JsonElement, T> read)
    {
        if (string.IsNullOrEmpty(text)) return;
        JsonDocument document;
        try { document = JsonDocument.Parse(text); }
        catch (JsonException) { return; }

        using (document)
        {
            if (document.RootElement.ValueKind != JsonValueKind.Object) return;
            foreach (JsonProperty member in document.RootElement.EnumerateObject()) result[member.Name] = read(member.Value);
        }
    }

    static long Integer(JsonElement number) => number.TryGetInt64(out long value) ? value : (long)number.GetDouble();

    // Properties are the client's own: a reply must not reach a request's address. A null counts as absent.
    static void FieldsOnly(JsonTypeInfo type)
    {
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            JsonPropertyInfo member = type.Properties[i];
            if (member.AttributeProvider is not FieldInfo) type.Properties.RemoveAt(i);
            else if (member.Set is { } set) member.Set = (target, value) => { if (value != null) set(target, value); };
        }
    }

    // The outermost object is the first that the reader creates.
    static void FillTarget(JsonTypeInfo type)
    {
        if (type.CreateObject is not { } create) return;
        type.CreateObject = () =>
        {
            object result = _target ?? create();
            _target = null;
            return result;
        };
    }
}
