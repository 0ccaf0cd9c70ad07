/*
 * Turns the fields of a reply into a JSON object and adds the result code and the server's time to
 * it.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Kazro.Server;

/// <summary>How answers are written: the fields of the reply, then the common envelope.</summary>
static class Wire
{
    /// <summary>
    /// Without IncludeFields the serializer would skip public fields and write properties only.
    /// </summary>
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    public static JsonObject Reply(World world, int result, object? fields)
    {
        JsonObject reply = fields == null ? [] : JsonSerializer.SerializeToNode(fields, Json)!.AsObject();
        // Set after the fields, so that a field of the same name is replaced by the common one.
        reply["RESULT"] = result;
        reply["CURRENT_TIME"] = world.Milliseconds;
        return reply;
    }
}
