using Npgsql;

namespace Vorlique.Postgres;

/// <summary>A PostgreSQL database that any number of backends share. None of its messages holds the password.</summary>
public sealed class PostgresDatabase : SharedDatabase
{
    /// <summary>By this name a server knows the connections of the others.</summary>
    internal const string Application = "vorlique";

    private readonly NpgsqlConnectionStringBuilder settings;

    /// <exception cref="StorageException">The text is not a connection string.</exception>
    public PostgresDatabase(string connectionString)
    {
        try
        {
            // What the operator sets overrides these. A statement may have to wait out the lease of a frozen server.
            settings = new($"Timeout=5;Command Timeout=20;Cancellation Timeout=-1;GSS Encryption Mode=Disable;{connectionString}");
            ArgumentException.ThrowIfNullOrEmpty(settings.Host);

            // Messages name these three. After a missing semicolon, or in a URL, one of them has swallowed the password.
            if ($"{settings.Host} {settings.Database} {settings.Username}" is var shown && (shown.Contains('=') || shown.Contains("://")))
            {
                throw new FormatException();
            }
        }
        catch (Exception error) when (error is ArgumentException or FormatException or KeyNotFoundException)
        {
            // The driver's own message quotes the text, which may be part of the password.
            throw new StorageException("A database is given as \"Host=…;Database=…;Username=…;Password=…\".");
        }

        (settings.ApplicationName, settings.Pooling) = (Application, false);
        (settings.MaxAutoPrepare, settings.AutoPrepareMinUsages) = (100, 1);
    }

    /// <summary>Copies a data folder that is not being served into this database, which must be new.</summary>
    public void Import(string dataDirectory)
    {
        using (var source = new Sql(BackendHost.DatabaseFile(dataDirectory)))
        {
            Use(connection => SqliteImport.Copy(source, connection));
        }

        // Starting builds the indexes.
        new BackendHost(new BackendOptions { Database = this, Inline = true, IsGuest = true }).Dispose();
    }

    public override string ToString() => $"{settings.Host}:{NodeKey.Of(settings.Port)}/{settings.Database ?? settings.Username}";

    internal override IStorage Open(BackendOptions options)
    {
        Use(_ => { });
        return new PostgresStorage(this, options);
    }

    internal NpgsqlConnection NewConnection() => new(settings.ConnectionString);

    internal StorageException Failure(Exception error)
    {
        var reason = (error as PostgresException)?.MessageText ?? error.GetBaseException().Message;
        return new StorageException($"The database at {this} failed: {reason.TrimEnd('.')}.", error);
    }

    private void Use(Action<NpgsqlConnection> work)
    {
        try
        {
            using var connection = NewConnection();
            connection.Open();
            Schema.Upgrade(connection);
            work(connection);
        }
        catch (Exception error) when (error is not StorageException)
        {
            throw Failure(error);
        }
    }
}
