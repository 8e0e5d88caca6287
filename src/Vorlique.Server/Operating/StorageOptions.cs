/*
 * Turns two command line options and a fallback environment variable into the backend's storage
 * settings, read only once GameServer.RunAsync runs, so that its catch turns a StorageException
 * into a message and exit code 1.
 */
using System.CommandLine;
using Vorlique.Postgres;

namespace Vorlique.Server;

/// <summary>The two ways in which the command line says where the database is.</summary>
internal sealed class StorageOptions
{
    /// <summary>
    /// Read gets to this only when both options are absent, so --data wins over a set variable
    /// without an error.
    /// </summary>
    private const string Variable = "VORLIQUE_DATABASE";

    /// <summary>
    /// Recursive lets the option also be given after the subcommands that Program adds to the root.
    /// </summary>
    public Option<string?> Data { get; } = new("--data")
    {
        Description = "The folder that holds the database of a single server.",
        HelpName = "DIR",
        Recursive = true,
    };

    public Option<string?> Database { get; } = new("--database")
    {
        Description = $"A PostgreSQL database that several servers share; {Variable} keeps its password off the command line.",
        HelpName = "Host=…",
        Recursive = true,
    };

    /// <exception cref="StorageException">Neither or both are given, or the connection string is malformed.</exception>
    public BackendOptions Read(ParseResult arguments) => (arguments.GetValue(Data), arguments.GetValue(Database)) switch
    {
        (null, _) => new() { Database = ReadDatabase(arguments) },
        (var folder, null) => new() { DataDirectory = folder },
        _ => throw new StorageException($"Give {Data.Name} or {Database.Name}, not both."),
    };

    /// <summary>
    /// The option wins over the variable; --data is not looked at, so Read rules it out first.
    /// </summary>
    public PostgresDatabase ReadDatabase(ParseResult arguments) => new(
        arguments.GetValue(Database)
        ?? Environment.GetEnvironmentVariable(Variable)
        ?? throw new StorageException($"Say where the database is with {Data.Name}, {Database.Name} or {Variable}."));
}
