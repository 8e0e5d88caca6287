/*
 * Starts a server as a child process and learns its address from what it prints, so that
 * benchmarks can load, weigh, freeze and end it from outside. The constructor returns only once
 * the child listens, so Url can be used at once. Echo and ForCrowd choose the program and its
 * settings, and Dispose kills the child.
 */
using System.Diagnostics;
using System.Reflection;
using Vorlique.Protocol;
using Vorlique.Server;

namespace Vorlique.Tools;

/// <summary>An ASP.NET Core program in a process of its own, listening on a free loopback port.</summary>
internal sealed class ChildServer : IDisposable
{
    private const string Listening = "Now listening on: ";

    private readonly Process process;

    public ChildServer(Assembly program, string[] arguments, params (string Name, string Value)[] settings)
        : this(["dotnet", program.Location, .. arguments], settings)
    {
    }

    private ChildServer(string[] command, params (string Name, string Value)[] settings)
    {
        var start = new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true };
        // Port 0 lets the system pick a free one, which is why the address must be read from the
        // output.
        start.Environment["ASPNETCORE_URLS"] = "http://127.0.0.1:0";
        Array.ForEach(settings, setting => start.Environment[setting.Name] = setting.Value);
        process = Process.Start(start)!;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            // The line splits in two only if it holds the marker once; the second part is the
            // address.
            if (line.Split(Listening) is [_, var address])
            {
                Url = new Uri(address);
                // The rest is still read, because a full pipe would block the child when it next
                // prints.
                _ = process.StandardOutput.ReadToEndAsync();
                return;
            }
        }

        throw new InvalidOperationException($"{string.Join(' ', command[..2])} ended before it listened.");
    }

    public Uri Url { get; }

    public double Megabytes
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64 / 1e6;
        }
    }

    public double PeakMegabytes
    {
        get
        {
            process.Refresh();
            return Math.Max(process.PeakWorkingSet64, process.WorkingSet64) / 1e6;
        }
    }

    public static ChildServer Echo() => new(typeof(EchoTool).Assembly, [EchoTool.Name]);

    /// <summary>The real server, for a crowd that comes from one address.</summary>
    /// <param name="core">The one processor that it may use.</param>
    public static ChildServer ForCrowd(string[] storage, int? core = null)
    {
        // Core 2 gives "taskset --cpu-list 2 dotnet ...". As taskset replaces itself with the
        // command, the process id is still the server's own.
        string[] pinning = core is { } only ? ["taskset", "--cpu-list", NodeKey.Of(only)] : [];
        return new ChildServer(
            [.. pinning, "dotnet", typeof(GameServer).Assembly.Location, .. storage],
            ("Quotas__ConnectionsPerAddress", "10000"), ("Quotas__AccountsPerAddress", "10000"));
    }

    public void Freeze()
    {
        // A stopped process keeps its connections open but answers nothing, unlike one that has
        // ended.
        using var signal = Process.Start("kill", ["-STOP", NodeKey.Of(process.Id)]);
        signal.WaitForExit();
    }

    public void Dispose()
    {
        // The kill also ends a frozen process, so it need not be resumed first.
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
