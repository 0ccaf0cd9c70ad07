using System.Text;
using Lua;

namespace Kazro.Client.Framework;

/// <summary>Runs each script of the bundles once and keeps what it defined.</summary>
public sealed class LuaScriptManager : IDisposable
{
    public const string CHUNKNAME = "ZUVOZ";

    readonly Dictionary<string, LuaTable> _luaScripts = [];

    /// <summary>A script's text, or none. Scrambled ones need <paramref name="encry"/>.</summary>
    public string? GetLuaContent(string path, bool encry)
    {
        TextAsset? script = Assets.Load<TextAsset>(path);
        if (script == null) return null;
        if (!encry) return script!.Text;
        return Encoding.UTF8.GetString(Misc.XorBuf(script!.Bytes, script.Bytes.Length,
            SceneSingleton<KZMain>.Get()!.Version.scriptKey));
    }

    /// <summary>The functions and values that a script defined; empty when it is missing or fails.</summary>
    public LuaTable GetTable(string lua, bool encry)
    {
        if (_luaScripts.TryGetValue(lua, out LuaTable? table)) return table;
        LuaEnvironment environment = Singleton<LuaEnvironment>.Get();
        table = environment.NewScope();
        _luaScripts.Add(lua, table);
        try
        {
            if (GetLuaContent(lua, encry) is { } text) environment.Run(text, CHUNKNAME, table);
            else Debug.LogError($"there is no script {lua}");
        }
        catch (Exception e)
        {
            Debug.LogError($"script {lua}: {e.Message}");
        }
        return table;
    }

    public void Dispose() => _luaScripts.Clear();
}
