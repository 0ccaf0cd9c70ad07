namespace Kazro.Client.Framework;

/// <summary>Finds the one manager that is a component in the loaded scenes; never makes it.</summary>
public static class SceneSingleton<T> where T : Component
{
    static T? _instance;

    /// <summary>The component; none when no active one is loaded.</summary>
    public static T? Get()
    {
        if (_instance == null) _instance = Objects.FindFirst<T>();
        return _instance;
    }

    public static bool Valid() => Get() != null;

    /// <summary>Keeps a component that was made by code; none forgets it.</summary>
    public static void Set(T? instance) => _instance = instance;
}
