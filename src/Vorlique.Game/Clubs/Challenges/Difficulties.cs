using Vorlique.Game.Ui;
using Vorlique.Services;
using static Vorlique.Game.Clubs.Guild;

namespace Vorlique.Game.Clubs;

/// <summary>What a difficulty is called, which clubs may choose it, and the pieces that show what it asks.</summary>
public static class Difficulties
{
    public static ChallengeDifficulty AsDifficulty(this DataSnapshot node) =>
        (ChallengeDifficulty)Math.Clamp(node.AsInt(), 0, (int)ChallengeDifficulty.hard);

    public static string Title(this ChallengeDifficulty difficulty) => difficulty switch
    {
        ChallengeDifficulty.easy => "Easy",
        ChallengeDifficulty.normal => "Normal",
        ChallengeDifficulty.hard => "Hard",
        _ => "",
    };

    public static int MembersNeeded(this ChallengeDifficulty difficulty) => difficulty switch
    {
        ChallengeDifficulty.normal => 5,
        ChallengeDifficulty.hard => 15,
        _ => 0,
    };

    /// <summary>One star for easy, two for normal, three for hard.</summary>
    public static Node BuildStars(this ChallengeDifficulty difficulty, float size) =>
        Kit.Row(0, Enumerable.Range(0, (int)difficulty).Select(_ => Kit.Icon(Icons.GoldStar, size)));

    public static Node BuildTarget(this ChallengeDifficulty difficulty, TextStyle style, string ending = "")
    {
        var needed = GuildCompetitionAndChallegeInfo.GetDifficultyStats(difficulty)?.needed;
        var text = FormattableString.Invariant($"Collect <b>{needed}</b> <sprite=0, color={Colors.PinkMain}>{ending}");
        var node = Kit.Text(text, style).Bind(out Label label);
        label.Sprites = [Icons.StarFilled];
        return node;
    }

    /// <summary>How the club's last challenge ended; null before its first has.</summary>
    public static Node? BuildLastResult(this Guild club) =>
        club.prevSeasonChallenges.Concat(club.currentSeasonChallenges).LastOrDefault(week => week != club.RunningChallenge) is { } old
            ? Kit.Caption(FormattableString.Invariant($"The last challenge: <b>{(int)(old.GetChallengeProgress() * 100)}%</b> done"))
            : null;

    /// <summary>The hard challenge's cities, with how often each member is to compete there; null for the other difficulties.</summary>
    public static Node? BuildCities(this ChallengeDifficulty difficulty, float size)
    {
        var entries = FormattableString.Invariant($"and enter <b>{GuildCompetitionAndChallegeInfo.hardCities.needed}</b> competitions in");
        var cities = GuildCompetitionAndChallegeInfo.Cities
            .Select(city => Kit.Column(4, Kit.Icon(city.Icon, size), Kit.Text(city.Name, Theme.SmallStrong).OneLine()));
        return difficulty == ChallengeDifficulty.hard ? Kit.Column(8, Kit.Text(entries, Theme.Label), Kit.EvenRow(cities)) : null;
    }
}
