using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Vorlique.Backend;

/// <summary>Tells a damaged database file from one that merely cannot be used just now, as on a full disk.</summary>
public static class DatabaseDamage
{
    private static readonly string[] FileEndings = ["", "-wal", "-shm"];

    public static bool IsTheCauseOf(Exception error) => error is SqliteException { SqliteErrorCode: SQLITE_CORRUPT or SQLITE_NOTADB };

    /// <summary>Checks the whole file, and moves it away if it is damaged. Gives its new path; null when it is sound.</summary>
    public static string? SetAside(string dataDirectory)
    {
        var file = BackendHost.DatabaseFile(dataDirectory);
        if (!File.Exists(file) || IsSound(file))
        {
            return null;
        }

        var aside = file + ".damaged";
        foreach (var ending in FileEndings)
        {
            File.Delete(aside + ending);
            if (File.Exists(file + ending))
            {
                File.Move(file + ending, aside + ending);
            }
        }

        return aside;
    }

    private static bool IsSound(string file)
    {
        try
        {
            using var sql = new Sql(file);
            return sql.Rows("PRAGMA quick_check(1)", row => row.GetString(0)) is ["ok"];
        }
        catch (Exception error) when (IsTheCauseOf(error))
        {
            return false;
        }
    }
}
