/*
 * Checks how Debug turns values into text, for log lines and for dumps of nested collections.
 */
namespace Kazro.Client.Tests.Framework;

public class DebugTests
{
    [Fact, Logs("")]
    public void Errors_are_short_readable_warnings()
    {
        using TestGame game = new();
        // The cast picks the overload for a single object.
        Debug.LogError((object?)null);
        // The items are taken as name and value pairs, which gives "a 1"; the odd last one stands
        // alone.
        Debug.LogError(["a", 1, "b"]);
        Debug.LogError(typeof(Dictionary<int, string>));
        // One character over the limit, so exactly that one must be cut off.
        Debug.LogError(new string('x', Debug.LogMaxLength + 1));
        Assert
            .Equal($"Warning: <color=red>null</color>\nWarning: a 1, b\nWarning: Dictionary[Int32,String]\nWarning: "
                + $"{new string('x', 10000)}", game.LogText);
    }

    [Fact]
    public void Dumps_write_collections_out() => Assert.Equal(
        "{ \"k\": [ 1, <color=red>null</color>, \"t\" ] }",
        Debug.ToLogDump(new Dictionary<string, object> { ["k"] = new List<object?> { 1, null, "t" } }));
}
