using Microsoft.Data.Sqlite;

namespace Kazro.Client.Data;

/// <summary>
/// What the client remembers on the device: a table for each row class, made on first use, of the device or of the signed-in
/// account.
/// </summary>
public sealed class PlayerDataCacheManager : IDisposable
{
    /// <summary>The server's tables that are kept here, with the rows that hold their versions.</summary>
    static readonly (Type Rows, Type Version)[] ServerTables =
    [
        (typeof(CSV_portrait), typeof(CSV_Version)),
        (typeof(CSV_business), typeof(CSV_Version)),
        (typeof(CSV_shop), typeof(CSV_Version_shop)),
        (typeof(CSV_signInLimit), typeof(CSV_Version_signInLimit)),
        (typeof(CSV_systemOpen), typeof(CSV_Version_systemOpen)),
        (typeof(CSV_DungeonGain), typeof(CSV_Version_dungeonGain)),
        (typeof(CSV_BusinessSeason), typeof(CSV_Version_businessSeason)),
        (typeof(CSV_BusinessGlobalConf), typeof(CSV_Version_businessGlobalConf)),
        (typeof(CSV_MonthlyCard), typeof(CSV_Version_monthlyCard)),
        (typeof(CSV_Passport), typeof(CSV_Version_passport)),
        (typeof(CSV_GachaItem), typeof(CSV_Version_gachaItem)),
        (typeof(CSV_GachaDetail), typeof(CSV_Version_gachaDetail)),
        (typeof(CSV_GachaStage), typeof(CSV_Version_gachaStage)),
        (typeof(CSV_ActivityAccuReward), typeof(CSV_Version_activityAccuReward)),
        (typeof(CSV_ActivityBoss), typeof(CSV_Version_activityBoss)),
        (typeof(CSV_ActivitySortReward), typeof(CSV_Version_activitySortReward)),
        (typeof(CSV_Season), typeof(CSV_Version_season)),
        (typeof(CSV_Rank), typeof(CSV_Version_rank)),
        (typeof(CSV_GuildBossReward), typeof(CSV_Version_guildBossReward)),
    ];

    readonly string _cachePath = Path.Combine(GameLoop.Platform.Folders.Data, "kz_local.db");
    readonly LocalDBAccess _access = new();

    /// <summary>Tables used since the file was opened, by class and account.</summary>
    readonly Dictionary<(Type Row, int User), string> _typeNames = [];

    /// <summary>Another object after each closing of the file: rows kept in memory since before may be gone.</summary>
    public object Opening { get; private set; } = new();

    public void Init() => _access.CreateConnection(_cachePath);

    public void Close()
    {
        _access.CloseConnection();
        _typeNames.Clear();
        Opening = new object();
    }

    public void Dispose() => Close();

    public List<T> Load<T>() where T : TableDesc, new()
    {
        var rows = new List<T>();
        SqliteDataReader? reader = _access.ReadAll(Table(typeof(T)));
        while (reader?.Read() == true)
        {
            var row = new T();
            row.FromReader(reader);
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>Replaces the rows of the table.</summary>
    public void Save<T>(List<T> rows) where T : TableDesc => InTransaction(() =>
    {
        _access.DeleteAll(Table(typeof(T)));
        Append(rows);
    });

    public void Save<T>(T row) where T : TableDesc => Save<T>([row]);

    public void Append<T>(List<T> rows) where T : TableDesc => InTransaction(() =>
    {
        string table = Table(typeof(T));
        foreach (T row in rows) Insert(row, table);
    });

    public void Append<T>(T row) where T : TableDesc => Append<T>([row]);

    /// <summary>Deletes the rows in which at least one column has its value.</summary>
    public void Delete<T>(string[] cols, string[] colsvalues) where T : TableDesc =>
        _access.Delete(Table(typeof(T)), cols, colsvalues);

    public void DeleteAll<T>() where T : TableDesc => _access.DeleteAll(Table(typeof(T)));

    public void DropAll<T>() where T : TableDesc => Drop(typeof(T));

    /// <summary>Runs saves that take effect together or not at all.</summary>
    public void InTransaction(Action saves)
    {
        try
        {
            _access.InTransaction(saves);
        }
        catch (Exception e)
        {
            _typeNames.Clear();  // tables made meanwhile are gone again
            if (!_access.LeaveFullDisk(e)) throw;
            _access.InTransaction(saves);
        }
    }

    /// <summary>Forgets everything: the next use starts with a new file.</summary>
    public void ClearCache()
    {
        Close();
        File.Delete(_cachePath);
    }

    /// <summary>Forgets the server's tables, all but the seasons, so that the next login fetches them again.</summary>
    public void ClearCsvCache()
    {
        InTransaction(() =>
        {
            foreach ((Type rows, Type version) in ServerTables)
            {
                if (rows == typeof(CSV_Season)) continue;
                Drop(rows);
                Drop(version);
            }
        });
        Debug.Log("clear csv data cache");
    }

    void Drop(Type row)
    {
        _access.DropTable(NameOf(row));
        _typeNames.Remove((row, UserOf(row)));
    }

    static int UserOf(Type row) =>
        row.IsDefined(typeof(GlobalCacheAttribute), false) ? 0 : Singleton<PlayerManager>.Get().Master.UserID;

    static string NameOf(Type row) => $"{row.Name}_{UserOf(row)}";

    /// <summary>The table of a row class, which exists and has the class's columns afterwards.</summary>
    string Table(Type row)
    {
        (Type, int) key = (row, UserOf(row));
        if (_typeNames.TryGetValue(key, out string? name)) return name;
        name = NameOf(row);
        string[] columns = [.. TableColumn.Of(row).Select(column => column.Field.Name)];
        string[] stored = ColumnsOf(name);
        if (stored.Length == 0) Create(row, name);
        else if (!stored.SequenceEqual(columns)) _access.InTransaction(() => Migrate(row, name, stored));
        if (_access.IsOpen) _typeNames[key] = name;
        return name;
    }

    string[] ColumnsOf(string table)
    {
        var columns = new List<string>();
        SqliteDataReader? reader = _access.ExecuteReader("SELECT name FROM pragma_table_info(?1)", table);
        while (reader?.Read() == true) columns.Add(reader.GetString(0));
        return [.. columns];
    }

    void Create(Type row, string name)
    {
        TableColumn[] columns = TableColumn.Of(row);
        _access.CreateTable(name, [.. columns.Select(column => column.Field.Name)],
            [.. columns.Select(column => column.SqlType)]);
    }

    /// <summary>Gives a table that another version of its class wrote the class's columns.</summary>
    void Migrate(Type row, string name, string[] stored)
    {
        var rows = new List<TableDesc>();
        Type? version = ServerTables.FirstOrDefault(table => table.Rows == row).Version;
        if (version != null) Drop(version);  // only the server knows what the new columns hold: it will be asked again
        else
        {
            SqliteDataReader? reader = _access.ReadAll(name);
            while (reader?.Read() == true)
            {
                var data = (TableDesc)Activator.CreateInstance(row)!;
                foreach (TableColumn column in TableColumn.Of(row))
                {
                    int index = Array.IndexOf(stored, column.Field.Name);
                    if (index >= 0) column.Field.SetValue(data, column.Read(reader, index));
                }
                rows.Add(data);
            }
        }
        _access.DropTable(name);
        Create(row, name);
        foreach (TableDesc data in rows) Insert(data, name);
    }

    void Insert(TableDesc row, string table)
    {
        (string sql, object[] values) = row.ToSql(table);
        _access.ExecuteReader(sql, values);
    }
}
