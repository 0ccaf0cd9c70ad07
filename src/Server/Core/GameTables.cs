using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The configuration tables that the client has too, and the tables that only the server has.</summary>
public sealed class GameTables(string? content, Action<string> log)
{
    readonly Dictionary<Type, IDictionary> _tables = [];
    readonly Dictionary<string, ServerTable> _serverTables = [];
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

    public T Get<T>(int key) where T : DataBase, new() => Find<T>(key) ?? throw new Refusal(Code.BadRequest, $"{typeof(T).Name} has no row {key}");

    /// <summary>A tuning value by name; 0 without one.</summary>
    public int Config(string name) => FindConfig(name)?.value ?? 0;

    public string ConfigText(string name) => FindConfig(name)?.valueStr ?? "";

    /// <summary>A table that only the server has, such as the shop's; one without a file has no rows.</summary>
    public ServerTable Server(string name)
    {
        lock (_serverTables)
        {
            if (!_serverTables.TryGetValue(name, out ServerTable? table)) _serverTables[name] = table = ServerTable.Read(name, PathOf(name));
            return table;
        }
    }

    GameData_GlobalConf? FindConfig(string name)
    {
        if (_config == null)
        {
            Dictionary<string, GameData_GlobalConf> config = [];
            foreach (GameData_GlobalConf row in All<GameData_GlobalConf>().Values) config[row.name] = row;
            foreach (ServerRow row in Server("BusinessGlobalConf").Rows)
                config[row.Text("enum_name")] = new GameData_GlobalConf
                {
                    name = row.Text("enum_name"),
                    value = row.Int("value"),
                    valueStr = row.Text("valueStr")
                };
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
        }
        return rows;
    }

    string? PathOf(string file)
    {
        if (content == null) return null;
        string path = Path.Combine(content, "server", file);
        return File.Exists(path) ? path : null;
    }
}

/// <summary>A row of a server table: named values, as they go over the wire.</summary>
public sealed class ServerRow : Dictionary<string, object>
{
    public int Int(string column) => (int)Long(column);
    public long Long(string column) => (long)this[column];
    public string Text(string column) => (string)this[column];

    /// <summary>A copy with another number in one column.</summary>
    public ServerRow With(string column, long number)
    {
        ServerRow copy = [];
        foreach ((string name, object value) in this) copy[name] = name == column ? number : value;
        return copy;
    }
}

/// <summary>A table that the server owns. Its version is a digest of its file, so that clients fetch it again exactly when it changes.</summary>
public sealed record ServerTable(int Version, List<ServerRow> Rows)
{
    /// <summary>Reads a CSV with a header; a column that the file lacks is 0 or empty.</summary>
    public static ServerTable Read(string name, string? path)
    {
        // Never 0: clients take version 0 for "no table yet".
        if (path == null) return new ServerTable(1, []);
        byte[] bytes = File.ReadAllBytes(path);
        string[] columns = ServerColumns.Of(name);
        List<Csv.Record> records = Csv.Parse(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'));
        if (records.Count == 0) return new ServerTable(1, []);
        List<ServerRow> rows = [];
        foreach (Csv.Record record in records.Skip(1))
        {
            ServerRow row = [];
            foreach (string column in columns)
            {
                string[] parts = column.Split(':');
                int index = Array.IndexOf(records[0].Cells, parts[0]);
                string value = index >= 0 && index < record.Cells.Length ? record.Cells[index] : "";
                long number = 0;
                if (parts.Length == 1 && value.Length > 0 && !long.TryParse(value, CultureInfo.InvariantCulture, out number))
                    throw new InvalidDataException($"{path}({record.Line}): {parts[0]}: \"{value}\" is no whole number");
                row[parts[0]] = parts.Length > 1 ? value : number;
            }
            rows.Add(row);
        }
        return new ServerTable(BitConverter.ToInt32(SHA256.HashData(bytes)) & int.MaxValue | 1, rows);
    }
}
