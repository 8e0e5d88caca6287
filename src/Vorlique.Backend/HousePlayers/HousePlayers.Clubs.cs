/*
 * Keeps the house players active in clubs, at the start and whenever something there changes.
 * SettleInClubsAsync publishes profiles, founds clubs and visits each club in turn. Later,
 * committed changes pass through NoteWhatAwaitsAnAnswer into clubsToTend, and a one-shot timer
 * hands the gathered names to TendAsync. That set is shared between commits and timer, so it is
 * touched only under the gate.
 */
namespace Vorlique.Backend;

public sealed partial class HousePlayers
{
    /// <summary>Accepting, choosing and collecting. The bound keeps a step that fails from being tried for ever.</summary>
    private const int StepsPerVisit = 20;

    /// <summary>An answer that came with the question would not feel like somebody's.</summary>
    private static readonly TimeSpan AnswerDelay = TimeSpan.FromSeconds(3);

    private readonly HashSet<string> clubsToTend = [];
    private ITimer? answerTimer;

    private void WatchTheClubs()
    {
        // The timer has to exist before the subscription. AnswerSoon sets it only when the set is
        // empty, so a club noted without a timer would keep later ones from setting it.
        answerTimer = backend.Time.CreateTimer(_ => Answer(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        backend.Committed += NoteWhatAwaitsAnAnswer;
    }

    /// <summary>Also makes up for whatever was left unanswered when the backend stopped.</summary>
    private async Task SettleInClubsAsync()
    {
        IReadOnlyList<string> clubs = [];
        await ActAsync(database => new HouseProfiles(content.Value).Publish(database)).ConfigureAwait(false);
        await ActAsync(database =>
        {
            new HouseClubs(content.Value).Found(database);
            clubs = database.Keys(Club.All(NodeNames.Live));
        }).ConfigureAwait(false);

        foreach (var club in clubs)
        {
            await TendAsync(club).ConfigureAwait(false);
        }
    }

    private void NoteWhatAwaitsAnAnswer(IReadOnlyList<Change> changes)
    {
        foreach (var path in changes.Where(change => !change.IsPruning).Select(change => change.Path))
        {
            switch (path.Shard, path.Keys)
            {
                // Matches the club's node and anything below it, while the challenge pattern needs
                // exactly that path.
                case (DatabaseShard.Guilds, [NodeNames.Live, "Guilds", var club, ..]):
                    AnswerSoon(club);
                    break;
                case (DatabaseShard.Guilds, [NodeNames.Live, "GuildSettings", "CurrentChallenge"]):
                    _ = ActAsync(TendAllSoon);
                    break;
            }
        }
    }

    private void TendAllSoon(IDatabase database)
    {
        foreach (var club in database.Keys(Club.All(NodeNames.Live)))
        {
            AnswerSoon(club);
        }
    }

    private void AnswerSoon(string club)
    {
        lock (gate)
        {
            // Only the first club starts the delay. One noted two seconds later joins the same
            // round and waits one second, so steady changes cannot put the answer off.
            if (clubsToTend.Count == 0)
            {
                answerTimer?.Change(AnswerDelay, Timeout.InfiniteTimeSpan);
            }

            clubsToTend.Add(club);
        }
    }

    private void Answer()
    {
        List<string> clubs;
        lock (gate)
        {
            // Copying and clearing under one lock loses no club: a later one finds the set empty
            // and sets the timer again.
            clubs = [.. clubsToTend];
            clubsToTend.Clear();
        }

        clubs.ForEach(club => _ = TendAsync(club));
    }

    private async Task TendAsync(string club)
    {
        var busy = true;
        for (var step = 0; busy && step < StepsPerVisit; step++)
        {
            // Cleared first, so a step that ends without a result from Tend also ends the visit.
            // At two applicants a step, one visit accepts at most 40.
            busy = false;
            await ActAsync(database => busy = new HouseClubs(content.Value).Tend(database, club)).ConfigureAwait(false);
        }
    }
}
