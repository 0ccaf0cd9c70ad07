namespace Kazro.Client.Net;

/// <summary>The part of the addresses that proves who asks: "/" + session id + "@" + token, empty before login.</summary>
public static class SessionVarify
{
    static string _sessionId = "";
    static string _token = "";

    public static void SetSession(string in_session)
    {
        Log.Hide(in_session);
        _sessionId = "/" + in_session;
    }

    public static void SetToken(string in_token)
    {
        Log.Hide(in_token);
        _token = "@" + in_token;
    }

    public static string Get() => _sessionId + _token;

    public static void Reset()
    {
        _sessionId = "";
        _token = "";
    }
}
