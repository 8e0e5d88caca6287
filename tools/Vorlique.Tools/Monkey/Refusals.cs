/*
 * Listens to the connections of a world and sorts each refusal of the backend into excused or
 * faulty. The constructor hooks into the backend's commits and the world's connections; from then
 * on Judge looks for an excuse in the database, and the commits supply the history that the
 * database no longer holds, such as former clubs and leaps of the clock. Faults are only gathered
 * when they happen, and Check throws them later. It also counts the votes sent, for the tally to
 * compare.
 */
using System.Text.Json.Nodes;
using Vorlique.Backend;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>
/// An honest game is refused only for what it could not know. Each such case is listed here with the fact in the backend that bears it
/// out; any other refusal is a fault of the game or of the rules.
/// </summary>
internal sealed class Refusals
{
    /// <summary>
    /// A refusal that comes within this much played time of a sign-out is excused whatever it was
    /// about.
    /// </summary>
    private static readonly TimeSpan LongestLag = TimeSpan.FromSeconds(5.1);

    private readonly BackendHost backend;
    private readonly World world;
    private readonly List<string> faults = [];
    /// <summary>
    /// The club name each user had before the latest change to it; only the last one is kept.
    /// </summary>
    private readonly Dictionary<string, string> formerClubs = [];
    private readonly SortedDictionary<string, int> excused = new(StringComparer.Ordinal);
    /// <summary>
    /// The key of each day on which the time was noted, so that a day the clock has left can be
    /// told from one it never had.
    /// </summary>
    private readonly HashSet<string> days = [];
    private readonly Dictionary<string, int> votes = [];
    private long latestTime;
    /// <summary>
    /// The latest time the clock had reached when it was found to be set back, in Unix
    /// milliseconds. It stays 0 until that happens, which keeps the excuses that rest on a set-back
    /// from applying.
    /// </summary>
    private long setBackFrom;

    /// <summary>Hears the connections that are made from now on.</summary>
    public Refusals(World world)
    {
        (this.world, backend) = (world, world.Backend);
        // Both handlers need to hear the commits from the start: a departure or a leap that is
        // missed here cannot be read from the database afterwards.
        backend.Committed += NoteDepartures;
        backend.Committed += _ => NoteTheTime();
        // One dictionary for all the connections, so that what one wiretap enters in it the others
        // can see.
        var owners = new Dictionary<string, string>();
        world.Intercept = line => new Wiretap(line, world, owners, Judge, CountVote);
    }

    public string Summary => $"refused with reason: {string.Join(", ", excused.Select(excuse => $"{excuse.Key} {excuse.Value}"))}";

    /// <summary>How many votes a player's games have sent.</summary>
    public int VotesOf(string userId) => votes.GetValueOrDefault(userId);

    public void Check()
    {
        // Notes the clock even when nothing has been committed since the last call, so that a leap
        // in a quiet stretch is seen.
        NoteTheTime();
        if (faults is not [])
        {
            throw new PlayException($"The backend refused an honest game. {string.Join('\n', faults)}");
        }
    }

    /// <summary>
    /// Null marks a request without a path, which ExcuseFor then judges by its kind and its error
    /// alone.
    /// </summary>
    private static string? PathOf(Request request) => request switch
    {
        Request.Read read => read.Path,
        Request.Write write => write.Path,
        Request.Exchange exchange => exchange.Path,
        Request.Listen listen => listen.Path,
        Request.Follow follow => follow.Path,
        Request.RemoveOnDisconnect removal => removal.Path,
        _ => null,
    };

    /// <summary>
    /// Goes by the pair of request and error, so the same error on another request finds no excuse.
    /// A refused Resume is excused only when the call has a known user.
    /// </summary>
    private static string? AccountExcuse(RefusedCall call) => (call.Request, call.Refusal.Error) switch
    {
        (Request.IssueCredential, BackendError.WrongNameOrPassword or BackendError.NameTaken) => "a name or password",
        (Request.IssueCredential, BackendError.Throttled) => "too many wrong passwords",
        (Request.Resume, BackendError.InvalidCredential) when call.UserId is not null => "a sign-in that has ended elsewhere",
        (Request.Link, BackendError.CredentialAlreadyInUse) => "an account that exists",
        (Request.DeleteAccount, BackendError.ReauthenticationNeeded) => "a password that is asked for again",
        _ => null,
    };

