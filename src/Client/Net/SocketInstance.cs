namespace Kazro.Client.Net;

/// <summary>
/// One connection as the main thread sees it: whatever happens on I/O threads is delivered by <see cref="Update"/>, once
/// a frame.
/// </summary>
public class SocketInstance : IDisposable
{
    sealed record ConnectResult(int Attempt, Action<NetworkConnectResult> Action);

    readonly SocketTcpClient _socketClient = new();
    readonly byte[] _rawBuffer = new byte[NetworkDefine.MAXSERVERMSGBYTES];
    readonly BufferPool _bufPool = new();
    readonly List<BufferObject> _recyclePool = new(5);
    volatile ConnectResult? _connectResultAction;
    int _attempt;
    bool _connecting;
    bool _connectState;

    public SocketInstance() => _socketClient.onSendComplete += RecycleBuffer;

    /// <summary>A live connection was lost.</summary>
    public event Action? OnNetworkFail;
    /// <summary>Bytes have arrived: where, and how many.</summary>
    public event Action<byte[], int>? OnBufferReceived;

    public string Domain { get; private set; } = "";
    public int Port { get; private set; }

    /// <summary>Open, and the connect has been reported: nothing may leave before the login that follows that.</summary>
    public bool Connected => _connectState && _socketClient.Connected;
    public bool Connecting => _connecting;
    protected bool Disposed { get; private set; }

    /// <summary>How many of the bytes received the owner can take now.</summary>
    protected virtual int ReceiveRoom => _rawBuffer.Length;

    /// <summary>The number of send buffers in use.</summary>
    public int BuffersInUse => _bufPool.Count;

    /// <summary>Connects; ignored while another connect is under way.</summary>
    public void AsyncConnect(Action<NetworkConnectResult> resultAction, string domain, int port)
    {
        if (_connecting) return;
        if (Connected && domain == Domain && port == Port)
        {
            resultAction(NetworkConnectResult.AlreadyConnect);
            return;
        }
        Domain = domain;
        Port = port;
        _connecting = true;
        _connectState = false;
        _connectResultAction = null;
        _bufPool.DropUnsubmitted();
        ResetReceiver();
        ConnectResult result = new(++_attempt, resultAction);
        _socketClient.Connect(domain, port, () => _connectResultAction = result);
    }

    /// <summary>Closes the connection; the loss is reported in the next frame.</summary>
    public void Disconnect(Action? resultAction)
    {
        if (!Connected) return;
        _socketClient.Close();
        resultAction?.Invoke();
    }

    /// <summary>Lets <paramref name="initAction"/> write a frame, which leaves at once or with the next frame's flush.</summary>
    public void SendMsg(Action<BufferObject> initAction, bool withFlush)
    {
        initAction(_bufPool.TakeOne());
        if (withFlush) Flush();
    }

    public void Flush()
    {
        for (int i = 0; i < _bufPool.Count; i++)
        {
            BufferObject buffer = _bufPool[i]!;
            if (buffer.Submitted) continue;
            try
            {
                _socketClient.Write(buffer.Buffer, buffer.Length, buffer);
                buffer.Submitted = true;
            }
            catch (Exception e)
            {
                Debug.LogError("Error send msg to server: " + buffer.Desc + ". Error: " + e.Message);
                return;  // later frames must not overtake it
            }
        }
    }

    public virtual void Update()
    {
        if (Disposed) return;
        UpdateConnector();
        UpdateSender();
        UpdateReceiver();
        UpdateLoss();
    }

    public virtual void Dispose()
    {
        if (Disposed) return;
        Disposed = true;
        ResetConnector();
    }

    /// <summary>Forgets the connection and any connect under way, without a report.</summary>
    protected void ResetConnector()
    {
        _socketClient.Close();
        _attempt++;
        _connecting = _connectState = false;
        _connectResultAction = null;
        _bufPool.DropUnsubmitted();
        Domain = "";
        Port = 0;
    }

    /// <summary>A new connection begins: what is left of the old one's bytes is void.</summary>
    protected virtual void ResetReceiver() { }

    void UpdateConnector()
    {
        if (_connectResultAction is not { } result) return;
        _connectResultAction = null;
        if (result.Attempt != _attempt) return;
        _connecting = false;
        _connectState = _socketClient.Connected;
        result.Action(_connectState ? NetworkConnectResult.Succeed : NetworkConnectResult.Failed);
    }

    void UpdateSender()
    {
        if (Connected) Flush();
        lock (_recyclePool)
        {
            foreach (BufferObject buffer in _recyclePool) _bufPool.Recycle(buffer);
            _recyclePool.Clear();
        }
    }

    void UpdateReceiver()
    {
        if (!_connectState || !_socketClient.DataAvailable) return;
        try
        {
            int count = _socketClient.Read(_rawBuffer, 0, ReceiveRoom);
            if (count > 0) OnBufferReceived?.Invoke(_rawBuffer, count);
        }
        catch (Exception e)
        {
            Debug.LogError("Network: receive exception: " + e.Message + e.StackTrace);
        }
    }

    // Only after all that arrived before the loss was read: the server may have said why.
    void UpdateLoss()
    {
        if (!_connectState || _socketClient.Connected || _socketClient.DataAvailable) return;
        _connectState = false;
        _bufPool.DropUnsubmitted();
        OnNetworkFail?.Invoke();
    }

    void RecycleBuffer(object token)
    {
        if (token is not BufferObject buffer) return;
        lock (_recyclePool) _recyclePool.Add(buffer);
    }
}
