using Vorlique.Backend;

namespace Vorlique.Tools;

/// <summary>What a judge made of a pair: "A", "B" or "same", and whether her preference was clear.</summary>
internal sealed record Verdict(LookPair Pair, string Winner, bool IsClear)
{
    /// <summary>The pairs of a folder with the lines of its <c>verdicts.txt</c>, such as <c>17 B clear</c>.</summary>
    public static List<Verdict> Read(string folder)
    {
        var pairs = File.ReadLines(Path.Combine(folder, LookPair.FileName)).Select(LookPair.Parse).ToDictionary(pair => $"{pair.Number}");
        return
        [
            .. from line in File.ReadLines(Path.Combine(folder, "verdicts.txt"))
               let words = line.Split(' ')
               select new Verdict(pairs[words[0]], words[1], words is [_, "A" or "B", "clear"]),
        ];
    }

    /// <summary>How much more merit the jury sees in the judge's choice than in the other look.</summary>
    public double Lead(HouseContent content)
    {
        var contest = content.Contests[$"{Pair.Competition}"];
        var lead = Jury.Merit(content.ClothesOf(Pair.A), contest) - Jury.Merit(content.ClothesOf(Pair.B), contest);
        return Winner == "A" ? lead : -lead;
    }
}
