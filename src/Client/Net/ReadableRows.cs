/*
 * Lets the JSON serializer read arrays of classes row by row, so that a JsonException costs one
 * row and not the whole reply. The factory picks the array types and makes a Rows for the element
 * type, which only reads.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kazro.Client.Net;

/// <summary>
/// Reads the lists of replies. A row that can't be read is logged and left out: one of them must not end a login.
/// </summary>
sealed class ReadableRows : JsonConverterFactory
{
    /// <summary>
    /// Leaves out int[] and string[], for example.
    /// </summary>
    public override bool CanConvert(Type type) =>
        type.IsArray && type.GetElementType() is { IsClass: true } row && row != typeof(string);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Rows<>).MakeGenericType(type.GetElementType()!))!;

    sealed class Rows<T> : JsonConverter<T?[]> where T : class
    {
        public override T?[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException();
            var rows = new List<T?>();
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            {
                // The reader is a struct, so this copy keeps the position of the row's first
                // token.
                Utf8JsonReader row = reader;
                try
                {
                    rows.Add(JsonSerializer.Deserialize<T>(ref reader, options));
                }
                catch (JsonException e)
                {
                    Debug.LogError($"{typeof(T).Name}: an unreadable row is left out: {e.Message}");
                    // The failure may lie deep inside the row. Skip from its first token passes
                    // all of it, so three rows with a bad second give two.
                    reader = row;
                    reader.Skip();
                }
            }
            return [.. rows];
        }

        public override void Write(Utf8JsonWriter writer, T?[] value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }
}
