using Microsoft.Data.Sqlite;

namespace Kazro.Client.Data;

/// <summary>
/// One database file: its connection, its last command and its last reader. Values are always bound, names quoted.
/// </summary>
public sealed class LocalDBAccess
{
    const string Memory = ":memory:";

    SqliteConnection? _connection;
    SqliteTransaction? _transaction;
    SqliteCommand? _command;
    SqliteDataReader? _reader;
    string _path = "", _fault = "";

    public bool IsOpen => _connection != null;

    /// <summary>Opens the file, which is made when missing. One that is damaged is set aside.</summary>
    public void CreateConnection(string db)
    {
        CloseConnection();
        _path = db;
        Connect();
    }

    public void Connect()
    {
        if (_path.Length == 0) return;
        try
        {
            if (Open()) return;
            CloseConnection();
            File.Move(_path, _path + ".damaged", overwrite: true);
            Debug.LogError($"{_path} is damaged: it was set aside, and a new one made");
            Open();
        }
        catch (Exception e)
        {
            CloseConnection();
            if (e.Message != _fault) Debug.LogError(e.Message);  // it is tried again with every use
            _fault = e.Message;
        }
    }

    public void CloseConnection()
    {
        _reader?.Dispose();
        _command?.Dispose();
        _transaction?.Dispose();
        _connection?.Dispose();
        _reader = null;
        _command = null;
        _transaction = null;
        _connection = null;
    }

    /// <summary>
    /// Runs a statement with <paramref name="values"/> bound to ?1, ?2 …; its reader lasts until the next call.
    /// </summary>
    public SqliteDataReader? ExecuteReader(string sqlQuery, params object[] values)
    {
        if (_connection == null) Connect();
        if (_connection == null) return null;
        _reader?.Dispose();
        _command?.Dispose();
        _command = Command(sqlQuery, values);
        try
        {
            return _reader = _command.ExecuteReader();
        }
        catch (SqliteException e) when (LeaveFullDisk(e))
        {
            return ExecuteReader(sqlQuery, values);
        }
    }

    /// <summary>
    /// Where the file can't be written, what it holds lives on in memory until the game ends: playing on matters more.
    /// False for any other fault, and within a transaction, which must begin anew.
    /// </summary>
    public bool LeaveFullDisk(Exception fault)
    {
        if (_transaction != null || _connection == null || _connection.DataSource == Memory) return false;
        if (fault is not SqliteException { SqliteErrorCode: var code }) return false;
        if (code is not (SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR or SQLitePCL.raw.SQLITE_READONLY)) return false;
        Debug.LogError($"{_path} can't be written: {fault.Message}");
        SqliteConnection memory = new("Data Source=" + Memory);
        memory.Open();
        _connection.BackupDatabase(memory);
        CloseConnection();
        _connection = memory;
        return true;
    }

    /// <summary>The first column of the first row as an integer, or 0.</summary>
    public int ExecuteScalar(string sqlQuery, params object[] values)
    {
        if (_connection == null) Connect();
        if (_connection == null) return 0;
        using SqliteCommand command = Command(sqlQuery, values);
        return command.ExecuteScalar() is { } value and not DBNull ? Convert.ToInt32(value) : 0;
    }

    /// <summary>Runs statements that take effect together or not at all; a call inside another belongs to that one.</summary>
    public void InTransaction(Action statements)
    {
        if (_connection == null) Connect();
        if (_connection == null || _transaction != null)
        {
            statements();
            return;
        }
        try
        {
            _transaction = _connection.BeginTransaction();
            statements();
            _transaction.Commit();
        }
        finally
        {
            _transaction?.Dispose();
            _transaction = null;
        }
    }

    public SqliteDataReader? CreateTable(string name, string[] col, string[] colType) =>
        ExecuteReader(
            $"CREATE TABLE {Quote(name)} ({string.Join(", ", col.Zip(colType, (column, type) => $"{Quote(column)} {type}"))})");

    public SqliteDataReader? DropTable(string tableName) => ExecuteReader($"DROP TABLE IF EXISTS {Quote(tableName)}");

    public SqliteDataReader? ReadAll(string tableName) => ExecuteReader($"SELECT * FROM {Quote(tableName)}");

    /// <summary>The columns <paramref name="items"/> of the rows that meet every condition.</summary>
    public SqliteDataReader? Select(string tableName, string[] items, string[] col, string[] operation, string[] values) =>
        ExecuteReader($"SELECT {Names(items)} FROM {Quote(tableName)} WHERE "
            + $"{string.Join(" AND ", col.Select((column, i) => $"{Quote(column)} {operation[i]} ?{i + 1}"))}", values);

    public SqliteDataReader? Insert(string tableName, string[] values) =>
        ExecuteReader($"INSERT INTO {Quote(tableName)} VALUES ({Parameters(values.Length)})", values);

    public SqliteDataReader? Insert(string tableName, string[] cols, string[] values) =>
        ExecuteReader($"INSERT INTO {Quote(tableName)} ({Names(cols)}) VALUES ({Parameters(values.Length)})", values);

    public SqliteDataReader? Update(string tableName, string[] cols, string[] colsvalues, string selectkey, string selectvalue) =>
        ExecuteReader($"UPDATE {Quote(tableName)} SET "
            + $"{string.Join(", ", cols.Select((column, i) => $"{Quote(column)} = ?{i + 1}"))} WHERE "
            + $"{Quote(selectkey)} = ?{cols.Length + 1}", [.. colsvalues, selectvalue]);

    /// <summary>Deletes the rows in which at least one column has its value.</summary>
    public SqliteDataReader? Delete(string tableName, string[] cols, string[] colsvalues) =>
        ExecuteReader($"DELETE FROM {Quote(tableName)} WHERE "
            + $"{string.Join(" OR ", cols.Select((column, i) => $"{Quote(column)} = ?{i + 1}"))}", colsvalues);

    public SqliteDataReader? DeleteAll(string tableName) => ExecuteReader($"DELETE FROM {Quote(tableName)}");

    /// <summary>A table or column name as it stands in a statement.</summary>
    public static string Quote(string name) => $"\"{name.Replace("\"", "\"\"")}\"";

    public static string Parameters(int count) => string.Join(", ", Enumerable.Range(1, count).Select(i => $"?{i}"));

    static string Names(string[] names) => string.Join(", ", names.Select(Quote));

    /// <summary>Opens the connection; false when the file is damaged.</summary>
    bool Open()
    {
        // No pool: it would keep the file open after a close.
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _path, Pooling = false }.ToString());
        _connection.Open();
        try
        {
            // Reads all of the file, which is small: damage is better found now than in the middle of a game.
            using SqliteCommand check = Command("PRAGMA quick_check(1)");
            if (check.ExecuteScalar() as string != "ok") return false;
            // A save then costs no wait for the disk, and a process that is killed loses only the save under way.
            using SqliteCommand mode = Command("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
            mode.ExecuteNonQuery();
            return true;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB)
        {
            return false;
        }
    }

    SqliteCommand Command(string sqlQuery, params object[] values)
    {
        SqliteCommand command = _connection!.CreateCommand();
        command.CommandText = sqlQuery;
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"?{i + 1}", values[i]);
        return command;
    }
}
