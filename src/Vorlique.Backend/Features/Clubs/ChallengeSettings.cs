namespace Vorlique.Backend;

internal enum Difficulty
{
    NotSelected = 0,
    Easy = 1,
    Normal = 2,
    Hard = 3,
}

/// <summary>The "GuildSettings" node, which operators may edit: the running challenge and what each difficulty asks of a member.</summary>
internal sealed class ChallengeSettings(DataValue node)
{
    public Week Running => new(Number("CurrentChallenge", "seasonId"), Number("CurrentChallenge", "challengeId"));

    public long BeganAt => Number("CurrentChallenge", "timestamp");

    public long EndsAt => BeganAt + Number("ChallengeTimer");

    public long NeededCities => Number("hard", "neededCities");

    public long MaximumCities => Number("hard", "maximumCities");

    public static NodePath Node(string mode) => Club.Root(mode).Child("GuildSettings");

    public static ChallengeSettings Read(IDatabaseReader database, string mode) => new(database.Read(Node(mode)));

    public static Difficulty HardestFor(int members) => members switch
    {
        >= 15 => Difficulty.Hard,
        >= 5 => Difficulty.Normal,
        _ => Difficulty.Easy,
    };

    public long NeededStars(Difficulty difficulty) => Number(KeyOf(difficulty), "needed");

    /// <summary>Until a club has chosen, its members may collect as much as the hardest challenge would count.</summary>
    public long MaximumStars(Difficulty difficulty) => Number(KeyOf(difficulty), "maximum");

    private static string KeyOf(Difficulty difficulty) => difficulty switch
    {
        Difficulty.Easy => "easy",
        Difficulty.Normal => "normal",
        _ => "hard",
    };

    private long Number(params ReadOnlySpan<string> keys) => node.At(keys).Integer ?? 0;
}
