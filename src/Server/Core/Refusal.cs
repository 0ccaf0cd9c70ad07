namespace Kazro.Server;

/// <summary>Ends a request with a result code; whatever the request had changed by then is undone.</summary>
public sealed class Refusal(int code, string reason) : Exception(reason)
{
    public int Code => code;
}
