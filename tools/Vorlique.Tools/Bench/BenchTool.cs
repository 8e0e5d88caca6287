/*
 * Builds the bench command with a subcommand for each benchmark that Discovery finds. Running one
 * gives it a fresh report and turns a missed limit into exit code 1.
 */
using System.CommandLine;
using Vorlique.Desktop;

namespace Vorlique.Tools;

internal sealed class BenchTool : ITool
{
    public Command CreateCommand()
    {
        // Being recursive, the option is also accepted after a subcommand's name. Left out, it is
        // null, and the report then wants every part.
        var only = new Option<string?>("--only")
        {
            Description = "Only the parts whose name matches, where a benchmark has parts.",
            HelpName = "REGEX",
            Recursive = true,
        };
        var bench = new Command("bench", "Measure speed against stated limits; exits non-zero on a miss.") { only };
        foreach (var benchmark in Discovery.All<IBenchmark>())
        {
            var command = new Command(benchmark.Name, benchmark.Description);
            command.SetAction(async arguments =>
            {
                // As in the real program; otherwise the workers' freed pictures would be counted as memory gained.
                using var heap = NativeHeap.KeepSmall();
                var report = new BenchReport(arguments.GetValue(only));
                await benchmark.RunAsync(report);
                return report.Missed ? 1 : 0;
            });
            bench.Add(command);
        }

        return bench;
    }
}
