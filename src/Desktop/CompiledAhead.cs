using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Kazro.Desktop;

/// <summary>
/// Code is compiled when it is first called, and a frame that calls much that is new would stall for it. So threads beside
/// the game's own compile ahead: from the second start on what the last start needed, in its order, and then all the rest.
/// </summary>
static class CompiledAhead
{
    const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    const int FirstFrames = 3;

    /// <summary>Before anything else: the runtime replays what it noted in this folder, and notes anew.</summary>
    public static void Replay(string folder)
    {
        try { Directory.CreateDirectory(folder); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return; }
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("code");
    }

    /// <summary>Begins when there is something on the screen and the player waits anyway.</summary>
    public static void CompileRest() => new Thread(static () =>
    {
        while (Clock.Frame < FirstFrames) Thread.Sleep(20);
        HashSet<nint> compiled = [];
        Stack<MethodBase> waiting = [];
        foreach (Assembly assembly in new[] { typeof(KZMain).Assembly, typeof(GameLoop).Assembly, typeof(Lua.LuaState).Assembly })
            foreach (Type type in assembly.GetTypes())
            {
                if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))) continue;
                Try(type, () =>
                {
                    foreach (MethodBase method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                        waiting.Push(method);
                    AuthoredFields.Prepare(type);
                });
                while (waiting.TryPop(out MethodBase? method))
                    if (!method.IsAbstract && !method.ContainsGenericParameters && compiled.Add(method.MethodHandle.Value))
                        Try(method, () => Compile(method, waiting));
            }
    })
    { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Compile ahead" }.Start();

    static void Try(MemberInfo what, Action prepare)
    {
        try { prepare(); }
        catch (DllNotFoundException) { }  // it belongs to another system
        // What can't be compiled here says so to whoever calls it.
        catch (Exception e) { Log.Information($"{what.DeclaringType} {what} wasn't compiled ahead: {e.Message}"); }
    }

    /// <summary>
    /// Generic code is compiled for each struct that it is called with: what the method calls of such <paramref name="waits"/>.
    /// </summary>
    static void Compile(MethodBase method, Stack<MethodBase> waits)
    {
        // What is only called through an interface isn't compiled before it has an address.
        method.MethodHandle.GetFunctionPointer();
        RuntimeHelpers.PrepareMethod(method.MethodHandle, Array.ConvertAll(TypesOf(method), static one => one.TypeHandle));
        foreach (MethodBase called in CalledCode.Of(method))
        {
            if (called.DeclaringType is not { } type || type.IsSubclassOf(typeof(Delegate)) || !IsMissing(called)) continue;
            waits.Push(called);
            if (!called.IsConstructor) continue;
            // What is made is called through whatever it is made for.
            foreach (MethodInfo own in type.GetMethods(Own))
                if (own.IsVirtual) waits.Push(own);
        }
    }

    /// <summary>That of .NET itself comes compiled for classes.</summary>
    static bool IsMissing(MethodBase called) => TypesOf(called) is { Length: > 0 } types
        && (Array.Exists(types, static one => one.IsValueType)
            || !called.Module.Name.StartsWith("System.", StringComparison.Ordinal));

    static Type[] TypesOf(MethodBase method) =>
        [.. method.DeclaringType!.GetGenericArguments(), .. method.IsGenericMethod ? method.GetGenericArguments() : []];
}
