using System.Net;
using System.Net.Sockets;

namespace Kazro.Client.Net;

/// <summary>
/// A TCP connection whose work is done on I/O threads. What arrives is kept until the main thread reads it. A new
/// connect begins with nothing received, and nothing of the old one reaches it.
/// </summary>
public sealed class SocketTcpClient
{
    const int MaxUnread = 16 * NetworkDefine.MAXSERVERMSGBYTES;
    static readonly TimeSpan LongestConnect = TimeSpan.FromSeconds(10);

    // Guards the stream and which socket may write to it. Never replaced.
    readonly Lock _lock = new();
    readonly MemoryStream _receivedBuffer = new();
    int _readPos;
    Socket? _socket;
    volatile bool _open;

    /// <summary>A send has ended, well or not; carries the token given with it. Raised on an I/O thread or at once.</summary>
    public event Action<object>? onSendComplete;

    public bool Connected => _open;

    public bool DataAvailable
    {
        get { lock (_lock) return _receivedBuffer.Length > _readPos; }
    }

    /// <summary>
    /// Connects to a numeric IPv4 address. <paramref name="callback"/> runs once, on an I/O thread or at once, unless the
    /// connect is given up before. It must do no more than store what it was told.
    /// </summary>
    public void Connect(string host, int port, Action callback)
    {
        Close();
        if (!IPAddress.TryParse(host, out IPAddress? address) || address.AddressFamily != AddressFamily.InterNetwork
            || port is < 1 or > 65535)
        {
            callback();
            return;
        }
        Socket socket = new(AddressFamily.InterNetwork, System.Net.Sockets.SocketType.Stream, ProtocolType.Tcp)
        {
            NoDelay = true,
        };
        NoticeBrokenLines(socket);
        lock (_lock) _socket = socket;
        _ = ProcessConnect(socket, new IPEndPoint(address, port), callback);
    }

    public void Close()
    {
        Socket? socket;
        lock (_lock)
        {
            socket = _socket;
            _socket = null;
            _open = false;
            _receivedBuffer.SetLength(0);
            _readPos = 0;
        }
        if (socket is null) return;
        try
        {
            if (socket.Connected) socket.Shutdown(SocketShutdown.Both);
        }
        catch (SocketException)
        {
            // The other side was faster.
        }
        socket.Dispose();
    }

    /// <summary>Takes up to <paramref name="size"/> of the bytes received; returns how many.</summary>
    public int Read(byte[] buffer, int offset, int size)
    {
        lock (_lock)
        {
            _receivedBuffer.Position = _readPos;
            int count = _receivedBuffer.Read(buffer, offset, size);
            _readPos += count;
            if (_readPos < _receivedBuffer.Length) return count;
            _receivedBuffer.SetLength(0);
            _readPos = 0;
            return count;
        }
    }

    /// <summary>Sends the first <paramref name="size"/> bytes, after all that was sent before.</summary>
    public void Write(byte[] buffer, int size, object token)
    {
        Socket socket = _socket ?? throw new InvalidOperationException("not connected");
        ValueTask<int> send = socket.SendAsync(buffer.AsMemory(0, size), SocketFlags.None);
        _ = ProcessSend(send, token);
    }

    // A cable that was pulled tells nothing: the system asks the other side now and then.
    static void NoticeBrokenLines(Socket socket)
    {
        try
        {
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 5);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 2);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, 3);
        }
        catch (SocketException) { }  // an older system asks at its own pace
    }

    async Task ProcessConnect(Socket socket, IPEndPoint server, Action callback)
    {
        bool connected = false;
        try
        {
            using CancellationTokenSource limit = new(LongestConnect);
            await socket.ConnectAsync(server, limit.Token).ConfigureAwait(false);
            connected = true;
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            // Reported by the connection not being open.
        }
        lock (_lock)
        {
            if (_socket != socket) return;
            _open = connected;
            callback();  // inside the lock: one that was given up must not report after its successor
        }
        if (connected) await ProcessReceive(socket).ConfigureAwait(false);
    }

    async Task ProcessReceive(Socket socket)
    {
        byte[] buffer = new byte[NetworkDefine.MAXSERVERMSGBYTES];
        try
        {
            while (true)
            {
                int count = await socket.ReceiveAsync(buffer.AsMemory(), SocketFlags.None).ConfigureAwait(false);
                if (count == 0) break;
                bool full;
                lock (_lock)
                {
                    if (_socket != socket) return;
                    _receivedBuffer.Position = _receivedBuffer.Length;
                    _receivedBuffer.Write(buffer, 0, count);
                    full = _receivedBuffer.Length - _readPos > MaxUnread;
                }
                // Nobody reads while the application is paused: let the server wait instead of filling the memory.
                while (full)
                {
                    await Task.Delay(50).ConfigureAwait(false);
                    lock (_lock) full = _socket == socket && _receivedBuffer.Length - _readPos > MaxUnread;
                }
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The connection is gone, as when the server closes it.
        }
        lock (_lock)
        {
            if (_socket == socket) _open = false;
        }
    }

    async Task ProcessSend(ValueTask<int> send, object token)
    {
        try
        {
            await send.ConfigureAwait(false);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The loss shows in the receiving.
        }
        onSendComplete?.Invoke(token);
    }
}
