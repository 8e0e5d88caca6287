using Microsoft.Data.Sqlite;

namespace Vorlique.Backend;

/// <summary>One SQLite connection that prepares each statement once. Arguments are bound to ?1, ?2 and so on.</summary>
internal sealed class Sql : IDisposable
{
    private const int RowsPerStatement = 2;

    private readonly Dictionary<string, SqliteCommand> prepared = [];
    private readonly SqliteConnection connection;

    public Sql(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
    }

    /// <summary>See <see cref="IStorage.Work"/>.</summary>
    public long Work { get; set; }

    public bool InTransaction => SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0;

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    public int Run(string statement, params ReadOnlySpan<object> arguments)
    {
        var changed = Bind(statement, arguments).ExecuteNonQuery();
        Work += Math.Max(0, changed);
        return changed;
    }

    public List<T> Rows<T>(string statement, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> arguments)
    {
        var rows = new List<T>();
        ForEachRow(statement, row => rows.Add(read(row)), arguments);
        return rows;
    }

    public void ForEachRow(string statement, Action<SqliteDataReader> read, params ReadOnlySpan<object> arguments)
    {
        using var reader = Bind(statement, arguments).ExecuteReader();
        for (; reader.Read(); Work++)
        {
            read(reader);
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

    private SqliteCommand Bind(string statement, ReadOnlySpan<object> arguments)
    {
        if (!prepared.TryGetValue(statement, out var command))
        {
            command = prepared[statement] = new SqliteCommand(statement, connection);
            for (var i = 1; i <= arguments.Length; i++)
            {
                command.Parameters.Add(new SqliteParameter { ParameterName = "?" + NodeKey.Of(i) });
            }
        }

        for (var i = 0; i < arguments.Length; i++)
        {
            command.Parameters[i].Value = arguments[i];
        }

        Work += RowsPerStatement;
        return command;
    }
}
