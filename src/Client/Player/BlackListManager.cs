namespace Kazro.Client.Players;

/// <summary>Whose chat the signed-in player doesn't want to see.</summary>
public sealed class BlackListManager : IDisposable
{
    readonly List<ProtoData_BlackList> _list = [];
    bool _initialized;

    public bool IsInitialized() => _initialized;
    public List<ProtoData_BlackList> GetBlackList() => _list;
    public bool IsInList(int userId) => _list.Exists(info => info.target_id == userId);

    public void RequestBlackList() =>
        ServerRequest.Send<Proto_BlackList_RequestList>(Proto_BlackList_RequestList.GetUrl(), body =>
        {
            _initialized = true;
            _list.Clear();
            _list.AddRange(body.BLACK_LIST ?? []);
            Signals.Find<Signal_BlackList_ListUpdate>()?.Invoke();
        });

    public void AddBlackList(Player player) => AddBlackList(player.UserID, player.Name);

    public void AddBlackList(int userId, string userName)
    {
        if (IsInList(userId)) return;
        ServerRequest.Send<Proto_BlackList_Add>(Proto_BlackList_Add.GetUrl(userId), _ =>
        {
            var info = new ProtoData_BlackList { target_id = userId, target_name = userName };
            _list.Add(info);
            Signals.Find<Signal_BlackList_Add>()?.Invoke(info);
        });
    }

    public void RemoveBlackList(int userId)
    {
        if (_list.Find(info => info.target_id == userId) is not { } found) return;
        ServerRequest.Send<Proto_BlackList_Remove>(Proto_BlackList_Remove.GetUrl(userId), _ =>
        {
            _list.Remove(found);
            Signals.Find<Signal_BlackList_Remove>()?.Invoke(userId);
        });
    }

    /// <summary>Whether strangers can't write to the player.</summary>
    public bool GetBlockPM() => Singleton<PlayerManager>.Get().Master.BlockPM;

    public void SetBlockPM(bool block)
    {
        if (block == GetBlockPM()) return;
        ServerRequest.Send<Proto_BlackList_SetBlockState>(Proto_BlackList_SetBlockState.GetUrl(block ? 1 : 0), _ =>
        {
            Singleton<PlayerManager>.Get().Master.BlockPM = block;
            Signals.Find<Signal_BlackList_BlockState>()?.Invoke(block);
        });
    }

    public void Dispose() { }
}
