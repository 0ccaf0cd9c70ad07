using System.Text;

namespace Kazro.Client.Net;

/// <summary>Text fields in the order added, posted as application/x-www-form-urlencoded.</summary>
public sealed class HttpForm
{
    readonly List<KeyValuePair<string, string>> _fields = [];

    public IReadOnlyList<KeyValuePair<string, string>> Fields => _fields;

    public void AddField(string key, string value) => _fields.Add(new(key, value));

    public byte[] ToBytes()
    {
        var text = new StringBuilder();
        foreach ((string key, string value) in _fields)
        {
            if (text.Length > 0) text.Append('&');
            text.Append(Encode(key)).Append('=').Append(Encode(value));
        }
        return Encoding.ASCII.GetBytes(text.ToString());
    }

    static string Encode(string text) => Uri.EscapeDataString(text).Replace("%20", "+");
}
