/*
 * Starts the server assembly with dotnet, either as a server that runs until it is killed,
 * terminated or disposed, or as a command that RunAsync follows to its end. The constructor
 * returns only after the program has printed its address, so Url can be used at once.
 */
using System.Diagnostics;

namespace Vorlique.Server.Tests;

/// <summary>The real server program in a process of its own.</summary>
internal sealed class ServerProcess : IDisposable
{
    private const string Listening = "Now listening on: ";

    private readonly Process process;

    public ServerProcess(string data, Uri? url = null, params string[] options)
        : this(["--data", data, .. options], url)
    {
    }

    public ServerProcess(string[] options, Uri? url = null)
    {
        process = Start(["--urls", url?.AbsoluteUri ?? "http://127.0.0.1:0", .. options]);
        string line;
        do
        {
            // A null line means that the program closed its output before listening, so its error
            // output becomes the exception's message.
            line = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException(process.StandardError.ReadToEnd());
        }
        while (!line.Contains(Listening, StringComparison.Ordinal));

        Url = new Uri(line.Split(Listening)[1]);
        // Goes on emptying the pipe, since a full one would block the server at its next line of
        // output.
        _ = process.StandardOutput.ReadToEndAsync();
    }

    public Uri Url { get; }

    /// <summary>Runs an operator's command to its end.</summary>
    public static async Task<(int ExitCode, string Output)> RunAsync(params string[] arguments)
    {
        using var command = Start(arguments);
        // Both streams are read at once and before the wait for the exit, because a command stuck
        // on a full pipe would never end.
        var output = await Task.WhenAll(command.StandardOutput.ReadToEndAsync(), command.StandardError.ReadToEndAsync());
        await command.WaitForExitAsync();
        return (command.ExitCode, string.Concat(output).Trim());
    }

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public async Task SignalAsync(string name)
    {
        using var signal = Process.Start("sh", ["-c", $"kill -{name} {NodeKey.Of(process.Id)}"]);
        await signal.WaitForExitAsync();
    }

    /// <summary>Sends SIGTERM and gives the exit code.</summary>
    public async Task<int> TerminateAsync()
    {
        await SignalAsync("TERM");
        await process.WaitForExitAsync();
        return process.ExitCode;
    }

    /// <summary>
    /// Killing a process that has already ended does nothing, so this also works after Kill or
    /// TerminateAsync.
    /// </summary>
    public void Dispose()
    {
        Kill();
        process.Dispose();
    }

    /// <summary>
    /// The environment variable makes ASP.NET Core take the client's address from the forwarded
    /// headers, which the proxy test relies on.
    /// </summary>
    private static Process Start(params string[] arguments) => Process.Start(
        new ProcessStartInfo("dotnet", [typeof(GameServer).Assembly.Location, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["ASPNETCORE_FORWARDEDHEADERS_ENABLED"] = "true" },
        })!;
}