    /// <summary>
    /// Each arm pairs the shape of a path with a fact in the database, and a path whose fact does
    /// not hold falls through to null. Taking her own id out of a pair leaves the other's: with me
    /// as "ann", "annbob" gives "bob".
    /// </summary>
    private static string? DuelExcuse(NodePath path, string me, IDatabaseReader database) => path.Keys switch
    {
        [_, "Comps", _, _, _, .., "sc" or "lc"] when !database.Exists(path.Ancestor(5)) => "a vote on a duel that has moved",
        [_, "Comps", var competition, "A", var pair] when pair != me
            && !database.Exists(path.Ancestor(1).Child($"Players/{me}/challenges/received/{pair.Replace(me, "")}/{competition}")) =>
            "a challenge that is no longer open",
        [_, "Players", _, "challenges", "received", var friend, var competition, "action"]
            when !database.Exists(new FriendDuel(path.Ancestor(1), competition, me, friend).Running) =>
            "an entry that was cleared away while she slept",
        [var mode, "Players", var other, "challenges", "received", _, _] when !Friendships.AreFriends(database, mode, me, other) =>
            "a challenge to someone who is no longer a friend",
        [var mode, "Players", _, "challenges", "received", var friend] when !Friendships.AreFriends(database, mode, me, friend) =>
            "the challenges of someone who is no longer a friend",
        _ => null,
    };

    /// <summary>
    /// The first arm that fits gives the text, so a request to a friend is put down to a block if
    /// there is one, and only otherwise to a crossed acceptance. A private room needs friendship or
    /// a shared club, so both must be missing for the excuse to hold.
    /// </summary>
    private static string? SocialExcuse(NodePath path, string me, IDatabaseReader database) => path.Keys switch
    {
        [var mode, "Chats", var pair, ..] when pair.Replace(me, "") is var other
            && !Friendships.AreFriends(database, mode, me, other) && !Club.AreMates(database, mode, me, other) =>
            "a private room with someone who is no longer a friend",
        [var mode, "Players", var other, "friends", "pending", _]
            when Friendships.HasBlocked(database, mode, other, me) || Friendships.HasBlocked(database, mode, me, other) =>
            "a request across a block that one of them has yet to hear of",
        [var mode, "Players", var other, "friends", "pending", _] when Friendships.AreFriends(database, mode, other, me) =>
            "a request that crossed an acceptance",
        [.., "action" or "response" or "command"] when !database.Exists(path.Parent) => "an answer to someone who has gone",
        [_, "Players", _, "friends", ..] when NamesSomeoneGone(path, database) => "a request to or a block of someone who has gone",
        [_, "Feedback", ..] when NamesSomeoneGone(path, database) => "a report of someone who has gone",
        [.., "Messages" or "RawMessages", _] when database.Exists(NodePath.Parse($"Chat/Bans/{me}")) => "a ban",
        _ => null,
    };

    /// <summary>
    /// Any key as long as a user id is taken for one, and someone without a profile in the path's
    /// mode counts as gone.
    /// </summary>
    private static bool NamesSomeoneGone(NodePath path, IDatabaseReader database) => path.Keys.Any(key =>
        key.Length == Limits.UserIdLength && !database.Exists(NodePath.Parse($"Default/{path.Keys[0]}/Players/{key}/profile")));

    /// <summary>
    /// Joins the two numbers without a separator: season 2 and challenge 7 give "challenge27". It
    /// has to match the key in the path exactly.
    /// </summary>
    private static string RunningWeek(IDatabaseReader database, string mode)
    {
        var running = database.Read(NodePath.Parse($"Guilds/{mode}/GuildSettings/CurrentChallenge"));
        return FormattableString.Invariant($"challenge{running["seasonId"].Integer}{running["challengeId"].Integer}");
    }

    /// <summary>
    /// Order matters for a new club: if the name exists, that is the reason given, even when she is
    /// also in another club. The last arm needs the noted history, and also asks the database
    /// whether she has come back, since a member has no excuse.
    /// </summary>
    private string? ClubExcuse(NodePath path, string me, IDatabaseReader database) => path.Keys switch
    {
        [_, "Guilds", _, "core"] when database.Exists(path) => "a club's name that is taken",
        [var mode, "Guilds", _, "core"] when Club.Of(database, mode, me) is not null => "a club that had to wait until she was in another",
        [var mode, "Challenges", var week, _, _, _] when week != RunningWeek(database, mode) => "a week that has ended",
        [var mode, .., "guildRequests", var club] when !Club.Named(database, mode, club).Exists => "a club that has been disbanded",
        [var mode, ..] when formerClubs.GetValueOrDefault(me) is { } club && path.Keys.Contains(club)
            && path.Shard != DatabaseShard.Default && !Club.Named(database, mode, club).HasMember(me) => "a club that she is no longer in",
        _ => null,
    };

