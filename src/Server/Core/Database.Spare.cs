using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Kazro.Server;

// One damaged page must not cost everybody's progress: a whole copy is kept beside the file, and takes its place.
public sealed partial class Database
{
    public enum Fate { Whole, Restored, Lost }

    const int MillisecondsBetweenSpares = 120_000;

    readonly string _file;
    long _spareKeptAt;

    /// <summary>How the file was found, at the start or when it was last damaged meanwhile.</summary>
    public Fate Found { get; private set; }

    /// <summary>When that was, in Unix seconds.</summary>
    public long FoundAt { get; private set; }

    string SpareFile => _file + ".spare";

    SqliteConnection OpenOrRestore()
    {
        if (IsWhole(_file) || !File.Exists(_file) && !File.Exists(SpareFile)) return Open(_file);
        foreach (string ending in (string[])["", "-wal", "-shm"])
            if (File.Exists(_file + ending)) File.Move(_file + ending, _file + ".damaged" + ending, overwrite: true);
        Found = IsWhole(SpareFile) ? Fate.Restored : Fate.Lost;
        FoundAt = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        if (Found == Fate.Restored) TakeSpare();
        else if (File.Exists(SpareFile)) File.Move(SpareFile, SpareFile + ".damaged", overwrite: true);
        string successor = Found == Fate.Restored ? "its spare copy takes its place" : "a new one made";
        _log($"{_file} is damaged: it was set aside, and {successor}");
        return Open(_file);
    }

    void TakeSpare()
    {
        string copy = _file + ".new";  // on a full disk half a copy must not pass for a damaged file
        File.Copy(SpareFile, copy, overwrite: true);
        using (SqliteConnection connection = Open(copy))
        {
            // Clients know what is gone again: they must sign in and ask for everything anew.
            using SqliteCommand forget = new("DELETE FROM sessions", connection);
            forget.ExecuteNonQuery();
        }
        File.Move(copy, _file);
    }

    /// <summary>Renews the copy, but never from damaged rows. False when the file itself is damaged.</summary>
    bool KeepSpare()
    {
        _spareKeptAt = Environment.TickCount64;
        string fresh = SpareFile + ".new";
        try
        {
            File.Delete(fresh);
            PrivateFile.Make(fresh);
            Execute("VACUUM INTO $0", fresh);
            if (IsWhole(fresh))
            {
                File.Move(fresh, SpareFile, overwrite: true);
                Execute("PRAGMA wal_checkpoint(TRUNCATE)");  // else a damaged log could leave the file older than its copy
                return true;
            }
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"{SpareFile} can't be renewed: {e.Message}");
            File.Delete(fresh);  // half a copy would take the last room
        }
        return IsWhole(_connection);
    }

    static SqliteConnection Open(string file)
    {
        PrivateFile.Make(file);  // what SQLite puts beside it has the same rights
        SqliteConnection connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        connection.CreateFunction<long, string, string, long>("checksum_of", ChecksumOf, isDeterministic: true);
        return connection;
    }

    static long ChecksumOf(long owner, string part, string json) =>
        BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes($"{owner} {part} {json}")));

    // A file cut down to nothing would pass as an empty database.
    static bool IsWhole(string file)
    {
        if (new FileInfo(file) is not { Exists: true, Length: > 0 }) return false;
        try
        {
            using SqliteConnection connection = Open(file);
            return IsWhole(connection);
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>SQLite checks how its pages hang together, checksums what they hold; old files lack these.</summary>
    static bool IsWhole(SqliteConnection connection)
    {
        try
        {
            if (Ask("PRAGMA integrity_check(1)") is not "ok") return false;
            if (Ask("SELECT count(*) FROM sqlite_schema") is 0L) return true;
            bool isSealed = Ask("SELECT count(*) FROM pragma_table_info('parts') WHERE name = 'checksum'") is 1L;
            string unfit = "(NOT json_valid(json) OR instr(CAST(json AS BLOB), x'FF') > 0)";  // no text holds that byte
            if (isSealed) unfit = "checksum <> checksum_of(owner, part, json) OR checksum IS NULL AND " + unfit;
            return Ask($"SELECT count(*) FROM parts WHERE {unfit}") is 0L;
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return false;
        }

        object? Ask(string sql)
        {
            using SqliteCommand command = new(sql, connection);
            return command.ExecuteScalar();
        }
    }

    /// <summary>A full disk, a folder that can't be written and a busy file are none.</summary>
    static bool IsDamage(SqliteException e) =>
        e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_ERROR
        || e.SqliteExtendedErrorCode is SQLitePCL.raw.SQLITE_IOERR_READ or SQLitePCL.raw.SQLITE_IOERR_SHORT_READ;

    /// <summary>The disk is full, or the folder can't be written.</summary>
    public static bool IsUnwritable(Exception e) => e is SqliteException { SqliteErrorCode: var code }
        && (code is SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR
            || code is SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_CANTOPEN);
}
