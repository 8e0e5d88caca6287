using System.Buffers;
using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;
using static SQLitePCL.raw;

namespace Vorlique.Backend;

/// <summary>
/// One SQLite connection that prepares each statement once. Arguments are bound to ?1, ?2 and so on. It calls SQLite itself, since
/// commands and readers of the general kind cost more than most of the backend's statements.
/// </summary>
internal sealed class Sql : IDisposable
{
    private const int RowsPerStatement = 2;

    /// <summary>In milliseconds.</summary>
    private const int Patience = 30_000;

    private readonly Dictionary<string, sqlite3_stmt> prepared = [];
    private readonly SqliteConnection connection;
    private readonly sqlite3 database;

    public Sql(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        database = connection.Handle!;
        sqlite3_busy_timeout(database, Patience);

        // Or SQLite would compile a statement anew each time that its limit is bound.
        sqlite3_db_config(database, SQLITE_DBCONFIG_ENABLE_QPSG, 1, out _);
    }

    /// <summary>See <see cref="IStorage.Work"/>.</summary>
    public long Work { get; set; }

    public bool InTransaction => sqlite3_get_autocommit(database) == 0;

    /// <summary>Runs statements that are separated by semicolons and needed only once.</summary>
    public void RunScript(string script) => Demand(sqlite3_exec(database, script));

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    public int Run(string statement, params ReadOnlySpan<object> arguments)
    {
        var changedBefore = sqlite3_total_changes(database);
        ForEachRow(statement, _ => { }, arguments);
        var changed = sqlite3_total_changes(database) - changedBefore;
        Work += changed;
        return changed;
    }

    public List<T> Rows<T>(string statement, Func<Row, T> read, params ReadOnlySpan<object> arguments)
    {
        var rows = new List<T>();
        ForEachRow(statement, row => rows.Add(read(row)), arguments);
        return rows;
    }

    public void ForEachRow(string statement, Action<Row> read, params ReadOnlySpan<object> arguments)
    {
        var command = Bind(statement, arguments);
        try
        {
            int result;
            for (; (result = sqlite3_step(command)) == SQLITE_ROW; Work++)
            {
                read(new Row(command));
            }

            Demand(result);
        }
        finally
        {
            sqlite3_reset(command);
        }
    }

    public void Dispose()
    {
        foreach (var command in prepared.Values)
        {
            command.Dispose();
        }

        connection.Dispose();
    }

    private sqlite3_stmt Bind(string statement, ReadOnlySpan<object> arguments)
    {
        if (!prepared.TryGetValue(statement, out var command))
        {
            Demand(sqlite3_prepare_v2(database, statement, out command));
            prepared[statement] = command;
        }

        for (var i = 0; i < arguments.Length; i++)
        {
            Demand(Bind(command, i + 1, arguments[i]));
        }

        Work += RowsPerStatement;
        return command;
    }

    private static int Bind(sqlite3_stmt command, int index, object argument) => argument switch
    {
        string text => BindText(command, index, text),
        long integer => sqlite3_bind_int64(command, index, integer),
        int integer => sqlite3_bind_int64(command, index, integer),
        bool flag => sqlite3_bind_int64(command, index, flag ? 1 : 0),
        double number => sqlite3_bind_double(command, index, number),
        _ => throw new ArgumentException($"{argument.GetType()} is not stored."),
    };

    private static int BindText(sqlite3_stmt command, int index, string text)
    {
        // An empty span would be bound as NULL.
        if (text.Length == 0)
        {
            return sqlite3_bind_text(command, index, text);
        }

        var buffer = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(text.Length));
        var result = sqlite3_bind_text(command, index, buffer.AsSpan(0, Encoding.UTF8.GetBytes(text, buffer)));
        ArrayPool<byte>.Shared.Return(buffer);
        return result;
    }

    private void Demand(int result)
    {
        if (result != SQLITE_DONE)
        {
            SqliteException.ThrowExceptionForRC(result, database);
        }
    }

    /// <summary>The row that a statement stands on. It is read before the next.</summary>
    public readonly struct Row(sqlite3_stmt command)
    {
        public string GetString(int column) => Encoding.UTF8.GetString(sqlite3_column_blob(command, column));

        public long GetInt64(int column) => sqlite3_column_int64(command, column);

        public int GetInt32(int column) => sqlite3_column_int(command, column);

        public bool GetBoolean(int column) => GetInt32(column) != 0;
    }
}
