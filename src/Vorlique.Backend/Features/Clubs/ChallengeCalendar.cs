namespace Vorlique.Backend;

/// <summary>Starts the first challenge, and the next one whenever the running one has had its time.</summary>
internal static class ChallengeCalendar
{
    private static readonly DataValue Content = Seeds.Read("clubs.json");

    public static TimedJob Rollover { get; } = new("club challenges", TimeSpan.FromMinutes(1), TurnOver);

    public static void Seed(IDatabase database, string mode)
    {
        if (!database.Exists(ChallengeSettings.Node(mode)))
        {
            database.Write(ChallengeSettings.Node(mode), Content["settings"]);
            Start(database, mode, Week.First);
        }
    }

    /// <summary>Moves one challenge however late it is, and gives it its full time, so that a holiday does not cost a season.</summary>
    private static IEnumerable<Action<IDatabase>> TurnOver(JobRun run)
    {
        // The mark outlives a run that is cut short, so that the next one gets to the remaining clubs.
        var unfinished = Club.Root(run.Mode).Child("Rollover");
        var settings = ChallengeSettings.Read(run.Database, run.Mode);
        var week = settings.Running;
        if (settings.BeganAt > run.Database.Now)
        {
            // The clock has been set back. The challenge gets its full time from now, and no more.
            yield return database => database.Write(ChallengeSettings.Node(run.Mode).Child("CurrentChallenge/timestamp"), database.Now);
        }

        if (!run.Database.Exists(unfinished))
        {
            if (run.Database.Now < settings.EndsAt)
            {
                yield break;
            }

            week = week.Next;
            yield return database =>
            {
                Start(database, run.Mode, week);
                database.Write(unfinished, true);
            };
        }

        var clubs = run.ForEach(Club.All(run.Mode), (database, node) => Reopen(database, Club.Named(database, run.Mode, node.Key), week));
        var oldProgress = Week.AllOf(week.Season - 2).SelectMany(old => run.Drop(old.Progress(run.Mode)));
        foreach (var piece in clubs.Concat(oldProgress))
        {
            yield return piece;
        }

        yield return database => database.Write(unfinished, DataValue.Missing);
    }

    private static void Start(IDatabase database, string mode, Week week)
    {
        var pairs = Content["cities"].Children.Values.ToList();
        var settings = ChallengeSettings.Node(mode);
        database.Write(settings.Child("Cities"), pairs[(int)(week.Ordinal % pairs.Count)]);
        database.Write(
            settings.Child("CurrentChallenge"),
            DataValue.Record(("timestamp", database.Now), ("seasonId", week.Season), ("challengeId", week.Number)));
    }

    /// <summary>Lets a club choose again, and prunes the seasons whose rewards can no longer be collected.</summary>
    private static void Reopen(IDatabase database, Club club, Week week)
    {
        if (!club.Exists || database.Exists(club.Record(week)))
        {
            return;
        }

        database.Write(club.Choice, (long)Difficulty.NotSelected);
        var seasons = club.Node.Child("challenges");
        foreach (var season in database.Keys(seasons).Except([NodeKey.Of(week.Season - 1), NodeKey.Of(week.Season)]))
        {
            database.Write(seasons.Child(season), DataValue.Missing);
        }
    }
}
