using Vorlique.Game.Core;
using Vorlique.Game.Online;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

public static partial class Competitions
{
    private const int EntriesPerVotingBatch = 10;

    public static int HowManyEntriesThereAreToVoteOn() =>
        CompetitionObjectList.All.Sum(competition => competition.LoadedVotingEntries.Count);

    /// <summary>
    /// Fills the competitions' <see cref="CompetitionObject.LoadedVotingEntries"/> with the least shown duels of other players,
    /// running ones first, and gives their number.
    /// </summary>
    public static async Task<int> LoadCompetitionsEntriesToVoteOn() => !CanRead ? 0 : await MultiplayerController.WithOverlay(async () =>
    {
        var shuffled = CompetitionObjectList.All.GetList();
        ListExtensions.Shuffle(shuffled);
        readFurther = 0;
        await Load(shuffled, A, (competition, running) => competition.LoadedVotingEntries = running);
        if (MultiplayerSettings.DownloadStoredCompetitions)
        {
            // Keeping to the competitions at hand spares the voter changes of theme, unless there are too few of them.
            var atHand = shuffled.FindAll(competition => competition.LoadedVotingEntries.Count > 0);
            await Load(atHand.Count > 1 ? atHand : [.. atHand.Union(shuffled)], S, (competition, ended) =>
            {
                var loaded = competition.LoadedVotingEntries;
                var room = EntriesPerVotingBatch - HowManyEntriesThereAreToVoteOn();
                loaded.AddRange([.. ended.ExceptBy(loaded.Select(entry => entry.uid), entry => entry.uid).Take(room)]);
            });
        }

        var count = HowManyEntriesThereAreToVoteOn();
        Log.Info($"Loaded {count} competition entries from server");
        return count;
    });

    /// <summary>Sends the likes and shows of voted duels. Each goes by itself, so a duel that has moved since costs only its own.</summary>
    public static void SubmitVotedCompetitionEntries(CompetitionObject competition, IEnumerable<CompetitionEntry> entries) =>
        Outbox.Add(entries.SelectMany(entry => VotesOn(entry, competition)));

    private static IEnumerable<CastVote> VotesOn(CompetitionEntry entry, CompetitionObject competition)
    {
        var node = Invariant($"{competition.ServerID}/{(entry.IsAStoredCompetition ? S : A)}/{entry.uid}");
        foreach (var user in entry.usrs.Where(user => user.AdditionalLikes > 0 && TakesLikes(competition, entry)))
        {
            var likes = Invariant($"{node}/{nameof(entry.usrs)}/{user.DownloadedPositionInList}/{nameof(user.lc)}");
            yield return new CastVote { count = likes, more = user.AdditionalLikes, seen = user.lc };
        }

        yield return new CastVote { count = $"{node}/{ShowCountField}", more = 1, seen = entry.sc };
    }

    private static bool TakesLikes(CompetitionObject competition, CompetitionEntry entry) =>
        !entry.IsAStoredCompetition
        && (entry.ts + competition.RawDuration >= MultiplayerController.ServerTime || MultiplayerSettings.SendVotesForEndedCompetitions);

    /// <summary>Reads the lists of a few competitions and, while there are too few duels, of ever more at once. Most may be empty.</summary>
    private static async Task Load(List<CompetitionObject> competitions, string listName, Action<CompetitionObject, List<CompetitionEntry>> take)
    {
        for (var (start, size) = (0, 4); start < competitions.Count && HasRoom(); start += size, size *= 4)
        {
            var some = competitions.Skip(start).Take(size).ToList();
            var lists = await Task.WhenAll(some.Select(each => LeastShown(each, listName)));
            foreach (var (competition, duels) in some.Zip(lists).TakeWhile(_ => HasRoom()))
            {
                take(competition, duels);
            }
        }

        static bool HasRoom() => HowManyEntriesThereAreToVoteOn() < EntriesPerVotingBatch;
    }

    private static Task<List<CompetitionEntry>> LeastShown(CompetitionObject competition, string listName) => GetCompetitionEntries(
        competition,
        MultiplayerSettings.CompetitionEntriesToLoadPerCompetition,
        listName,
        CompetitionOrderByMethod.ShowCount,
        CompetitionSortOrder.First,
        includeSelf: false);
}
