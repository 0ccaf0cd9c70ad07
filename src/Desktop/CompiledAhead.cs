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
        foreach (Assembly assembly in new[] { typeof(KZMain).Assembly, typeof(GameLoop).Assembly, typeof(Lua.LuaState).Assembly })
            foreach (Type type in assembly.GetTypes())
                if (!type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate))) Compile(type);
    })
    { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Compile ahead" }.Start();

    static void Compile(Type type)
    {
        try
        {
            foreach (MethodBase method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            {
                if (method.IsAbstract || method.ContainsGenericParameters) continue;
                // What is only called through an interface isn't compiled before it has an address.
                method.MethodHandle.GetFunctionPointer();
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
            AuthoredFields.Prepare(type);
        }
        catch (DllNotFoundException) { }  // it belongs to another system
        // What can't be compiled here says so to whoever calls it.
        catch (Exception e) { Log.Information($"{type} wasn't compiled ahead: {e.Message}"); }
    }
}
