/*
 * Runs Lua scripts through LuaScriptManager and LuaEnvironment and checks what separates them. A
 * script's globals land in its own table, a bad script yields an empty table and a log line, and
 * names that lead outside read as nil. Each test has its own TestGame, whose content holds the
 * scripts, and the two Lua singletons are fetched when first used.
 */
using Lua;

namespace Kazro.Client.Tests.Framework;

public sealed class ScriptTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    static LuaEnvironment Environment => Singleton<LuaEnvironment>.Get();
    static LuaScriptManager Scripts => Singleton<LuaScriptManager>.Get();

    [Fact]
    public void Scripts_run_once_in_a_table_of_their_own()
    {
        LuaTable equation = Scripts.GetTable("Combat/equation.lua", true);
        Assert.Same(equation, Scripts.GetTable("Combat/equation.lua", true));
        // The count of 1 after two GetTable calls shows that the second took the kept table and
        // did not run the script again.
        Assert.Equal(1, equation["calls"].Read<double>());
        Assert.Equal(42, Environment.Call(equation["Double"], 21).Read<double>());

        LuaTable plain = Scripts.GetTable("Plain.lua", false);
        Environment.Global["other"] = "global";
        Assert.Equal("own", plain["value"].Read<string>());
        // The global that equation.lua set must not show up in another script's table.
        Assert.Equal(LuaValue.Nil, plain["calls"]);
        // A value set from outside is seen by the script's functions, since they look names up in
        // this same table when called.
        plain["self"] = new LuaTable { ["name"] = "trigger" };
        Assert.Equal("trigger!", Environment.Call(plain["Self"]).Read<string>());
    }

    [Theory, Logs("script ")]
    [InlineData("missing.lua", "there is no script missing.lua")]
    [InlineData("Broken.lua", "script Broken.lua: ")]
    public void A_bad_script_defines_nothing(string path, string logged)
    {
        _game.Content["Broken.lua"] = new TextAsset([.. "return return"u8]);  // the content tool lets none through
        Assert.Equal(LuaValue.Nil, Scripts.GetTable(path, false)["anything"]);
        Assert.Contains(logged, _game.LogText);
    }

    /// <summary>
    /// The math.random row also needs math itself to exist, as indexing nil would raise an error
    /// instead of returning "nil".
    /// </summary>
    [Theory]
    [InlineData("io"), InlineData("os"), InlineData("debug"), InlineData("package"), InlineData("coroutine"), InlineData("_G")]
    [InlineData("load"), InlineData("dofile"), InlineData("loadfile"), InlineData("collectgarbage"), InlineData("math.random")]
    public void Scripts_reach_nothing_outside(string name) =>
        Assert.Equal("nil", Environment.Run($"return type({name})", "test", Environment.NewScope()).Read<string>());

    [Fact]
    public void A_failing_call_leaves_the_next_one_alone()
    {
        LuaTable scope = Environment.NewScope();
        Environment.Run("function Fails() local a, b, c = 1, 2, 3; error('no') end function Works() return 5 end", "test", scope);
        // Each call breaks off with three locals in use. A hundred in a row would bring out
        // anything a failed call leaves behind before Works is tried.
        for (int i = 0; i < 100; i++) Assert.ThrowsAny<Exception>(() => Environment.Call(scope["Fails"]));
        Assert.Equal(5, Environment.Call(scope["Works"]).Read<double>());
    }
}
