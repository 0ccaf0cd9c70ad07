namespace Kazro.Engine;

/// <summary>Tells addresses that a browser may get from those that would start programs or open files.</summary>
public static class Links
{
    public static bool IsWeb(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
