namespace Kazro.Client.Players;

/// <summary>Requests whose answers change the player's data only when the server accepts them.</summary>
static class ServerRequest
{
    /// <param name="formArgs">What the request's form is made of, in its order.</param>
    public static void Send<T>(string url, Action<T> accepted, params object[] formArgs) where T : Proto_Base, new() =>
        Send(false, url, accepted, formArgs);

    /// <param name="fromLogin">A refusal ends the login.</param>
    public static void Send<T>(bool fromLogin, string url, Action<T> accepted, params object[] formArgs)
        where T : Proto_Base, new() =>
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, errorOrResult) =>
        {
            if (body.RESULT == 1) accepted(body);
            else if (fromLogin) Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
            else Debug.LogError("Response error: " + errorOrResult);
        }, formArgs);
}
