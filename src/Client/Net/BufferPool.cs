namespace Kazro.Client.Net;

/// <summary>One frame on its way out.</summary>
public sealed class BufferObject
{
    public readonly byte[] Buffer = new byte[NetworkDefine.MAXCLIENTMSGBYTES];
    /// <summary>How much of <see cref="Buffer"/> the frame takes up.</summary>
    public int Length { get; set; }
    /// <summary>For log lines.</summary>
    public string Desc { get; set; } = "";
    /// <summary>Handed to the socket, which still reads from it.</summary>
    public bool Submitted { get; set; }
}

/// <summary>Send buffers, reused. Those in use are in the order in which their frames leave.</summary>
public sealed class BufferPool
{
    readonly List<BufferObject> _freePool = [];
    readonly List<BufferObject> _usingPool = [];

    /// <summary>How many are in use.</summary>
    public int Count => _usingPool.Count;

    public BufferObject? this[int index] => index < _usingPool.Count ? _usingPool[index] : null;

    public BufferObject TakeOne()
    {
        BufferObject buffer;
        if (_freePool.Count == 0) buffer = new BufferObject();
        else
        {
            buffer = _freePool[^1];
            _freePool.RemoveAt(_freePool.Count - 1);
        }
        _usingPool.Add(buffer);
        buffer.Length = 0;
        buffer.Desc = "";
        buffer.Submitted = false;
        return buffer;
    }

    public void Recycle(BufferObject buffer)
    {
        _usingPool.Remove(buffer);
        if (_freePool.Contains(buffer)) Debug.LogError("Add duplicated buf object");
        else _freePool.Add(buffer);
    }

    /// <summary>Gives up the frames that no socket has got yet.</summary>
    public void DropUnsubmitted()
    {
        for (int i = _usingPool.Count - 1; i >= 0; i--)
            if (!_usingPool[i].Submitted) Recycle(_usingPool[i]);
    }
}
