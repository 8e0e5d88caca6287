using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class SoundTool : ITool
{
    public Command CreateCommand()
    {
        var scores = new Argument<string[]>("FILE") { Description = "Scores; by default all of them.", Arity = ArgumentArity.ZeroOrMore };
        var waves = new Option<string?>("--wav") { Description = "Write each as a WAV file to this folder.", HelpName = "DIR" };
        var command = new Command("sound", "Measure the scores, and check what can be told without hearing them.") { scores, waves };
        command.SetAction(arguments => Run(arguments.GetValue(scores)!, arguments.GetValue(waves)));
        return command;
    }

    private static int Run(string[] files, string? waves)
    {
        if (files is [])
        {
            files = [.. Directory.EnumerateFiles(Path.Combine(ContentCopy.Shipped, "sounds"), "*.json").Order(StringComparer.Ordinal)];
        }

        var checks = files.Select(file => new ScoreCheck(file)).ToList();
        Console.WriteLine(ScoreCheck.Heading);
        foreach (var check in checks)
        {
            Console.WriteLine(check);
            check.Faults.ForEach(fault => Console.WriteLine($"    {fault}"));
            if (waves is not null)
            {
                Wave.Write(Path.Combine(waves, $"{check.Name}.wav"), check.Samples);
            }
        }

        return checks.TrueForAll(check => check.Faults is []) ? 0 : 1;
    }
}
