/*
 * Compares what each running game holds about its player's ties with the backend's database and
 * with the other games. Await repeats the comparison while the world runs on, until nothing
 * differs or its patience ends. Each round, Differences takes a fresh snapshot from every player
 * and Compare yields one result per topic, null where both sides agree.
 */
using System.Globalization;
using Vorlique.Backend;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>Holds what the games believe about friendships, duels and clubs against each other and against the backend.</summary>
internal static class Agreement
{
    private const int LongestSettlingSeconds = 60;

    /// <summary>Gives the news time to arrive, and throws if the sides still differ.</summary>
    public static void Await(World world, IReadOnlyList<Player> players)
    {
        // The sides are compared before any waiting, so agreement costs no time. The exception
        // comes at the 61st comparison, after 60 runs of a second.
        for (var waited = 0; Differences(world, players) is [_, ..] differences; waited++)
        {
            if (waited == LongestSettlingSeconds)
            {
                throw new PlayException($"The sides disagree.\n{string.Join('\n', differences)}");
            }

            // The condition is never true, so only the time limit ends the run.
            world.RunUntil(() => false, seconds: 1);
        }
    }

    private static List<string> Differences(World world, IEnumerable<Player> players)
    {
        // OfType drops the nulls, so a player without a snapshot is left out.
        var sides = players.Select(player => player.Get(Ties.Take)).OfType<Ties>().ToList();
        // Compare is lazy and reads the database as it goes, so ToList must finish it inside the
        // operation.
        var comparisons = world.Backend.OperateAsync(database => sides.SelectMany(side => Compare(side, sides, database)).ToList());
        return [.. comparisons.GetAwaiter().GetResult().OfType<string>()];
    }

    private static IEnumerable<string?> Compare(Ties side, List<Ties> sides, IDatabaseReader database)
    {
        var (her, mode) = (NodeOf(side.Id), NodeNames.Live);
        var friends = Friendships.FriendsOf(database, mode, side.Id);
        yield return Differ("friends", side.Friends, friends);
        // Asks from the friend's side: a friendship that only she has on record drops out here and
        // shows as a difference.
        yield return Differ("mutual friends", side.Friends, friends.Where(other => Friendships.AreFriends(database, mode, other, side.Id)));
        yield return Differ("friend requests", side.Requests, database.Keys(her.Child("friends/pending")));

        // Her sent challenges are gathered from her friends' received lists. There Friend names
        // her, so it is replaced by the friend's id to match her own view.
        var sent = friends.SelectMany(friend =>
            MatchesIn(friend, "received").Where(match => match.Friend == side.Id).Select(match => match with { Friend = friend }));
        // Challenges that were perhaps sent are taken from both sides, so neither outcome counts
        // as a difference.
        yield return Differ("sent challenges", side.Sent.Except(side.PerhapsSent), sent.Except(side.PerhapsSent));
        yield return Differ("received challenges", side.Received, MatchesIn(side.Id, "received"));
        yield return Differ("duels", side.Duels.Select(duel => duel.Match), MatchesIn(side.Id, "inProgress"));
        foreach (var duel in side.Duels)
        {
            var opposite = sides.Where(other => other.Id == duel.Match.Friend).SelectMany(other => other.Duels)
                .FirstOrDefault(other => other.Match == duel.Match with { Friend = side.Id });
            // If no other game here holds the duel, its terms are compared with themselves and
            // pass.
            yield return Differ($"terms of {duel.Match}", [duel.Terms], [(opposite ?? duel).Terms]);
        }

        var club = Club.Of(database, mode, side.Id);
        yield return Differ("club", [side.Club], [club?.Name ?? ""]);
        if (club is not null)
        {
            yield return Differ("moderator", [side.Moderator], [club.Moderator]);
            // Adding her id demands that her own game lists her; the next check demands the same
            // of the database.
            yield return Differ("club mates", side.Members, club.Members.Union([side.Id]));
            yield return Differ("members", side.Members, club.Members);
            yield return Differ("applicants", side.Applicants, club.Applicants);
            yield return Differ("difficulty", [side.Difficulty], [database.Read(club.Choice).Integer ?? 0]);
            // The stars are compared between the games of one club, not with the database.
            foreach (var mate in sides.Where(other => other.Club == side.Club))
            {
                yield return Differ("club's stars", [side.Stars], [mate.Stars]);
            }
        }

        // Compares as sets, so order and repeats do not matter.
        string? Differ<T>(string what, IEnumerable<T> believed, IEnumerable<T> elsewhere) => believed.ToHashSet().SetEquals(elsewhere)
            ? null
            : $"{side.Id}, {what}: [{string.Join(", ", believed)}] in her game, [{string.Join(", ", elsewhere)}] on the other side.";

        IEnumerable<Match> MatchesIn(string owner, string list) =>
            from friend in database.Read(NodeOf(owner).Child($"challenges/{list}")).Children
            from competition in friend.Value.Children.Keys
            select new Match(friend.Key, int.Parse(competition, CultureInfo.InvariantCulture));
    }

    private static NodePath NodeOf(string userId) => NodePath.Parse($"Default/{NodeNames.Live}/Players/{userId}");
}
