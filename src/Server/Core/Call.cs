using System.Collections;
using System.Globalization;
using System.Text.Json;
using Microsoft.Extensions.Primitives;

namespace Kazro.Server;

/// <summary>Answers one request: the reply's own fields, or nothing beside the common envelope.</summary>
public delegate object? Handler(Call call);

/// <summary>
/// One request on its way: who asks, with which arguments and form fields. Anything malformed is refused where it is read.
/// </summary>
public sealed class Call(World world, int account, string[] arguments, IReadOnlyDictionary<string, StringValues> form)
{
    /// <summary>Of one list: each is work that all others wait for. No game sends half as many.</summary>
    const int MostEntries = 1000;

    static readonly Dictionary<string, StringValues> NoForm = [];

    /// <summary>For what a player causes without a request.</summary>
    public Call(World world, int account) : this(world, account, [], NoForm)
    {
    }

    public World World => world;
    public GameTables Tables => world.Tables;
    public Database Database => world.Database;
    public Player Player => field ??= world.Database.Player(account);

    /// <summary>Tells players something over the gate connection, once the request is saved.</summary>
    public void Push(Action<Gate> push) => Database.Afterwards(() => push(world.Gate));

    public string Argument(int index) =>
        index < arguments.Length ? arguments[index] : throw new Refusal(Code.BadRequest, $"argument {index} is missing");

    public int Number(int argument) => (int)Parse(Argument(argument), "argument " + argument, int.MinValue, int.MaxValue);

    public long Long(int argument) => Parse(Argument(argument), "argument " + argument, long.MinValue, long.MaxValue);

    public string Text(string field) =>
        form.TryGetValue(field, out StringValues value)
            ? value.ToString()
            : throw new Refusal(Code.BadRequest, $"field {field} is missing");

    public int Number(string field) => (int)Parse(Text(field), field, int.MinValue, int.MaxValue);

    public long Long(string field) => Parse(Text(field), field, long.MinValue, long.MaxValue);

    /// <summary>A count that is used up or given: at least 1 and never so large that a price overflows.</summary>
    public int Count(string field) => (int)Parse(Text(field), field, 1, 100_000);

    /// <summary>A field with a JSON array of numbers; the empty text is the empty list.</summary>
    public List<int> Numbers(string field) => Text(field).Length == 0 ? [] : Json<List<int>>(field);

    public T Json<T>(string field)
    {
        try
        {
            T? value = JsonSerializer.Deserialize<T>(Text(field), Wire.Json);
            if (value == null || value is IList list && list.Contains(null)) throw new JsonException();
            if (value is ICollection { Count: > MostEntries and int count })
                throw new Refusal(Code.BadRequest, $"field {field} has {count} entries");
            return value;
        }
        catch (JsonException)
        {
            throw new Refusal(Code.BadRequest, $"field {field} is no {typeof(T).Name}");
        }
    }

    static long Parse(string text, string name, long least, long most)
    {
        if (long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long value)
            && value >= least && value <= most)
        {
            return value;
        }
        throw new Refusal(Code.BadRequest, $"{name} is no number from {least} to {most}");
    }
}
