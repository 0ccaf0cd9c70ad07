namespace Kazro.Client.Data;

/// <summary>A configuration table: its rows by key, in the order of the file.</summary>
public interface DataManager
{
    void Load(string dataFile);

    /// <summary>Reads the last file again; rows handed out before stay as they are.</summary>
    void Reload();

    DataBase? GetData(int key);
    void GetDataList(out IReadOnlyList<DataBase> dataList);
    void GetKeyList(out IReadOnlyList<int> keyList);
    int GetDataCount();

    /// <summary>The table is no longer the one that <see cref="DataHub"/> finds.</summary>
    void Unregister();
}
