/*
 * Fills a data folder with duels, chat, accounts and clubs before a server is started on it, and
 * keeps the accounts for later connections. SeedAsync writes the bulk straight to the database,
 * joins the players through an embedded backend and founds their clubs. Only then does it send the
 * requests of the caller's pile. The helpers build the keys and values that both the seed and the
 * load use.
 */
using Vorlique.Backend;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>What a server holds when it is attacked: the worst that earlier attackers could leave, and everyone's accounts.</summary>
/// <param name="Mates">As many accounts as one address may have. All are in clubs; the first leads the victim's.</param>
/// <param name="Loners">Accounts without a club.</param>
internal sealed record HostileWorld(BenchClient Victim, List<BenchClient> Mates, List<BenchClient> Loners)
{
    /// <summary>Holds the largest duels that can be entered.</summary>
    public const string Duels = "Default/live/Comps/101/A";

    /// <summary>Where the victim votes. Its duels are such as games enter.</summary>
    public const string VictimsDuels = "Default/live/Comps/102/A";

    /// <summary>
    /// Must match the name that SeedAsync gives to chunk 0, which holds the victim.
    /// </summary>
    public const string VictimsClub = "Club 0";
    public const int Cities = 12;
    public const int Addresses = 10;
    public const int LargestLook = 40;
    private const int UsualLook = 12;

    public static string Room { get; } = RoomLoad.MessagesOf(1);

    /// <summary>
    /// Pads to 24 digits, so 7 becomes 23 zeros and a 7, and the keys sort as their numbers do.
    /// </summary>
    public static string StrangerOf(int n) => FormattableString.Invariant($"{n:D24}");

    /// <summary>
    /// Gives one key for a pair whichever comes first: "b" with "a" and "a" with "b" both make
    /// "ab".
    /// </summary>
    public static string PairOf(string userId, string otherId) =>
        string.CompareOrdinal(userId, otherId) < 0 ? userId + otherId : otherId + userId;

    public static DataValue Duel(string userId, int time, int items = LargestLook)
    {
        // The count sets the length of ids: 12 gives 10000 to 10011. Both sides of the duel get
        // the same look.
        var look = $"\"name\":\"Ada\",\"lc\":0,\"ids\":[{string.Join(',', Enumerable.Range(10_000, items))}]";
        return DataJson.Parse($$"""{"usrs":[{{{look}},"UID":""},{{{look}},"UID":"{{userId}}"}],"sc":0,"ts":{{time}}}""");
    }

    /// <summary>
    /// A null pile adds nothing. Otherwise it is asked once for each ordinary member of the
    /// victim's club, with the club's leader as second argument. If a club held 50, these would be
    /// mates 1 to 48, beside the victim and mate 0.
    /// </summary>
    public static async Task<HostileWorld> SeedAsync(string data, Func<BenchClient, BenchClient, IEnumerable<Request>>? pile)
    {
        await RoomLoad.ClearOfPruningAsync();
        // Disposed on return, so that the caller can open the folder with a server of its own.
        using var backend = new BackendHost(new BackendOptions { DataDirectory = data });
        var someone = StrangerOf(0);
        var longest = RoomLoad.Message(someone, new string('x', Limits.ChatMessageLength));
        await backend.OperateAsync(database =>
        {
            foreach (var (list, items) in new[] { (Duels, LargestLook), (VictimsDuels, UsualLook) })
            {
                var duels = Enumerable.Range(0, 200).Select(n => (StrangerOf(n), Duel(someone, n, items)));
                database.Write(NodePath.Parse(list), DataValue.Record(duels));
            }

            database.Write(NodePath.Parse(Room), DataValue.Record(Enumerable.Range(0, 1000).Select(_ => (RoomLoad.NextKey(), longest))));
        });

        var mates = new Quotas().AccountsPerAddress;
        var people = await Task.WhenAll(Enumerable.Range(0, 1 + mates + Addresses).Select(_ => JoinAsync(backend)));
        // The victim comes first, the loners are the last ten and the mates are all between. An
        // allowance of 100 would make 111 people.
        var world = new HostileWorld(people[0], [.. people[1..^Addresses]], [.. people[^Addresses..]]);
        // The victim is in the first chunk with mate 0 at index 1. Found makes index 1 the
        // moderator, so each chunk needs two members or more.
        foreach (var (number, members) in people[..^Addresses].Chunk(Limits.ClubMembers).Index())
        {
            await backend.OperateAsync(database => Found(database, NodePath.Parse($"Guilds/live/Guilds/Club {number}"), members));
        }

        // Through the rules, so that it is no more than they allow.
        await Task.WhenAll(world.Mates[1..(Limits.ClubMembers - 1)].SelectMany(mate =>
            (pile?.Invoke(mate, world.Mates[0]) ?? []).Select(mate.TryAsync)));
        return world;
    }

    private static async Task<BenchClient> JoinAsync(BackendHost backend)
    {
        var player = await BenchClient.JoinAsync(new EmbeddedTransport(backend));
        await player.CallAsync(new Request.Write($"{player.Player}/profile/basic/barebones", """{"username":"Ada","iconID":1}"""));
        return player;
    }

    private static void Found(IDatabase database, NodePath club, BenchClient[] members)
    {
        database.Write(club.Child("core"), DataValue.Record(("description", ""), ("moderator", members[1].UserId)));
        // The moderator is already named in core; the others each get a response to a request.
        foreach (var member in members.Where(member => member != members[1]))
        {
            database.Write(club.Child($"memberRequests/{member.UserId}/response"), 1);
        }
    }
}
