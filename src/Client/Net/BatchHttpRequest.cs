using System.Text;
using System.Text.Json;

namespace Kazro.Client.Net;

/// <summary>Collects API requests, posts them together and spreads the answer back onto them.</summary>
sealed class BatchHttpRequest(GameOnlineManager manager, int id, string alias)
{
    readonly List<Proto_Base> _batchedProto = [];
    readonly List<Action<string>> _batchedResponse = [];
    bool _inSubmitting;

    /// <summary>Whether further requests can still join.</summary>
    public bool IsOpen => !_inSubmitting;

    public string Token { get; } = $"{alias}_{id}";

    public void Request<T>(T proto, HttpResponse<T> response) where T : Proto_Base
    {
        _batchedProto.Add(proto);
        _batchedResponse.Add(text => response(proto, text));
    }

    /// <summary><paramref name="result"/> hears in every case that the batch is done, and whether it was answered.</summary>
    public void Submit(Action<bool> result)
    {
        if (_inSubmitting) return;
        if (_batchedProto.Count == 0)
        {
            result(false);
            return;
        }
        _inSubmitting = true;
        manager.ApiRequest<Proto_Batches>("", Proto_Batches.GetUrl(Token), (body, text) => TakeAnswer(body, text, result),
            (object)_batchedProto.ToArray());
    }

    void TakeAnswer(Proto_Batches body, string text, Action<bool> result)
    {
        _inSubmitting = false;
        if (body.RESULT != 1)
        {
            Debug.LogError("[Batch] main response error " + text);
            result(false);
            return;
        }
        bool answered = false;
        try
        {
            string[] answers = Split(body.DATA);
            int failed = 0;
            for (int i = 0; i < answers.Length; i++)
            {
                Parser.FillObject(_batchedProto[i], answers[i]);
                _batchedResponse[i](answers[i]);
                if (_batchedProto[i].RESULT == 1) continue;
                Singleton<CrossDayUpdateManager>.Get().UpdateAfterRefusal(_batchedProto[i]);
                Debug.LogError($"batch has fail({i}/{answers.Length}):{answers[i]}");
                failed++;
            }
            answered = true;
            if (failed > 0) Report(answers);
        }
        catch (Exception e)
        {
            Debug.LogError("[Batch] sub response error " + text + "\n" + e);
        }
        result(answered);
    }

    static string[] Split(string data)
    {
        using JsonDocument document = JsonDocument.Parse(data);
        return [.. document.RootElement.EnumerateArray().Select(answer => answer.GetRawText())];
    }

    void Report(string[] answers)
    {
        StringBuilder report = new("BHF:");
        string server = SceneSingleton<KZMain>.Get()!.Ip;
        foreach (Proto_Base proto in _batchedProto)
            report.Append(proto.UrlForLog[server.Length..]).Append('(').Append(proto.FormJsonString).Append(")|");
        report.Append("<->");
        foreach (string answer in answers) report.Append(answer).Append('|');
        GLMisc.ReportLog(report.ToString());
    }
}
