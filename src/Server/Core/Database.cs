using System.Data;
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Microsoft.Data.Sqlite;

namespace Kazro.Server;

/// <summary>
/// Owns the SQLite file with the accounts and all that players own. Everything that reads or changes it runs in
/// <see cref="Run{T}"/>.
/// </summary>
public sealed partial class Database : IDisposable
{
    const string Schema = """
        BEGIN;
        CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY AUTOINCREMENT, credential BLOB UNIQUE);
        CREATE TABLE IF NOT EXISTS sessions (id BLOB PRIMARY KEY, token BLOB NOT NULL, account INTEGER NOT NULL,
            replaced INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS parts (owner INTEGER, part TEXT, json TEXT NOT NULL, PRIMARY KEY (owner, part)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS receipts (id BLOB PRIMARY KEY, answer BLOB NOT NULL, until INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS receipts_until ON receipts (until);
        INSERT INTO sqlite_sequence (name, seq)
            SELECT 'accounts', 100000 WHERE NOT EXISTS (SELECT 1 FROM sqlite_sequence WHERE name = 'accounts');
        COMMIT;
        """;

    /// <summary>What earlier versions did otherwise: two records had one name, each written over the other.</summary>
    const string Renewal = """
        BEGIN;
        UPDATE OR IGNORE parts SET part = 'Commissions', checksum = NULL WHERE part = 'Board' AND json ->> 'list' IS NOT NULL;
        UPDATE OR IGNORE parts SET part = 'LevelWins', checksum = NULL WHERE part = 'Board' AND json ->> 'wins' IS NOT NULL;
        UPDATE parts SET checksum = checksum_of(owner, part, json) WHERE checksum IS NULL;
        COMMIT;
        """;

    static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    SqliteConnection _connection;
    readonly Lock _lock = new();
    readonly Dictionary<int, Owner> _owners = [];
    readonly List<Action> _afterwards = [];
    readonly Action<string> _log;
    bool _running, _isOver;

    /// <summary>What the numbers in the parts refer to.</summary>
    public GameTables Tables { get; }

    public Database(string folder, GameTables tables, Action<string> log)
    {
        Tables = tables;
        _log = log;
        Directory.CreateDirectory(folder);
        _file = Path.Combine(folder, "server.db");
        Start();
        KeepSpare();
    }

    [MemberNotNull(nameof(_connection))]
    void Start()
    {
        _connection = OpenOrRestore();
        try
        {
            Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
            Execute(Schema);
            bool isSealed = Scalar("SELECT 1 FROM pragma_table_info('parts') WHERE name = 'checksum'") != null;
            if (!isSealed) Execute("ALTER TABLE parts ADD COLUMN checksum INTEGER");
            Execute(Renewal);
        }
        catch
        {
            _connection.Dispose();  // whoever tries again would find the file locked
            throw;
        }
    }

