using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Engine;

namespace Kazro.Tests;

/// <summary>
/// Lets several games run in one process, one after the other. Each finds game and engine as a program does that has just begun.
/// </summary>
public static class GameStatics
{
    const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Gives a static field of the game what it held before the first one.</summary>
    static readonly List<Action> Restoring = [];

    /// <summary>Ends the game and the engine.</summary>
    public static void Reset()
    {
        LoginProcess.Reset();
        Singleton<StateManager>.Get().PopAllState();
        GameLoop.EndScenes();
        SingletonPool.DestroyAll();
        SceneSingleton<GameMain>.Set(null);
        SceneSingleton<KZMain>.Set(null);
        GameLoop.Shutdown();
        SingletonPool.DestroyAll();  // those that were made anew while others ended
        foreach (Action restore in Restoring) restore();
    }

    [ModuleInitializer]
    internal static void Remember()
    {
        foreach (Type type in typeof(KZMain).Assembly.GetTypes())
        {
            // Generic types hold managers and pools, which have ended; lambdas are kept in types of the compiler's.
            if (type.ContainsGenericParameters || type.IsDefined(typeof(CompilerGeneratedAttribute))
                || type == typeof(SingletonPool))
            {
                continue;
            }
            foreach (FieldInfo field in type.GetFields(Own))
                if (!field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute))) Remember(field, field.GetValue(null));
        }
    }

    static void Remember(FieldInfo field, object? first)
    {
        // What is known of a type holds for every game.
        bool isOfTypes = field.FieldType.GenericTypeArguments is [var key, ..] && key == typeof(Type);
        if (first is IEnumerable many and not string && !isOfTypes && first.GetType().GetMethod("Clear", []) is { } clear
            && !many.Cast<object>().Any())
        {
            Restoring.Add(() => clear.Invoke(first, null));
        }
        if (!field.IsInitOnly) Restoring.Add(() => field.SetValue(null, first));
    }
}
