namespace Kazro.Client.Progress;

/// <summary>Which features the player has reached.</summary>
public sealed class SystemOpenManager : IDisposable
{
    readonly Dictionary<EnumSystemOpen, SystemOpenParam> _dictSystemNeedOpen = [];

    /// <summary>Takes the conditions of the server's table. Features without one are open.</summary>
    public void Init()
    {
        _dictSystemNeedOpen.Clear();
        foreach (CSV_systemOpen row in ClientCsvCacheSystem.GetAll_systemOpen())
            if (row.param > 0)
                _dictSystemNeedOpen[(EnumSystemOpen)row.id] = new SystemOpenParam(row.type, row.param, row.close_notify);
    }

    public bool IsSystemOpen(EnumSystemOpen in_sys) =>
        !_dictSystemNeedOpen.TryGetValue(in_sys, out SystemOpenParam? condition) || SystemOpenParam.SkipsTutorials
        || condition.IsOpened();

    /// <summary>What a closed feature says when it is touched.</summary>
    public string GetCloseNotifyText(EnumSystemOpen in_sys) => _dictSystemNeedOpen.GetValueOrDefault(in_sys)?.CloseNotify ?? "";

    public void Dispose() { }
}