    private string? BoardExcuse(NodePath path)
    {
        // Noting the time first makes sure that the present day is among the known days before the
        // path's day is compared with it.
        var today = NoteTheTime();

        // A game that has missed one of several leaps is on a day that the backend has never had.
        return path.Keys is [_, LeaderboardPeriods.Daily, var day, _] && day != today && (days.Contains(day) || setBackFrom > 0)
            ? "a day that the clock has leapt from"
            : null;
    }

    /// <summary>The game times a duel, and knows that it is over, by what the server's clock last told it.</summary>
    private string? ClockExcuse(NodePath path, Request request, long now) =>
        (path.Keys, request) is ([_, "Comps", _, "A" or "S", _], Request.Write { Json: var json })
        && JsonNode.Parse(json)?["ts"]?.GetValue<long>() is { } start
        && (path.Keys[3] == "S" ? start <= setBackFrom : start > now && setBackFrom > 0)
            ? "a duel by a clock that has been set back"
            : null;

    /// <summary>
    /// A recent sign-out comes before everything else, whatever the request. After that, requests
    /// without a path go by their error, while those with one are excused only for a denied
    /// permission and a known user. The path excuses are tried in turn until one is not null; a
    /// null at the end means a fault.
    /// </summary>
    private string? ExcuseFor(RefusedCall call, IDatabaseReader database) => (PathOf(call.Request), call) switch
    {
        _ when world.Played - call.SignedOutAt <= LongestLag => "an ended sign-in, with the news still underway",
        (null, _) => AccountExcuse(call),
        ({ } text, { Refusal.Error: BackendError.PermissionDenied, UserId: { } me }) when NodePath.Parse(text) is var path =>
            DuelExcuse(path, me, database) ?? SocialExcuse(path, me, database) ?? ClubExcuse(path, me, database) ?? BoardExcuse(path)
                ?? ClockExcuse(path, call.Request, database.Now),
        _ => null,
    };

    /// <summary>
    /// Notes the clock and returns the key of the present day. If it had reached 1000 and now reads
    /// 400, setBackFrom becomes 1000 and latestTime stays 1000; a reading of 600 after that leaves
    /// both as they are.
    /// </summary>
    private string NoteTheTime()
    {
        var now = backend.Time.GetUtcNow();
        var time = now.ToUnixTimeMilliseconds();
        // Must come before latestTime is raised, as it compares with the old maximum.
        setBackFrom = time < latestTime ? latestTime : setBackFrom;
        latestTime = Math.Max(latestTime, time);
        var today = LeaderboardPeriods.KeyOf(LeaderboardPeriods.Daily, DateOnly.FromDateTime(now.UtcDateTime));
        days.Add(today);
        return today;
    }

    private void NoteDepartures(IEnumerable<Change> changes)
    {
        foreach (var change in changes)
        {
            // Fits when a club name stood there before, whether it was removed or replaced; a
            // first club has no earlier text and is passed over.
            if (change is { Path.Keys: [_, "Players", var userId, .., "guildName"], Before.Text: { } club })
            {
                formerClubs[userId] = club;
            }
        }
    }

    private void CountVote(string? userId, Request request)
    {
        // Only exchanges on a path under "Comps" that ends in "sc" count as votes; those on "lc"
        // do not, and neither do requests without a user.
        if (userId is not null && request is Request.Exchange { Path: var path } && NodePath.Parse(path).Keys is [_, "Comps", .., "sc"])
        {
            votes[userId] = VotesOf(userId) + 1;
        }
    }

    private void Judge(RefusedCall call)
    {
        // Waits for the answer, so the excuse is judged by the database as it stands while the
        // refusal is being handled.
        if (backend.OperateAsync(database => ExcuseFor(call, database)).GetAwaiter().GetResult() is { } excuse)
        {
            excused[excuse] = excused.GetValueOrDefault(excuse) + 1;
        }
        else
        {
            // Kept rather than thrown, because this runs as a callback of the connection; the
            // player's run fails at the next Check.
            faults.Add($"{call.Request} {PathOf(call.Request)} by {call.UserId ?? "nobody"}: {call.Refusal.Error}. {call.Refusal.Reason}");
        }
    }
}
