using Microsoft.Data.Sqlite;

namespace Kazro.Server;

// One damaged page must not cost everybody's progress: a whole copy is kept beside the file, and takes its place.
public sealed partial class Database
{
    public enum Fate { Whole, Restored, Lost }

    const int MillisecondsBetweenSpares = 120_000;

    readonly string _file;
    long _spareKeptAt;

    /// <summary>How the file was found at the start.</summary>
    public Fate Found { get; private set; }

    string SpareFile => _file + ".spare";

    SqliteConnection OpenOrRestore()
    {
        if (IsWhole(_file) || !File.Exists(_file) && !File.Exists(SpareFile)) return Open(_file);
        foreach (string ending in (string[])["", "-wal", "-shm"])
            if (File.Exists(_file + ending)) File.Move(_file + ending, _file + ".damaged" + ending, overwrite: true);
        Found = IsWhole(SpareFile) ? Fate.Restored : Fate.Lost;
        if (Found == Fate.Restored) File.Copy(SpareFile, _file);
        else if (File.Exists(SpareFile)) File.Move(SpareFile, SpareFile + ".damaged", overwrite: true);
        _log($"{_file} is damaged: it was set aside, and {(Found == Fate.Restored ? "its spare copy takes its place" : "a new one made")}");
        return Open(_file);
    }

    void KeepSpare()
    {
        _spareKeptAt = Environment.TickCount64;
        string fresh = SpareFile + ".new";
        try
        {
            File.Delete(fresh);
            Execute("VACUUM INTO $0", fresh);
            if (IsWhole(fresh)) File.Move(fresh, SpareFile, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"{SpareFile} can't be renewed: {e.Message}");
        }
    }

    static SqliteConnection Open(string file)
    {
        SqliteConnection connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    // A file cut down to nothing would pass as an empty database.
    static bool IsWhole(string file)
    {
        if (new FileInfo(file) is not { Exists: true, Length: > 0 }) return false;
        try
        {
            using SqliteConnection connection = Open(file);
            using SqliteCommand check = new("PRAGMA quick_check(1)", connection);
            return check.ExecuteScalar() as string == "ok";
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB)
        {
            return false;
        }
    }
}
