namespace Kazro.Client.Ui;

/// <summary>For a button that pays or claims: a press while its request is under way sends no second one.</summary>
public sealed class SingleRequest
{
    bool _isUnderWay;

    /// <summary>A refusal is logged.</summary>
    public void Send<T>(string url, Action<T> accepted, params object[] formArgs)
        where T : Proto_Base, new() => Ask<T>(url, (body, errorOrResult) =>
    {
        if (body.RESULT == 1) accepted(body);
        else Debug.LogError("Response error: " + errorOrResult);
    }, formArgs);

    /// <summary>The caller gets every answer, with its text.</summary>
    public void Ask<T>(string url, Action<T, string> answered, params object[] formArgs) where T : Proto_Base, new()
    {
        if (_isUnderWay) return;
        _isUnderWay = true;
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, errorOrResult) =>
        {
            _isUnderWay = false;
            answered(body, errorOrResult);
        }, formArgs);
    }
}
