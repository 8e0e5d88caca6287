/*
 * Plays one signed-in client through the mix of requests that a running game makes, so that a
 * benchmark can time it while others load the same places. JoinAsync sets up the listeners and
 * room memberships once, and PlayAsync then sends one request for each turn that the caller
 * counts. The turn alone picks the request, except that votes carries on across calls. Disposing
 * the player disposes the client that JoinAsync made.
 */
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Tools;

/// <summary>A player with a real game's listeners, wherever the attackers are: in their competition, their club and their room.</summary>
internal sealed class BusyPlayer(BenchClient client) : IDisposable
{
    private const string City = "Chat/live/Cities/1/Chats/EN";
    private const string Club = $"Guilds/live/Guilds/{HostileWorld.VictimsClub}";
    private const string ClubRoom = $"Chat/live/Guilds/{HostileWorld.VictimsClub}";
    private const string Clock = "Default/live/Info/ts";

    /// <summary>
    /// Made to text once, since the clock and lastSave are both written with this same string.
    /// </summary>
    private static readonly string Now = DataValue.ServerTime.ToString();

    /// <summary>
    /// Moves on only when a vote is sent, one turn in twelve, and does not restart when the
    /// caller's turns do. Each vote so names a duel whose lc is still the 0 that HostileWorld.Duel
    /// seeds; keys 0 to 199 are seeded, which allows 200 votes.
    /// </summary>
    private int votes;

    public static async Task<BusyPlayer> JoinAsync(Uri server, BenchClient account)
    {
        var client = await BenchClient.JoinAsync(new HubTransport(server), account);
        string[] watched =
        [
            $"{client.Player}/challenges", $"{client.Player}/challenges/accepted", $"{client.Player}/challenges/declined",
            $"{client.Player}/friends/confirmed", $"{client.Player}/friends/ignored", $"Default/Roles/{client.UserId}/role",
            $"Chat/Bans/{client.UserId}", "Guilds/live/GuildSettings", Club, $"Guilds/live/JoinMessages/{HostileWorld.VictimsClub}",
            $"{ClubRoom}/Subscribers", $"{ClubRoom}/writingCount", $"{City}/Subscribers", $"{City}/writingCount",
        ];
        // The fourteen paths take consecutive listener numbers, from FirstListener to
        // FirstListener + 13.
        foreach (var (index, path) in watched.Index())
        {
            await client.CallAsync(new Request.Listen(RoomLoad.FirstListener + index, path, Selection.Whole));
        }

        foreach (var (index, room) in new[] { City, ClubRoom }.Index())
        {
            // The city's room is followed as -1 and the club's as -2, while the listeners above
            // count upwards.
            await client.CallAsync(new Request.Follow(-1 - index, $"{room}/Messages", new("ts", Limit: 10, FromEnd: true)));
            // Asked for before the entry is written, so that a connection lost between the two
            // calls leaves no subscriber behind.
            await client.CallAsync(new Request.RemoveOnDisconnect($"{room}/Subscribers/{client.UserId}"));
            await client.CallAsync(new Request.Write($"{room}/Subscribers/{client.UserId}", "0"));
        }

        return new BusyPlayer(client);
    }

    /// <summary>One thing of all that a game asks for, and the next one each turn.</summary>
    public Task PlayAsync(int turn) => client.TryAsync((turn % 12) switch
    {
        0 => new Request.Write(Clock, Now),
        1 => new Request.Read(Clock, Selection.Whole),
        2 => new Request.Read(HostileWorld.VictimsDuels, new("sc", Limit: 4)),
        3 => new Request.Exchange($"{HostileWorld.VictimsDuels}/{HostileWorld.StrangerOf(votes++)}/usrs/1/lc", 0, 1),
        4 => new Request.Read(Club, Selection.Whole),
        5 => new Request.Read("Guilds/live/GuildList", new("timestamp", Limit: 30, FromEnd: true)),
        6 => new Request.Read($"{City}/subscriberCount", Selection.Whole),
        7 => new Request.Write($"{City}/Writing/{client.UserId}", "0"),
        8 => new Request.Write($"{City}/RawMessages/{RoomLoad.NextKey()}", RoomLoad.Message(client.UserId).ToString()),
        9 => new Request.Write($"{City}/Writing/{client.UserId}", "null"),
        10 => new Request.Read($"{client.Player}/profile/basic", Selection.Whole),
        _ => new Request.Write($"{client.Player}/profile/basic/lastSave", Now),
    });

    public void Dispose() => client.Dispose();
}
