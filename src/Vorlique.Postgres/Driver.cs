using System.Text;
using Npgsql;

namespace Vorlique.Postgres;

/// <summary>Short forms of the driver's calls. Texts are stored as their bytes.</summary>
internal static class Driver
{
    /// <summary>Runs statements that have no parameters, and gives the first value that they select.</summary>
    public static object? Run(this NpgsqlConnection connection, string statements)
    {
        using var command = new NpgsqlCommand(statements, connection);
        return command.ExecuteScalar();
    }

    public static string Text(this NpgsqlDataReader row, int column) => Encoding.UTF8.GetString(row.GetFieldValue<byte[]>(column));

    public static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>An argument in the form in which it is stored.</summary>
    public static object Stored(object argument) => argument switch
    {
        string text => Bytes(text),
        NodePath path => Bytes(RowKey.Of(path)),
        IEnumerable<string> texts => texts.Select(Bytes).ToArray(),
        _ => argument,
    };
}
