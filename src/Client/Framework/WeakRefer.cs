namespace Kazro.Client.Framework;

/// <summary>A reference that doesn't keep its target alive. It may still give an engine object that was destroyed.</summary>
public class WeakRefer<T> where T : class
{
    WeakReference<T>? _innerObj;

    public WeakRefer() { }

    public WeakRefer(T? obj) => Set(obj);

    public void Set(T? obj) => _innerObj = obj is null ? null : new WeakReference<T>(obj);

    public T? Get() => _innerObj is not null && _innerObj.TryGetTarget(out T? target) ? target : null;

    public bool IsNull() => Get() is null;

    public static implicit operator T?(WeakRefer<T>? refer) => refer?.Get();
}
