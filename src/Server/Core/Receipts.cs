using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kazro.Server;

/// <summary>
/// Keeps the answers of requests that changed something: one that comes again with the same mark gets its answer, and does
/// nothing.
/// </summary>
static class Receipts
{
    /// <summary>A player may leave the question whether to try again open for days.</summary>
    const int KeptSeconds = 7 * 86400;
    const int NonceSize = 12, TagSize = 16;

    /// <summary>Runs a request in one transaction with its receipt. A refusal changes nothing, and so leaves none.</summary>
    /// <param name="mark">Empty for a client that sends none: each of its requests is a new one.</param>
    /// <param name="target">Holds the session, so that nobody else's mark finds the answer.</param>
    public static JsonObject Once(World world, string mark, string target, Func<JsonObject> answer)
    {
        Database database = world.Database;
        if (mark.Length == 0) return database.Run(answer);
        // Answers may hold sessions and codes: they are kept under a key that only the request itself can give.
        byte[] id = Secrets.Digest($"id {mark} {target}"), key = Secrets.Digest($"key {mark} {target}");
        return database.Run(() =>
        {
            if (database.FindReceipt(id) is { } kept)
            {
                JsonObject again = JsonNode.Parse(Unseal(key, kept))!.AsObject();
                again["CURRENT_TIME"] = world.Milliseconds;  // the client sets its clock by it
                return again;
            }
            JsonObject reply = database.Watch(answer, out bool changed);
            if (changed)
            {
                database.AddReceipt(id, Seal(key, JsonSerializer.SerializeToUtf8Bytes(reply, Wire.Json)),
                    world.Seconds, KeptSeconds);
            }
            return reply;
        });
    }

    /// <summary>Nonce, tag, then the text.</summary>
    static byte[] Seal(byte[] key, byte[] text)
    {
        byte[] box = new byte[NonceSize + TagSize + text.Length];
        RandomNumberGenerator.Fill(box.AsSpan(0, NonceSize));
        using AesGcm cipher = new(key, TagSize);
        cipher.Encrypt(box.AsSpan(0, NonceSize), text, box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize));
        return box;
    }

    static byte[] Unseal(byte[] key, byte[] box)
    {
        byte[] text = new byte[box.Length - NonceSize - TagSize];
        using AesGcm cipher = new(key, TagSize);
        cipher.Decrypt(box.AsSpan(0, NonceSize), box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize), text);
        return text;
    }
}
