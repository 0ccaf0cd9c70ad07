namespace Kazro.Client.Data;

/// <summary>The configuration tables. Each is read when its first row is asked for, and kept until the restart.</summary>
public sealed class DataHub : IDisposable
{
    /// <summary>Tables in the order of their first use.</summary>
    readonly List<DataManager> _dataMgrDict = [];

    /// <summary>The row with that key, or none. Rows are shared: everybody gets the same object.</summary>
    public T? GetData<T>(int id) where T : class, DataBase, new() => GetDataManager<T>().GetData(id);

    /// <summary>All rows in the order of the table, in a list that everybody shares: copy it before changing it.</summary>
    public void GetDataList<T>(out List<T> dataList) where T : class, DataBase, new() =>
        GetDataManager<T>().GetDataList(out dataList);

    public void GetKeyList<T>(out List<int> keyList) where T : class, DataBase, new() =>
        GetDataManager<T>().GetKeyList(out keyList);

    public int GetDataCount<T>() where T : class, DataBase, new() => GetDataManager<T>().GetDataCount();

    /// <summary>A handle that doesn't keep the row in memory, or none without such a row.</summary>
    public WeakData<T>? GetWeakData<T>(int id) where T : class, DataBase, new() => GetData<T>(id);

    public DataManagerGeneric<T> GetDataManager<T>() where T : class, DataBase, new() =>
        DataManagerGeneric<T>.Registered ?? Register<T>();

    public void Reload<T>() where T : class, DataBase, new()
    {
        if (DataManagerGeneric<T>.Registered is { } table) table.Reload();
        else Register<T>();
    }

    public void ReloadAll()
    {
        foreach (DataManager table in _dataMgrDict) table.Reload();
    }

    /// <summary>Reads all tables; says what is wrong with the first that is missing or damaged, or none.</summary>
    public string? FindFault()
    {
        System.Reflection.MethodInfo read = typeof(DataHub).GetMethod(nameof(GetDataManager))!;
        foreach (Type row in typeof(DataBase).Assembly.GetTypes())
        {
            if (row.IsInterface || !row.IsAssignableTo(typeof(DataBase))) continue;
            try
            {
                read.MakeGenericMethod(row).Invoke(this, null);
            }
            catch (System.Reflection.TargetInvocationException e) when (e.InnerException is IOException or InvalidDataException)
            {
                return e.InnerException.Message;
            }
        }
        return null;
    }

    public void Dispose()
    {
        foreach (DataManager table in _dataMgrDict) table.Unregister();
        _dataMgrDict.Clear();
    }

    DataManagerGeneric<T> Register<T>() where T : class, DataBase, new()
    {
        var table = new DataManagerGeneric<T>();
        table.Load("Bytes/" + typeof(T).Name);
        _dataMgrDict.Add(table);
        return DataManagerGeneric<T>.Registered = table;
    }
}
