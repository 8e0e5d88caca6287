using Npgsql;

namespace Vorlique.Postgres;

/// <summary>Brings a database up to date with the numbered scripts beside this file. A released script is never edited.</summary>
internal static class Schema
{
    /// <summary>Servers that start at once take turns, and the later ones find nothing left to do.</summary>
    private const string Begin = """
        BEGIN ISOLATION LEVEL READ COMMITTED;
        SELECT pg_advisory_xact_lock(3, 0);
        CREATE TABLE IF NOT EXISTS schema_versions (version int PRIMARY KEY)
        """;

    public static void Upgrade(NpgsqlConnection connection)
    {
        var scripts = typeof(Schema).Assembly;
        var latest = scripts.GetManifestResourceNames().Length;
        connection.Run(Begin);
        var version = (int)connection.Run("SELECT coalesce(max(version), 0) FROM schema_versions")!;
        if (version > latest)
        {
            throw new StorageException("A newer version of the server has upgraded the database.");
        }

        while (version < latest)
        {
            using var script = new StreamReader(scripts.GetManifestResourceStream(NodeKey.Of(++version))!);
            connection.Run($"{script.ReadToEnd()}; INSERT INTO schema_versions VALUES ({NodeKey.Of(version)})");
        }

        connection.Run("COMMIT");
    }
}
