/*
 * Takes a club's challenge from the moderator's choice of a difficulty to the members' counts.
 * Clients write a difficulty or an amount; the rules judge it, then the triggers book it. Until
 * the club has chosen, Add raises just the member's row. Begin then caps and sums the rows into
 * the club's record, and from there on Add raises both. ChallengeCalendar moves the week on and
 * resets the choice, which lets Chooses pass again.
 */
namespace Vorlique.Backend;

/// <summary>The clubs' weekly challenge: its settings, the moderator's choice of a difficulty, and the members' stars and cities.</summary>
internal sealed class ClubChallengesFeature : Feature
{
    private const string Choice = $"{ClubsFeature.Clubs}/challengeDifficulty";
    /// <summary>
    /// Must name the same node as Club.Progress, through which Begin finds the rows that Add
    /// reaches by the command's path.
    /// </summary>
    private const string Progress = "Guilds/{mode}/Challenges/{week}/{club}";

    /// <summary>Nobody gets a result every five seconds for long, and everyone may listen to a club's progress.</summary>
    private static readonly Rate Results = new(Burst: 20, PerSecond: 0.2);

    public override IEnumerable<Rule> Rules =>
    [
        new("Guilds/{mode}/GuildSettings", Listen: client => client.IsSignedIn),
        new(Choice, Write: Chooses),
        new(Progress, Listen: client => client.IsSignedIn),
        new($"{Progress}/{{uid}}/AddStars", Write: client => client.After.Integer is >= 0 and <= Limits.StarsPerResult && TakesPart(client))
        {
            Pace = Results,
        },
        new($"{Progress}/{{uid}}/AddCity", Write: client => client.After.Integer == 1 && TakesPart(client)) { Pace = Results },
    ];

    public override IEnumerable<Trigger> Triggers =>
    [
        new(Choice, Begin),
        Trigger.Command($"{Progress}/{{uid}}/AddStars", (stars, database) => Add(Tally.Stars, stars, database)),
        Trigger.Command($"{Progress}/{{uid}}/AddCity", (cities, database) => Add(Tally.Cities, cities, database)),
    ];

    public override IEnumerable<TimedJob> Jobs => [ChallengeCalendar.Rollover];

    public override void Prepare(IDatabase database, string mode) => ChallengeCalendar.Seed(database, mode);

    /// <summary>
    /// Needs a stored NotSelected, so a choice holds until the calendar resets it. Removing the
    /// choice fails, as null passes neither bound. With 4 members just Easy is open, with 5 also
    /// Normal, with 15 also Hard.
    /// </summary>
    private static bool Chooses(WriteAccess client) =>
        Club.At(client) is var club
        && club.IsLedBy(client.UserId)
        && client.After.Integer >= (long)Difficulty.Easy
        && client.After.Integer <= (long)ChallengeSettings.HardestFor(club.Members.Count)
        && client.Before.Integer == (long)Difficulty.NotSelected;

    /// <summary>Last week's results still count for it, since a member's connection may have been away.</summary>
    private static bool TakesPart(WriteAccess client) =>
        client.IsOwner
        && Club.At(client) is var club
        && club.HasMember(client.UserId)
        && ChallengeSettings.Read(client.Database, client["mode"]) is var settings
        && (client["week"] == settings.Running.Key
            || (client["week"] == settings.Running.Previous.Key && club.JoinedAt(client["uid"]) < settings.BeganAt));

    /// <summary>Sizes the challenge for the club as it is now. What members collected while it had not chosen counts.</summary>
    private static void Begin(Change choice, IDatabase database)
    {
        // A removed choice gives null, the calendar's reset NotSelected. Neither may leave a
        // record, since Add and Reopen take one to mean that the club has chosen.
        if ((Difficulty?)choice.After.Integer is not { } difficulty || difficulty == Difficulty.NotSelected)
        {
            return;
        }

        var club = Club.At(database, choice);
        var settings = ChallengeSettings.Read(database, club.Mode);
        database.Write(club.Record(settings.Running), DataValue.Record(
            ("difficulty", (long)difficulty),
            ("neededStars", settings.NeededStars(difficulty)),
            ("neededCities", difficulty == Difficulty.Hard ? settings.NeededCities : DataValue.Missing),
            ("memberCount", club.Members.Count),
            (Tally.Stars.Total, SoFar(Tally.Stars)),
            (Tally.Cities.Total, SoFar(Tally.Cities))));

        long SoFar(Tally tally)
        {
            var total = 0L;
            var progress = club.Progress(settings.Running);
            foreach (var (userId, row) in database.Read(progress).Children.Where(row => row.Value[tally.Collected].Exists))
            {
                // With a maximum of 30, a row of 40 is cut to 30 and adds 30, so the total matches
                // the rows.
                var counted = Math.Min(tally.In(row), tally.Maximum(settings, difficulty));
                database.Write(progress.Child(userId).Child(tally.Collected), counted);
                total += counted;
            }

            return total;
        }
    }

    private static void Add(Tally tally, Change amount, IDatabase database)
    {
        var club = Club.At(database, amount);
        var settings = ChallengeSettings.Read(database, club.Mode);
        // TakesPart admits two keys, so one that is not the running week's stands for the week
        // before: while challenge20 runs, that is challenge14.
        var week = amount["week"] == settings.Running.Key ? settings.Running : settings.Running.Previous;
        var record = database.Read(club.Record(week));
        var before = tally.In(database.Read(amount.Path.Parent));
        // Without a record the difficulty reads as 0, which has the hard maximum. With a maximum
        // of 100 and 95 before, an amount of 10 counts as 5.
        var room = tally.Maximum(settings, (Difficulty)(record["difficulty"].Integer ?? 0)) - before;
        var counted = Math.Min(amount.After.Integer ?? 0, room);
        // Room is negative when a row exceeds the maximum; adding it would take results away.
        if (counted <= 0)
        {
            return;
        }

        database.Write(amount.Path.Parent.Child(tally.Collected), before + counted);
        if (record.Exists)
        {
            database.Write(club.Record(week).Child(tally.Total), (record[tally.Total].Integer ?? 0) + counted);
        }
    }
}
