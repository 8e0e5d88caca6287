/*
 * Lets clients write requests, blocks and answers under strict rules, and has triggers carry each
 * change over to the other player's lists. A request lies in the receiver's pending list and is
 * mirrored as a mark in the sender's requested list; ignored and ignoredBy pair up the same way,
 * and confirmed pairs with itself. An answer is written to the action child of an entry, which is
 * cleared at once and carried out by CarryOut. The mirroring ends by itself, because a trigger
 * does not run when a write changes nothing.
 */
using static Vorlique.Backend.Friendships;

namespace Vorlique.Backend;

/// <summary>
/// Each player's friends, the requests that she has received and the players whom she has blocked. Every entry has a counterpart in the
/// other player's record, and neither outlives the other; that is how a deleted account leaves everyone's lists.
/// </summary>
internal sealed class FriendsFeature : Feature
{
    /// <summary>
    /// Bounds both ends: what one player has received, through MaxSiblings, and what one player has
    /// sent, through the count in Requests.
    /// </summary>
    private const int MaxOpenRequests = 500;

    /// <summary>
    /// In these paths uid owns the list and other is the player it names, so a request is written
    /// by other into the list of uid. A confirmed entry can only be refreshed directly; friendships
    /// begin and end through the action children.
    /// </summary>
    public override IEnumerable<Rule> Rules =>
    [
        new($"{Lists}/pending", Listen: client => client.IsOwner) { Selections = [new(Limit: Limits.FriendRequestsRead)] },
        new(
            Entry("pending"),
            Listen: client => IsOther(client) && PlayersFeature.Know(client.Database, client["mode"], client["uid"]),
            Write: client => client.IsOwner ? client.IsRemoval || Refreshes(client) : Requests(client))
        {
            Pace = new(20, 0.2), MaxSiblings = MaxOpenRequests,
        },
        new(Action("pending"), Write: client => Refuses(client) || Accepts(client)),
        new($"{Lists}/confirmed", Listen: client => client.IsOwner),
        new(Entry("confirmed"), Read: client => client.IsOwner, Write: client => client.IsOwner && Refreshes(client))
        {
            End = End.WithRecord,
        },
        new(Action("confirmed"), Write: Refuses),
        new($"{Lists}/ignored", Listen: client => client.IsOwner),
        new(Entry("ignored"), Write: client => client.IsOwner && (client.IsRemoval || Refreshes(client) || Blocks(client)))
        {
            End = End.WithAccount,
        },
    ];

    /// <summary>
    /// If a asks b, the entry b/pending/a puts a mark at a/requested/b, and removing either one
    /// removes the other. Marks covers both setting and removal, while Removes passes on removals
    /// alone, so a new confirmed entry does not create its counterpart; Befriend has to write both.
    /// </summary>
    public override IEnumerable<Trigger> Triggers =>
    [
        Trigger.Command(Action("pending"), CarryOut),
        Trigger.Command(Action("confirmed"), CarryOut),
        new(Confirmed, CountFriends),
        Removes("confirmed", "confirmed"),
        Marks("pending", "requested"),
        Removes("requested", "pending"),
        Marks("ignored", "ignoredBy"),
        new(Blocked, EndTies),
        Removes("ignoredBy", "ignored"),
    ];

    /// <summary>
    /// Clearing her own side is enough, as the triggers clear the other. The list ignoredBy is left
    /// out, since its marks stand for blocks that other players made.
    /// </summary>
    public override IEnumerable<Action<IDatabase>> Ties(IDatabaseReader database, string mode, string userId) =>
        from list in new[] { "confirmed", "pending", "requested", "ignored" }
        let entries = ListOf(mode, userId, list)
        from other in database.Keys(entries)
        select new Action<IDatabase>(trees => trees.Write(entries.Child(other), DataValue.Missing));

    private static string Entry(string list) => $"{Lists}/{list}/{{other}}";

    private static string Action(string list) => $"{Entry(list)}/action";

    /// <summary>
    /// True for the player whom the entry names, not for the owner of the list.
    /// </summary>
    private static bool IsOther(Access client) => client["other"] == client.UserId;

    /// <summary>
    /// The entry must exist already, or a refresh could create one past the checks in Requests and
    /// Blocks.
    /// </summary>
    private static bool Refreshes(WriteAccess client) => PlayersFeature.IsFace(client.After) && client.Before.Exists;

    /// <summary>
    /// Here other is the sender, so the count is of her own open requests: with 499 one more
    /// passes, with 500 none does.
    /// </summary>
    private static bool Requests(WriteAccess client) =>
        IsOther(client)
        && Introduces(client)
        && PlayersFeature.IsOwnName(client.After["username"])
        && !AreFriends(client.Database, client["mode"], client["uid"], client["other"])
        && client.Database.Count(ListOf(client["mode"], client["other"], "requested"), MaxOpenRequests) < MaxOpenRequests
        && !IsBlocked(client);

    /// <summary>
    /// Only a new block needs room; the rule tries Refreshes first, so a full list can still be
    /// updated.
    /// </summary>
    private static bool Blocks(WriteAccess client) => Introduces(client) && HasRoom(client, client["uid"], "ignored", "maxBlocked");

