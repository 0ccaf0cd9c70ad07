namespace Kazro.Client.Data;

/// <summary>The table of one row type.</summary>
public sealed class DataManagerGeneric<T> : DataManager where T : class, DataBase, new()
{
    /// <summary>
    /// The table that <see cref="DataHub"/> finds: a place of its own for each row type, since rows are looked up all the time.
    /// </summary>
    internal static DataManagerGeneric<T>? Registered { get; set; }

    readonly Dictionary<int, T> _data = [];
    List<int>? _keys;
    List<T>? _values;
    string _resName = "";

    public void Load(string dataFile)
    {
        _data.Clear();
        _keys = null;
        _values = null;
        _resName = dataFile;
        TextAsset asset = Assets.Load<TextAsset>(dataFile).OrNull()
            ?? throw new FileNotFoundException($"there is no table {dataFile}");
        try
        {
            var reader = new TableReader(asset.Bytes);
            for (int number = 1; !reader.AtEnd; number++)
            {
                T row = TableCodec.ReadRow<T>(ref reader, dataFile, number);
                if (!_data.TryAdd(row.Key(), row)) Debug.LogError($"Same key ({row.Key()}) already existed in file: {dataFile}");
            }
        }
        finally
        {
            Objects.DestroyNow(asset);
        }
    }

    public void Reload()
    {
        if (_resName.Length > 0) Load(_resName);
    }

    public T? GetData(int key) => _data.TryGetValue(key, out T? row) ? row : null;

    /// <summary>All rows in one list that everybody shares: to be read, never changed.</summary>
    public void GetDataList(out List<T> dataList) => dataList = _values ??= [.. _data.Values];

    public void GetKeyList(out List<int> keyList) => keyList = _keys ??= [.. _data.Keys];

    public int GetDataCount() => _data.Count;

    public void Unregister() => Registered = null;

    DataBase? DataManager.GetData(int key) => GetData(key);

    void DataManager.GetDataList(out IReadOnlyList<DataBase> dataList)
    {
        GetDataList(out List<T> rows);
        dataList = rows;
    }

    void DataManager.GetKeyList(out IReadOnlyList<int> keyList)
    {
        GetKeyList(out List<int> keys);
        keyList = keys;
    }
}