    /// <summary>The file was damaged while the server ran.</summary>
    void StartAgain()
    {
        _connection.Dispose();
        Start();
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isOver = true;
            if (_connection.State == ConnectionState.Open) KeepSpare();
            _connection.Dispose();
        }
    }

    /// <summary>
    /// Runs <paramref name="work"/> alone and in one transaction: all that it changes is saved, or, when it throws, nothing.
    /// Everything that the modules and the gate share is touched only in here, so it needs no other lock.
    /// </summary>
    public T Run<T>(Func<T> work)
    {
        lock (_lock)
        {
            if (_running) return work();
            // The next server may have the file open by now.
            if (_isOver) throw new Refusal(Code.SessionUnknown, "the server has stopped");
            if (_connection.State != ConnectionState.Open) StartAgain();  // a full disk kept it from doing so at once
            T result;
            Action[] afterwards;
            _running = true;
            try
            {
                using SqliteTransaction transaction = _connection.BeginTransaction(deferred: true);
                result = work();
                foreach (Owner owner in _owners.Values) owner.Save(this);
                transaction.Commit();
                afterwards = [.. _afterwards];
            }
            catch (Exception e) when (e is SqliteException or InvalidDataException)
            {
                if (IsWhole(_connection)) throw;
                StartAgain();
                throw new Refusal(Code.SessionUnknown, "the file is damaged");
            }
            finally
            {
                _owners.Clear();
                _afterwards.Clear();
                _running = false;
            }
            foreach (Action action in afterwards) Tell(action);
            if (Environment.TickCount64 - _spareKeptAt > MillisecondsBetweenSpares && !KeepSpare()) StartAgain();
            return result;
        }
    }

    public void Run(Action work) => Run(() => { work(); return 0; });

    /// <summary>
    /// Inside a transaction: runs all of its work, and tells whether that wrote anything or has something for others.
    /// </summary>
    internal T Watch<T>(Func<T> work, out bool changed)
    {
        long before = (long)Scalar("SELECT total_changes()")!;
        T result = work();
        foreach (Owner owner in _owners.Values) owner.Save(this);
        _owners.Clear();
        changed = _afterwards.Count > 0 || (long)Scalar("SELECT total_changes()")! != before;
        return result;
    }

    internal byte[]? FindReceipt(byte[] id) => Scalar("SELECT answer FROM receipts WHERE id = $0", id) as byte[];

    internal void AddReceipt(byte[] id, byte[] answer, long now, int seconds)
    {
        Execute("DELETE FROM receipts WHERE until < $0", now);
        Execute("INSERT INTO receipts (id, answer, until) VALUES ($0, $1, $2)", id, answer, now + seconds);
    }

    /// <summary>What is saved stays so, and is answered so, even if others can't be told.</summary>
    void Tell(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            _log($"what was saved can't be told: {e}");
        }
    }

    /// <summary>Runs <paramref name="action"/> once the transaction is saved: for what other players are told.</summary>
    public void Afterwards(Action action) => _afterwards.Add(action);

    /// <summary>What belongs to no single player, such as guilds and the trade market.</summary>
    public Owner Common => Get(0);

    public Player Player(int id) => FindPlayer(id) ?? throw new Refusal(Code.BadRequest, $"there is no player {id}");

    public Player? FindPlayer(int id)
    {
        if (_owners.TryGetValue(id, out Owner? known)) return known as Player;
        return id > 0 && Scalar("SELECT 1 FROM accounts WHERE id = $0", id) != null ? (Player)Get(id) : null;
    }

    Owner Get(int id)
    {
        if (!_owners.TryGetValue(id, out Owner? owner)) _owners[id] = owner = id == 0 ? new Owner(this, 0) : new Player(this, id);
        return owner;
    }

    /// <summary>The account that a credential opens. Only a digest of the credential is kept.</summary>
    public int FindAccount(string credential) =>
        Convert.ToInt32(Scalar("SELECT id FROM accounts WHERE credential = $0", Secrets.Digest(credential)) ?? 0);

    public int CreateAccount(string credential)
    {
        Execute("INSERT INTO accounts (credential) VALUES ($0)", Secrets.Digest(credential));
        return Convert.ToInt32(Scalar("SELECT last_insert_rowid()"));
    }

    /// <summary>From now on the credential opens this account, and the one that opened it before no longer does.</summary>
    public void MoveAccount(int account, byte[] credential)
    {
        Execute("UPDATE accounts SET credential = NULL WHERE credential = $0", credential);
        Execute("UPDATE accounts SET credential = $0 WHERE id = $1", credential, account);
        Execute("UPDATE sessions SET replaced = 1 WHERE account = $0", account);
    }

    public void DeleteAccount(int account)
    {
        Execute("DELETE FROM accounts WHERE id = $0", account);
        Execute("DELETE FROM sessions WHERE account = $0", account);
        Execute("DELETE FROM parts WHERE owner = $0", account);
        _owners.Remove(account);
    }

    /// <summary>
    /// Opens a session; the account's earlier one stays known as replaced, so that its client learns why it is refused.
    /// </summary>
    public (string Session, string Token) StartSession(int account)
    {
        string session = Secrets.Create(), token = Secrets.Create();
        Execute("DELETE FROM sessions WHERE account = $0 AND replaced = 1", account);
        Execute("UPDATE sessions SET replaced = 1 WHERE account = $0", account);
        Execute("INSERT INTO sessions (id, token, account) VALUES ($0, $1, $2)", Secrets.Digest(session),
            Secrets.Digest(token), account);
        return (session, token);
    }

    /// <summary>The account that "session@token" belongs to; refused when the two don't fit.</summary>
    public int CheckSession(string secrets)
    {
        int at = secrets.IndexOf('@');
        return CheckSession(secrets[..at], secrets[(at + 1)..]);
    }

    public int CheckSession(string session, string token)
    {
        using SqliteCommand command = Command("SELECT token, account, replaced FROM sessions WHERE id = $0",
            Secrets.Digest(session));
        using SqliteDataReader reader = command.ExecuteReader();
        if (!reader.Read() || !Secrets.Same((byte[])reader[0], Secrets.Digest(token)))
            throw new Refusal(Code.SessionUnknown, "unknown session or wrong token");
        if (reader.GetInt32(2) != 0)
            throw new Refusal(Code.SignedInElsewhere, $"player {reader.GetInt32(1)} has signed in elsewhere since");
        return reader.GetInt32(1);
    }

    /// <summary>Players who have made their character, newest first; with a text, those whose name holds it.</summary>
    public List<int> FindPlayers(string name, int most)
    {
        using SqliteCommand command = Command("""
            SELECT owner FROM parts
            WHERE part = $2 AND json_extract(json, '$.name') <> '' AND instr(lower(json_extract(json, '$.name')), lower($0)) > 0
            ORDER BY owner DESC LIMIT $1
            """, name, most, NameOf<Profile>());
        using SqliteDataReader reader = command.ExecuteReader();
        List<int> ids = [];
        while (reader.Read()) ids.Add(reader.GetInt32(0));
        return ids;
    }

    internal static string NameOf<T>() where T : IRecord => T.Name;

    internal T Load<T>(int owner, out string json) where T : IRecord, new()
    {
        using SqliteCommand command = Command("SELECT json, checksum FROM parts WHERE owner = $0 AND part = $1", owner, T.Name);
        using SqliteDataReader reader = command.ExecuteReader();
        json = reader.Read() ? reader.GetString(0) : "";
        if (json.Length == 0) return new T();
        bool fits = reader.GetInt64(1) == ChecksumOf(owner, T.Name, json);
        if (!fits) throw new InvalidDataException($"{T.Name} of {owner} is damaged");
        return JsonSerializer.Deserialize<T>(json, Json)!;
    }

    internal void Save(int owner, string name, object part, string loaded)
    {
        string json = JsonSerializer.Serialize(part, part.GetType(), Json);
        if (json == loaded) return;
        const string Statement = "INSERT OR REPLACE INTO parts (owner, part, json, checksum) VALUES ($0, $1, $2, $3)";
        Execute(Statement, owner, name, json, ChecksumOf(owner, name, json));
    }

    object? Scalar(string sql, params object[] values)
    {
        using SqliteCommand command = Command(sql, values);
        return command.ExecuteScalar();
    }

    internal void Execute(string sql, params object[] values)
    {
        using SqliteCommand command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    SqliteCommand Command(string sql, params object[] values)
    {
        SqliteCommand command = _connection.CreateCommand();
        command.CommandText = sql;
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + i, values[i]);
        return command;
    }
}

/// <summary>
/// What one owner has, in parts that load when first asked for and are saved when they changed. A part is a class of a module.
/// </summary>
public class Owner(Database database, int id)
{
    readonly record struct Loaded(string Name, IRecord Part, string Json);

    readonly Dictionary<Type, Loaded> _parts = [];

    public int Id => id;
    public GameTables Tables => database.Tables;

    public T Part<T>() where T : class, IRecord, new()
    {
        if (_parts.TryGetValue(typeof(T), out Loaded known)) return (T)known.Part;
        T part = database.Load<T>(id, out string json);
        _parts[typeof(T)] = new Loaded(T.Name, part, json);
        return part;
    }

    internal void Save(Database database)
    {
        foreach (Loaded known in _parts.Values) database.Save(id, known.Name, known.Part, known.Json);
    }
}