    /// <summary>The entry is a face, and joins two different players who both have a profile.</summary>
    private static bool Introduces(WriteAccess client) =>
        PlayersFeature.IsFace(client.After)
        && client["uid"] != client["other"]
        && Both(client).All(userId => PlayersFeature.Know(client.Database, client["mode"], userId));

    /// <summary>Both may end a friendship at once. What is gone already is no error for the second.</summary>
    private static bool Refuses(WriteAccess client) => client.IsOwner && client.After.Integer == FriendAnswers.Refuse;

    /// <summary>The same goes for two who accept each other's requests.</summary>
    private static bool Accepts(WriteAccess client) =>
        client.IsOwner
        && client.After.Integer == FriendAnswers.Accept
        && (AreFriends(client.Database, client["mode"], client["uid"], client["other"])
            || (client.Database.Exists(client.Path.Parent) && BothHaveRoom(client) && !IsBlocked(client)));

    /// <summary>
    /// A block in either direction counts.
    /// </summary>
    private static bool IsBlocked(Access client) =>
        HasBlocked(client.Database, client["mode"], client["uid"], client["other"])
        || HasBlocked(client.Database, client["mode"], client["other"], client["uid"]);

    /// <summary>
    /// Accepting adds an entry to both confirmed lists, so neither may be full.
    /// </summary>
    private static bool BothHaveRoom(Access client) => Both(client).All(userId => HasRoom(client, userId, "confirmed", "maxFriends"));

    /// <summary>
    /// With a limit of 100, a list of 99 has room and one of 100 has not. A missing setting reads
    /// as null, which makes the comparison false, so nobody has room.
    /// </summary>
    private static bool HasRoom(Access client, string userId, string list, string limit) =>
        client.Database.Count(ListOf(client["mode"], userId, list))
        < client.Database.Read(NodePath.Parse($"Default/{client["mode"]}/{NodeNames.GenericInfo}/settings/{limit}")).Integer;

    private static string[] Both(Access client) => [client["uid"], client["other"]];

    private static void CarryOut(Change action, IDatabase database)
    {
        // Either answer removes the entry itself: a pending one is used up, and a confirmed one
        // ends the friendship, whose other side a trigger removes.
        database.Write(action.Path.Parent, DataValue.Missing);
        if (action.After.Integer == FriendAnswers.Accept)
        {
            var (mode, owner, other) = Parties(action);
            Befriend(database, mode, owner, other);
            Befriend(database, mode, other, owner);
        }
    }

    /// <summary>A block ends what is open between the two, and a friendship that began while it was on its way.</summary>
    private static void EndTies(Change block, IDatabase database)
    {
        var (mode, owner, other) = Parties(block);
        // Only a new block ends ties; refreshing or lifting one has an entry before it and does
        // nothing. Clearing the owner's three lists suffices, as the triggers clear the
        // counterparts.
        foreach (var list in block.Before.Exists ? [] : new[] { "pending", "requested", "confirmed" })
        {
            database.Write(ListOf(mode, owner, list).Child(other), DataValue.Missing);
        }
    }

    private static void Befriend(IDatabase database, string mode, string owner, string friend)
    {
        // When both have asked each other, the second request is still open after CarryOut has
        // removed the answered one.
        database.Write(ListOf(mode, owner, "pending").Child(friend), DataValue.Missing);
        // The face is looked up by the friend's id rather than taken from the request.
        database.Write(ListOf(mode, owner, "confirmed").Child(friend), PlayersFeature.FaceOf(database, mode, friend));
    }

    /// <summary>
    /// Runs for each side's own entry, and counts the list anew instead of adding one, so a mere
    /// refresh cannot shift the number.
    /// </summary>
    private static void CountFriends(Change entry, IDatabase database)
    {
        var (mode, owner, _) = Parties(entry);
        // Without this check, writing the count would create a profile holding nothing else once
        // the real one is gone.
        if (database.Exists(Club.Profile(mode, owner)))
        {
            database.Write(Club.Profile(mode, owner).Child("friendCount"), FriendsOf(database, mode, owner).Count);
        }
    }

    /// <summary>Keeps a bare mark for each entry of a list in a list of the other player, which only the backend sees.</summary>
    private static Trigger Marks(string list, string opposite) => new(Entry(list), (entry, database) =>
        database.Write(CounterpartOf(entry, opposite), entry.After.Exists ? true : DataValue.Missing));

    private static Trigger Removes(string list, string opposite) => new(Entry(list), (entry, database) =>
    {
        if (!entry.After.Exists)
        {
            database.Write(CounterpartOf(entry, opposite), DataValue.Missing);
        }
    });

    /// <summary>
    /// An entry of a that names b leads to the entry of b that names a, in the given list.
    /// </summary>
    private static NodePath CounterpartOf(Change entry, string list)
    {
        var (mode, owner, other) = Parties(entry);
        return ListOf(mode, other, list).Child(owner);
    }

    /// <summary>
    /// Works for entries and their action children alike, since both patterns use the same key
    /// names. Owner and other are both strings, so a swapped order would go unnoticed by the
    /// compiler.
    /// </summary>
    private static (string Mode, string Owner, string Other) Parties(Change change) =>
        (change["mode"], change["uid"], change["other"]);
}
