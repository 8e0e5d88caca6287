using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Npgsql;

namespace Vorlique.Tools;

/// <summary>A throw-away PostgreSQL cluster on a free loopback port. It goes with this process, however that ends.</summary>
internal sealed class LocalPostgres : IDisposable
{
    private readonly string folder = Path.Combine(Path.GetTempPath(), $"vorlique-postgres-{Guid.NewGuid():N}");
    private readonly string settings;
    private readonly Process janitor;

    /// <param name="isDurable">False spares the disk. The cluster then outlives its own crash, but not the machine's.</param>
    public LocalPostgres(bool isDurable)
    {
        var port = FreePort();
        Address = FormattableString.Invariant($"Host=127.0.0.1;Port={port};Username=vorlique");
        settings = FormattableString.Invariant($"-p {port} -h 127.0.0.1 -k '' -c fsync={isDurable}");
        janitor = Shell("read -r _; pg_ctl stop --mode immediate; rm -rf \"$PGDATA\" \"$PGDATA.password\"");
        Run("echo \"$PGPASSWORD\" >\"$PGDATA.password\"", "initdb --no-sync -A scram-sha-256 -U vorlique --pwfile \"$PGDATA.password\"");
        Start();
    }

    /// <summary>Where PostgreSQL's programs are; null when it is not installed.</summary>
    public static string? Programs { get; } = OperatingSystem.IsWindows() ? null : FindPrograms();

    /// <summary>A connection string that lacks the database and the password.</summary>
    public string Address { get; }

    public string Password { get; } = RandomNumberGenerator.GetHexString(32);

    /// <summary>Runs one statement as the cluster's owner, and gives the first value that it selects.</summary>
    public static object? Execute(string database, string statement)
    {
        using var connection = new NpgsqlConnection($"{database};Pooling=false;GSS Encryption Mode=Disable");
        connection.Open();
        using var command = new NpgsqlCommand(statement, connection);
        return command.ExecuteScalar();
    }

    /// <summary>Makes an empty database and gives its connection string.</summary>
    public string Create(string name)
    {
        Execute(ConnectionString("postgres"), $"CREATE DATABASE {name}");
        return ConnectionString(name);
    }

    public void Drop(string name) => Execute(ConnectionString("postgres"), $"DROP DATABASE {name} WITH (FORCE)");

    public void Start() => Run($"pg_ctl start --log \"$PGDATA/log\" --options \"{settings}\"");

    /// <summary>Stops without a checkpoint or a word to the clients.</summary>
    public void Crash() => Run("pg_ctl stop --mode immediate");

    public void Dispose()
    {
        janitor.StandardInput.Close();
        janitor.WaitForExit();
        janitor.Dispose();
    }

    private static string? FindPrograms()
    {
        const string debian = "/usr/lib/postgresql";
        var versions = Directory.Exists(debian) ? Directory.GetDirectories(debian) : [];
        return versions.OrderDescending().Select(version => $"{version}/bin")
            .Concat(Environment.GetEnvironmentVariable("PATH")?.Split(':') ?? [])
            .FirstOrDefault(bin => File.Exists($"{bin}/initdb") && File.ResolveLinkTarget($"{bin}/initdb", true)?.Exists != false);
    }

    private static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private string ConnectionString(string database) => $"{Address};Database={database};Password={Password}";

    private void Run(params string[] commands)
    {
        using var shell = Shell(string.Join(" && ", commands));
        var errors = shell.StandardError.ReadToEnd();
        shell.WaitForExit();
        if (shell.ExitCode != 0)
        {
            throw new InvalidOperationException($"PostgreSQL could not be set up. {errors}");
        }
    }

    /// <summary>PostgreSQL refuses to run as root. The shell ignores Ctrl+C, which would end the janitor before its work.</summary>
    private Process Shell(string script)
    {
        string[] user = Environment.IsPrivilegedProcess ? ["runuser", "-u", "postgres", "--"] : [];
        string[] command = [.. user, "sh", "-c", $"trap '' INT; PATH=\"$0:$PATH\"; umask 77; exec >/dev/null; {script}", Programs!];
        return Process.Start(new ProcessStartInfo(command[0], command[1..])
        {
            WorkingDirectory = Path.GetTempPath(),
            Environment = { ["PGDATA"] = folder, ["PGPASSWORD"] = Password },
            RedirectStandardInput = true,
            RedirectStandardError = true,
        })!;
    }
}
