/*
 * Builds the sound command, which measures scores and turns the findings into an exit code. With
 * files named, only those are checked for faults. With none, CheckAll measures the shipped scores,
 * compares their levels, and then plays and measures the loud moments. Both ways can also write
 * what was measured as WAV files.
 */
using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class SoundTool : ITool
{
    public Command CreateCommand()
    {
        var scores = new Argument<string[]>("FILE")
        {
            Description = "The scores to measure. Without any, all are, and the game's loudest moments are played.",
            Arity = ArgumentArity.ZeroOrMore,
        };
        var waves = new Option<string?>("--wav") { Description = "Write what is measured as WAV files to this folder.", HelpName = "DIR" };
        var command = new Command("sound", "Measure how the game sounds, and check what can be told without hearing it.") { scores, waves };
        command.SetAction(arguments =>
        {
            var (files, folder) = (arguments.GetValue(scores)!, arguments.GetValue(waves));
            // The exit code is 0 only if no check has a fault and, in a full run, no limit in the
            // report is missed.
            return (files is [] ? CheckAll(folder) : Check(files, folder).TrueForAll(check => check.Faults is [])) ? 0 : 1;
        });
        return command;
    }

    private static List<ScoreCheck> Check(IEnumerable<string> files, string? waves)
    {
        Console.WriteLine(ScoreCheck.Heading);
        // The spread runs the query to its end, so every file is printed in turn, even after one
        // with faults. A score that cannot be parsed throws instead and stops the run.
        return
        [
            .. files.Select(file =>
            {
                var check = new ScoreCheck(file);
                Console.WriteLine(check);
                check.Faults.ForEach(fault => Console.WriteLine($"    {fault}"));
                Write(waves, check.Name, check.Samples);
                return check;
            }),
        ];
    }

    private static bool CheckAll(string? waves)
    {
        // Enumeration promises no order; ordinal sorting keeps the printed table the same between
        // runs.
        var files = Directory.EnumerateFiles(Path.Combine(ContentCopy.Shipped, "sounds"), "*.json").Order(StringComparer.Ordinal);
        var checks = Check(files, waves);
        var report = new BenchReport();
        Levels.Compare(checks, report);
        foreach (var moment in LoudMoment.All)
        {
            var heard = moment.Record();
            // The limit applies to the loudest single window, so one short burst is enough to miss
            // it.
            report.AtMost($"{moment.Name}, its loudest 400 ms", Loudness.Loudest(heard), -12, "LUFS");
            Write(waves, moment.Name, heard);
        }

        return !report.Missed && checks.TrueForAll(check => check.Faults is []);
    }

    /// <summary>
    /// Without --wav the folder is null and nothing is written.
    /// </summary>
    private static void Write(string? folder, string name, float[] samples)
    {
        if (folder is not null)
        {
            Wave.Write(Path.Combine(folder, $"{name}.wav"), samples);
        }
    }
}
