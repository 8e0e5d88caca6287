/*
 * Compares measured loudness across scores and enters the results in a report. Rewards are held
 * against the pieces of music, and effects whose names begin with the same word against each
 * other.
 */
using System.Text.RegularExpressions;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Holds the sounds' levels against each other.</summary>
internal static partial class Levels
{
    private const string Decibels = "dB";

    private static readonly string[] Rewards =
    [
        .. new[]
        {
            Sound.Reward, Sound.LevelUp, Sound.GiftOpen, Sound.DailyRewardLootBoxOpen, Sound.CompetitionMavetteWin, Sound.CityUnlock,
            Sound.WheelRewardClothes, Sound.WheelRewardClothesPack,
        }.Select(reward => $"{reward}"),
    ];

    public static void Compare(List<ScoreCheck> checks, BenchReport report)
    {
        var rewards = checks.Where(check => Rewards.Contains(check.Name)).Select(check => check.Loudness).ToList();
        // The volume is a linear factor, so its logarithm is added to a level in decibels: a
        // volume of 0.5 lowers a piece by about 6 dB.
        var pieces = checks.Where(check => check.IsPiece)
            .Select(check => check.Loudness + 20 * Math.Log10(BackgroundMusic.Volume))
            .ToList();
        // Min and Max throw on an empty list, so the checks must hold a reward and a piece.
        // Together the two limits leave 14 - 8 = 6 dB for the spread of the rewards plus that of
        // the pieces.
        report.AtLeast("The softest reward above the loudest piece", rewards.Min() - pieces.Max(), 8, Decibels);
        report.AtMost("The loudest reward above the softest piece", rewards.Max() - pieces.Min(), 14, Decibels);
        foreach (var family in checks.Where(check => !check.IsPiece).GroupBy(check => FirstWord().Match(check.Name).Value))
        {
            if (family.Count() > 1)
            {
                report.AtMost($"Between the effects of {family.Key}…", family.Max(Level) - family.Min(Level), 6, Decibels);
            }
        }

        static double Level(ScoreCheck check) => check.Loudness;
    }

    /// <summary>
    /// UI needs its own alternative, because the other wants a small letter after the first
    /// capital. WheelRewardClothes falls under Wheel.
    /// </summary>
    [GeneratedRegex("^(UI|[A-Z][a-z]+)")]
    private static partial Regex FirstWord();
}
