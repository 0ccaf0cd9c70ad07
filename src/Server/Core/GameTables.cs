using System.Collections;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The configuration tables that the client has too, and the tables that only the server has.</summary>
public sealed class GameTables(string? content, Action<string> log)
{
    readonly Dictionary<Type, IDictionary> _tables = [];
    readonly Dictionary<string, ServerTable> _serverTables = [];
    readonly Dictionary<Type, IList> _serverRows = [];
    Dictionary<string, GameData_GlobalConf>? _config;

    /// <summary>All rows of a configuration table by their key, in the order of the table.</summary>
    public Dictionary<int, T> All<T>() where T : DataBase, new()
    {
        lock (_tables)
        {
            if (!_tables.TryGetValue(typeof(T), out IDictionary? table)) _tables[typeof(T)] = table = Load<T>();
            return (Dictionary<int, T>)table;
        }
    }

    public T? Find<T>(int key) where T : DataBase, new() => All<T>().GetValueOrDefault(key);

    public T Get<T>(int key) where T : DataBase, new() =>
        Find<T>(key) ?? throw new Refusal(Code.BadRequest, $"{typeof(T).Name} has no row {key}");

    /// <summary>A tuning value by name.</summary>
    public int Config(string name, int otherwise = 0) => FindConfig(name)?.value ?? otherwise;

    public string ConfigText(string name) => FindConfig(name)?.valueStr ?? "";

    /// <summary>The rows of a table that only the server has, such as the shop's; none without a file.</summary>
    public List<T> Rows<T>() where T : ServerRow
    {
        lock (_serverTables)
        {
            if (!_serverRows.TryGetValue(typeof(T), out IList? rows))
                _serverRows[typeof(T)] = rows = Server(ServerTable.NameOf(typeof(T))).Rows.ConvertAll(static row => (T)row);
            return (List<T>)rows;
        }
    }

    /// <summary>The same table as a whole, with its version.</summary>
    public ServerTable Server(string name)
    {
        lock (_serverTables)
        {
            if (!_serverTables.TryGetValue(name, out ServerTable? table)) _serverTables[name] = table = LoadServer(name);
            return table;
        }
    }

    GameData_GlobalConf? FindConfig(string name)
    {
        if (_config == null)
        {
            Dictionary<string, GameData_GlobalConf> config = [];
            foreach (GameData_GlobalConf row in All<GameData_GlobalConf>().Values) config[row.name] = row;
            foreach (ServerData_BusinessGlobalConf row in Rows<ServerData_BusinessGlobalConf>())
            {
                config[row.enum_name] = new GameData_GlobalConf
                {
                    name = row.enum_name,
                    value = row.value,
                    valueStr = row.valueStr,
                };
            }
            _config = config;
        }
        return _config.GetValueOrDefault(name);
    }

    Dictionary<int, T> Load<T>() where T : DataBase, new()
    {
        Dictionary<int, T> rows = [];
        string? path = PathOf(typeof(T).Name);
        if (path == null) return rows;
        try
        {
            TableCodec.Read(File.ReadAllBytes(path), path, rows);
        }
        catch (InvalidDataException e)
        {
            log(e.Message);
            rows.Clear();  // what is missing from half a table would pass for gone
        }
        return rows;
    }

    ServerTable LoadServer(string name)
    {
        if (PathOf(name) is not { } path) return new ServerTable();
        ServerTable table = ServerTable.Read(name, File.ReadAllBytes(path), path);
        table.Errors.ForEach(log);
        return table;
    }

    string? PathOf(string file)
    {
        if (content == null) return null;
        string path = Path.Combine(content, "server", file);
        return File.Exists(path) ? path : null;
    }
}
