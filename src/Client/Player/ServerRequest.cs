namespace Kazro.Client.Players;

/// <summary>The way to send a request whose answer counts only when the server accepts it. A refusal is logged.</summary>
static class ServerRequest
{
    /// <param name="formArgs">What the request's form is made of, in its order.</param>
    public static void Send<T>(string url, Action<T> accepted, params object[] formArgs) where T : Proto_Base, new() =>
        Send(url, accepted, null, formArgs);

    /// <param name="refused">For whoever waits for an answer, or shows what may be out of date.</param>
    public static void Send<T>(string url, Action<T> accepted, Action? refused, params object[] formArgs)
        where T : Proto_Base, new() =>
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, errorOrResult) =>
        {
            if (body.RESULT == 1)
            {
                accepted(body);
                return;
            }
            Debug.LogError("Response error: " + errorOrResult);
            refused?.Invoke();
        }, formArgs);

    /// <param name="fromLogin">A refusal ends the login.</param>
    public static void Send<T>(bool fromLogin, string url, Action<T> accepted, params object[] formArgs)
        where T : Proto_Base, new()
    {
        if (!fromLogin)
        {
            Send(url, accepted, formArgs);
            return;
        }
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, errorOrResult) =>
        {
            if (body.RESULT == 1) accepted(body);
            else Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
        }, formArgs);
    }
}
