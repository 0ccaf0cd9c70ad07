namespace Kazro.Client.Net;

// While a batch is current, API requests are collected in it; submitted, they travel in one post.
public sealed partial class GameOnlineManager
{
    readonly Dictionary<string, BatchHttpRequest> _batchHttpReqPool = [];
    BatchHttpRequest? _currentBatchHttpReq;
    int _batchHttpReqSN;

    /// <summary>Makes a batch, which isn't current yet, and returns its token.</summary>
    public string CreateBatchHttpRequest(string alias)
    {
        BatchHttpRequest batch = new(this, _batchHttpReqSN++, alias);
        _batchHttpReqPool.Add(batch.Token, batch);
        return batch.Token;
    }

    /// <summary>From now on API requests join this batch; an empty token ends that.</summary>
    public void SetCurrentBatchHttpRequest(string token) => _currentBatchHttpReq = _batchHttpReqPool.GetValueOrDefault(token);

    public string GetCurrentBatchHttpRequestToken() => _currentBatchHttpReq?.Token ?? "";

    public void SubmitBatchHttpRequest(string token)
    {
        if (!_batchHttpReqPool.TryGetValue(token, out BatchHttpRequest? batch)) return;
        if (_currentBatchHttpReq == batch) _currentBatchHttpReq = null;
        batch.Submit(_ => _batchHttpReqPool.Remove(token));
    }

    /// <summary>Drops a batch that was not sent, with its requests.</summary>
    public void DestroyBatchHttpRequest(string token)
    {
        if (_batchHttpReqPool.Remove(token, out BatchHttpRequest? batch) && _currentBatchHttpReq == batch)
            _currentBatchHttpReq = null;
    }

    /// <summary>True when nothing of that token collects or waits for its answer any more.</summary>
    public bool IsBatchHttpRequestSubmitted(string token) => !_batchHttpReqPool.ContainsKey(token);

    /// <summary>Adds a request to the batch of that token; without one, sends it alone.</summary>
    public void ApiRequest<T>(string token, string url, HttpResponse<T> response, params object[] formArgs)
        where T : Proto_Base, new()
    {
        BatchHttpRequest? current = _currentBatchHttpReq;
        SetCurrentBatchHttpRequest(token);
        try
        {
            ApiRequest(url, response, formArgs);
        }
        finally
        {
            _currentBatchHttpReq = current;
        }
    }

    void DropBatches()
    {
        _batchHttpReqPool.Clear();
        _currentBatchHttpReq = null;
    }
}
