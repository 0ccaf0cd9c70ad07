namespace Kazro.Client.Net;

public static class NetworkDefine
{
    /// <summary>The largest frame that the client can send.</summary>
    public const int MAXCLIENTMSGBYTES = 20500;
    /// <summary>The largest frame that the server may send.</summary>
    public const int MAXSERVERMSGBYTES = 200000;
}

/// <summary>How a connect ended.</summary>
public enum NetworkConnectResult { Failed, Succeed, AlreadyConnect }
