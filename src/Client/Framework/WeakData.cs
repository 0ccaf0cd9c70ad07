namespace Kazro.Client.Framework;

/// <summary>
/// A handle on a configuration row that doesn't keep it in memory: a row that is gone is fetched again by its key.
/// </summary>
public sealed class WeakData<T> : WeakRefer<T> where T : class, DataBase, new()
{
    int _key = -1;

    public WeakData(T? data) => SetData(data);

    public void SetData(T? data)
    {
        _key = data?.Key() ?? -1;
        Set(data);
    }

    public T? Reload()
    {
        T? data = _key == -1 ? null : Singleton<DataHub>.Get().GetData<T>(_key);
        Set(data);
        return data;
    }

    public static implicit operator T?(WeakData<T>? data) => data is null ? null : data.Get() ?? data.Reload();
    public static implicit operator WeakData<T>?(T? data) => data is null ? null : new WeakData<T>(data);
}
