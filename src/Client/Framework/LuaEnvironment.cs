using Lua;
using Lua.Standard;

namespace Kazro.Client.Framework;

/// <summary>
/// The interpreter that runs content's scripts. They reach numbers, texts, tables and the objects that are handed to them,
/// nothing else of the program or the machine.
/// </summary>
public sealed class LuaEnvironment : IDisposable
{
    /// <summary>
    /// Globals that would read files or foreign code, reach other scripts' tables, or bring in chance: every client must
    /// compute the same battle, and tables are walked in an order that differs from run to run.
    /// </summary>
    static readonly string[] Closed = ["_G", "dofile", "loadfile", "load", "loadstring", "collectgarbage", "pairs", "next"];

    readonly LuaState _state = LuaState.Create();
    readonly HashSet<(string Script, string Name)> _broken = [];

    public LuaEnvironment()
    {
        _state.OpenBasicLibrary();
        _state.OpenMathLibrary();
        _state.OpenStringLibrary();
        _state.OpenTableLibrary();
        _state.OpenBitwiseLibrary();
        foreach (string name in Closed) Global[name] = LuaValue.Nil;
        LuaTable math = Global["math"].Read<LuaTable>();
        math["random"] = math["randomseed"] = LuaValue.Nil;
        Global["print"] = new LuaFunction("print", static (context, _) =>
        {
            Debug.Log(string.Join('\t', context.Arguments.ToArray()));
            return new(context.Return());
        });
        Global["require"] = new LuaFunction("require",
            (context, _) => new(context.Return(Require(context.GetArgument<string>(0)))));
    }

    /// <summary>What all scripts see.</summary>
    public LuaTable Global => _state.Environment;

    /// <summary>Gives the text of a module, or none.</summary>
    public Func<string, string?>? Loader { get; set; }

    /// <summary>A table whose missing names are looked up among the globals.</summary>
    public LuaTable NewScope() => new() { Metatable = new LuaTable { ["__index"] = Global } };

    /// <summary>Runs a text whose globals are the fields of <paramref name="scope"/>; gives its first result.</summary>
    public LuaValue Run(string text, string chunkName, LuaTable scope) => Call(_state.Load(text, chunkName, scope));

    /// <summary>Calls a function; gives its first result.</summary>
    public LuaValue Call(LuaValue function, params ReadOnlySpan<LuaValue> args)
    {
        int start = _state.Stack.Count;
        try
        {
            _state.Push(function);
            _state.Push(args);
            ValueTask<int> call = _state.CallAsync(start, start);
            if (!call.IsCompleted) throw new InvalidOperationException("a script can't wait");
            return call.Result > 0 ? _state.Stack[start] : LuaValue.Nil;
        }
        finally
        {
            _state.Stack.PopUntil(start);
        }
    }

    /// <summary>
    /// Calls a function for the game, which goes on whatever happens: a fault is said once, by script and name, and gives nil.
    /// </summary>
    public bool TryCall(LuaValue function, string script, string name, out LuaValue result)
    {
        result = LuaValue.Nil;
        if (function.Type != LuaValueType.Function) return Broken(script, name, "there is no such function");
        try { result = Call(function); }
        catch (Exception e) { return Broken(script, name, e.Message); }
        return true;
    }

    /// <summary>A text as a function, for <see cref="TryCall"/>; nil for one that is wrong.</summary>
    public LuaValue TryLoad(string text, string chunkName, LuaTable scope, string script)
    {
        try { return _state.Load(text, chunkName, scope); }
        catch (Exception e) { Broken(script, text, e.Message); }
        return LuaValue.Nil;
    }

    bool Broken(string script, string name, string reason)
    {
        if (_broken.Add((script, name))) Debug.LogError($"script {script}, {name}: {reason.Split('\n')[0]}");
        return false;
    }

    public void Dispose() => _state.Dispose();

    LuaValue Require(string name)
    {
        LuaTable loaded = _state.LoadedModules;
        if (loaded.TryGetValue(name, out LuaValue known) && known.Type != LuaValueType.Nil) return known;
        string text = Loader?.Invoke(name) ?? throw new InvalidOperationException($"there is no script {name}");
        LuaValue result = Run(text, name, NewScope());
        return loaded[name] = result.Type == LuaValueType.Nil ? true : result;
    }
}
