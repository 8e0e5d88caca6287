using System.Diagnostics;
using System.Globalization;

namespace Vorlique.Tools;

/// <summary>The real desktop program, run with tools/Vorlique.Probe inside it.</summary>
internal sealed class ProbedProgram(string dataFolder, string? display, string rendererOption)
{
    private static readonly TimeSpan LongestRun = TimeSpan.FromMinutes(5);
    private static readonly string Repository = Path.GetFullPath("../../../..", AppContext.BaseDirectory);

    /// <summary>Runs it to its end, and returns when each point that the probe names was reached, and with how much memory.</summary>
    public async Task<Dictionary<string, (double Milliseconds, double Megabytes)>> RunAsync(string probe)
    {
        var started = Stopwatch.GetTimestamp();
        using var process = Process.Start(StartInfo(probe))!;
        using var patience = new CancellationTokenSource(LongestRun);
        using var ending = patience.Token.Register(process.Kill);
        var complaints = process.StandardError.ReadToEndAsync();

        var points = new Dictionary<string, (double, double)>();
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Split(' ') is [var point, var figure] && long.TryParse(figure, CultureInfo.InvariantCulture, out var bytes))
            {
                points[point] = (Stopwatch.GetElapsedTime(started).TotalMilliseconds, bytes / 1e6);
            }
        }

        await process.WaitForExitAsync();
        return process.ExitCode == 0 ? points : throw new InvalidOperationException($"The desktop program failed. {await complaints}");
    }

    private ProcessStartInfo StartInfo(string probe)
    {
        var program = Path.Combine(Repository, "src/Vorlique.Desktop/bin/Release/Vorlique.Desktop.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--data", dataFolder, rendererOption])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["DOTNET_STARTUP_HOOKS"] = Path.Combine(Repository, "tools/Vorlique.Probe/bin/Release/Vorlique.Probe.dll");
        start.Environment["VORLIQUE_PROBE"] = probe;
        if (display is not null)
        {
            // Such a machine has no sound device either, and without one the game would spare itself its music.
            start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
            start.Environment["DISPLAY"] = display;
        }

        return start;
    }
}
