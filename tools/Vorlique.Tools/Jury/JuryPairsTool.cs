/*
 * Draws random looks for the contests in the house content and lays them out in pairs for a person
 * to compare. Run first writes the numbered pairs as text, then starts the game, in which
 * PairSheet pictures them one page at a time.
 */
using System.CommandLine;
using Vorlique.Backend;

namespace Vorlique.Tools;

internal sealed class JuryPairsTool : ITool
{
    public Command CreateCommand()
    {
        var folder = new Argument<string>("DIR") { Description = "Where the list of pairs goes, and the sheets under it." };
        var seed = new Option<int>("--seed") { Description = "Picks the looks.", HelpName = "N" };
        var command = new Command("jury-pairs", "Picture pairs of looks for a person to judge.") { folder, seed };
        command.SetAction(arguments => Run(arguments.GetRequiredValue(folder), arguments.GetValue(seed)));
        return command;
    }

    private static void Run(string folder, int seed)
    {
        var content = new HouseContent(Path.Combine(AppContext.BaseDirectory, "content"));
        var passerby = new Passerby(content, new Random(seed));
        int[] Look(Contest contest) => [.. passerby.DressFor(contest).Select(piece => piece.Id)];
        // ToList fixes the random draws; enumerated again, the query would list other looks than
        // it pictures. Each contest comes five times in a row, so the first has pairs 1 to 5, and
        // chunks of that size never mix contests.
        var pairs = content.Contests.Values
            .SelectMany(contest => Enumerable.Repeat(contest, PairSheet.Pairs))
            .Select((contest, index) => new LookPair(index + 1, contest.ServerId, Look(contest), Look(contest)))
            .ToList();

        // This also creates the folder itself, which the list needs.
        var sheets = Directory.CreateDirectory(Path.Combine(folder, "sheets")).FullName;
        File.WriteAllLines(Path.Combine(folder, LookPair.FileName), pairs.Select(pair => pair.ToString()));
        using var player = Player.Start(new PlayerOptions { FullSpeed = true });
        foreach (var page in pairs.Chunk(PairSheet.Pairs))
        {
            player.Do(() => PairSheet.Write(sheets, page));
        }

        Console.WriteLine($"{pairs.Count} pairs in {sheets}");
    }
}
