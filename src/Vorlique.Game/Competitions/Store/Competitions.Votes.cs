using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Competition;

public static partial class Competitions
{
    private const int EntriesPerVotingBatch = 10;
    private const int MillisecondsBetweenTries = 10_000;

    public static int HowManyEntriesThereAreToVoteOn() =>
        CompetitionObjectList.All.Sum(competition => competition.LoadedVotingEntries.Count);

    /// <summary>
    /// Fills the competitions' <see cref="CompetitionObject.LoadedVotingEntries"/> with the least shown duels of other players,
    /// running ones first, and gives their number.
    /// </summary>
    public static async Task<int> LoadCompetitionsEntriesToVoteOn() => !CanRead ? 0 : await MultiplayerController.WithOverlay(async () =>
    {
        var shuffled = CompetitionObjectList.All.GetList();
        shuffled.Shuffle();
        readFurther = 0;
        var count = await LoadRunningDuels(shuffled);
        if (MultiplayerSettings.DownloadStoredCompetitions)
        {
            // Keeping to the competitions at hand spares the voter changes of theme, unless there are too few of them.
            var atHand = shuffled.FindAll(competition => competition.LoadedVotingEntries.Count > 0);
            count = await TopUpWithEndedDuels(atHand.Count > 1 ? atHand : atHand.Union(shuffled), count);
        }

        Log.Info($"Loaded {count} competition entries from server");
        return HowManyEntriesThereAreToVoteOn();
    });

    /// <summary>Sends the likes and shows of voted duels. Each goes by itself, so a duel that has moved since costs only its own.</summary>
    public static void SubmitVotedCompetitionEntries(CompetitionObject competition, IEnumerable<CompetitionEntry> entries)
    {
        // A player who is signed out while she votes leaves the scene only afterwards, when her votes can no longer count.
        if (Me == "")
        {
            return;
        }

        foreach (var entry in entries)
        {
            var node = ListOf(competition, entry.IsAStoredCompetition ? S : A).Child(entry.uid);
            foreach (var user in entry.usrs.Where(user => user.AdditionalLikes > 0 && TakesLikes(competition, entry)))
            {
                Add(user.AdditionalLikes, node.Child(nameof(entry.usrs)).Child(user.DownloadedPositionInList).Child(nameof(user.lc)), user.lc)
                    .InBackground();
            }

            Add(1, node.Child(ShowCountField), entry.sc).InBackground();
        }
    }

    /// <summary>Adds to a count that others add to as well, as soon as there is a connection.</summary>
    private static async Task Add(long more, DatabaseReference count, long seen)
    {
        var voter = Me;
        for (var isFirstTry = true; ; isFirstTry = false)
        {
            await Clock.Until(() => (CanRead && BackendClient.Current.IsReachable) || Me != voter);
            if (Me != voter)
            {
                return;
            }

            try
            {
                // Perhaps only the answer was lost, so a further try adds only if the count still stands where it stood.
                if (isFirstTry || (await count.GetAsync()).AsLong() == seen)
                {
                    await count.RunTransactionAsync(now => (seen = now) + more, seen);
                }

                return;
            }
            catch (DatabaseException error) when (error.Error == BackendError.Unreachable)
            {
                // A backend that cannot write drops the connection at every try.
                await Clock.Delay(MillisecondsBetweenTries);
            }
        }
    }

    private static bool TakesLikes(CompetitionObject competition, CompetitionEntry entry) =>
        !entry.IsAStoredCompetition
        && (entry.ts + competition.RawDuration >= MultiplayerController.ServerTime || MultiplayerSettings.SendVotesForEndedCompetitions);

    private static async Task<int> LoadRunningDuels(IEnumerable<CompetitionObject> competitions)
    {
        var count = 0;
        foreach (var competition in competitions.TakeWhile(_ => count < EntriesPerVotingBatch))
        {
            competition.LoadedVotingEntries = await LeastShown(competition, A);
            count += competition.LoadedVotingEntries.Count;
        }

        return count;
    }

    private static async Task<int> TopUpWithEndedDuels(IEnumerable<CompetitionObject> competitions, int count)
    {
        foreach (var competition in competitions.TakeWhile(_ => count < EntriesPerVotingBatch))
        {
            var ended = await LeastShown(competition, S);
            var loaded = competition.LoadedVotingEntries;
            var added = ended.ExceptBy(loaded.Select(entry => entry.uid), entry => entry.uid).Take(EntriesPerVotingBatch - count).ToList();
            loaded.AddRange(added);
            count += added.Count;
        }

        return count;
    }

    private static Task<List<CompetitionEntry>> LeastShown(CompetitionObject competition, string listName) => GetCompetitionEntries(
        competition,
        MultiplayerSettings.CompetitionEntriesToLoadPerCompetition,
        listName,
        CompetitionOrderByMethod.ShowCount,
        CompetitionSortOrder.First,
        includeSelf: false);
}
