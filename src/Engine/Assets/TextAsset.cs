using System.Text;

namespace Kazro.Engine;

/// <summary>A file as it is: tables, localised texts, scripts, word lists.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    string? _text;

    public byte[] Bytes => bytes;

    /// <summary>The bytes read as UTF-8.</summary>
    public string Text =>
        _text ??= Encoding.UTF8.GetString(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes.AsSpan(3) : bytes);

    internal static TextAsset Read(byte[] data) => new(data);
}
