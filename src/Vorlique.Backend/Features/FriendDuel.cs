namespace Vorlique.Backend;

/// <summary>Where the challenge and the duel of two friends in one competition lie, as one of them sees it.</summary>
/// <param name="Mode">The mode node of the default shard.</param>
internal sealed record FriendDuel(NodePath Mode, string Competition, string Player, string Friend)
{
    /// <summary>The games settle a duel that was shown less often by a coin toss.</summary>
    public const int ShowsThatDecide = 3;

    public FriendDuel Reversed => this with { Player = Friend, Friend = Player };

    /// <summary>The friend's challenge to the player.</summary>
    public NodePath Challenge => Challenges.Child("received").Child(Friend).Child(Competition);

    /// <summary>There from the duel's start until the player has seen its result.</summary>
    public NodePath Marker => Challenges.Child("inProgress").Child(Friend).Child(Competition);

    public NodePath Challenges => Mode.Child("Players").Child(Player).Child("challenges");

    public NodePath Running => Entry("A");

    public NodePath Ended => Entry("S");

    private string JoinedId => string.CompareOrdinal(Player, Friend) < 0 ? Player + Friend : Friend + Player;

    public static bool IsJoinedId(string key) => key.Length == 2 * Limits.UserIdLength;

    /// <summary>The duel of an entry's node as one of its two players sees it; null for anyone else and for any other key.</summary>
    public static FriendDuel? At(NodePath entry, string? userId)
    {
        if (entry.Keys is not [_, _, var competition, _, var key] || !IsJoinedId(key))
        {
            return null;
        }

        var duel = new FriendDuel(entry.Ancestor(1), competition, key[..Limits.UserIdLength], key[Limits.UserIdLength..]);
        return duel.JoinedId != key ? null : duel.Player == userId ? duel : duel.Friend == userId ? duel.Reversed : null;
    }

    /// <summary>The player may put this entry in place to accept a challenge: it has the friend's look as she sent it.</summary>
    public bool Answers(IDatabaseReader database, DataValue entry) =>
        database.Read(Challenge) is { Exists: true } challenge
        && new[] { "name", "ids", "UID" }.All(field => entry["usrs"]["0"][field].Equals(challenge[field]))
        && entry["usrs"]["1"]["UID"].Text == Player
        && !FriendAwaitsResult(database);

    public bool FriendAwaitsResult(IDatabaseReader database) => database.Exists(Reversed.Marker);

    private NodePath Entry(string list) => Mode.Child("Comps").Child(Competition).Child(list).Child(JoinedId);
}
