using Vorlique.Backend;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>
/// An honest game is refused only for what it could not know. Each such case is listed here with the fact in the backend that bears it
/// out; any other refusal is a fault of the game or of the rules.
/// </summary>
internal sealed class Refusals
{
    private readonly BackendHost backend;
    private readonly List<string> faults = [];
    private readonly SortedDictionary<string, int> excused = new(StringComparer.Ordinal);

    /// <summary>Hears the connections that are made from now on.</summary>
    public Refusals(World world)
    {
        backend = world.Backend;
        var owners = new Dictionary<string, string>();
        world.Intercept = line => new Wiretap(line, owners, Judge);
    }

    public string Summary => $"refused with reason: {string.Join(", ", excused.Select(excuse => $"{excuse.Key} {excuse.Value}"))}";

    public void Check()
    {
        if (faults is not [])
        {
            throw new PlayException($"The backend refused an honest game. {string.Join('\n', faults)}");
        }
    }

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

    private static string? ExcuseFor(RefusedCall call, IDatabaseReader database)
    {
        if (PathOf(call.Request) is not { } text)
        {
            return (call.Request, call.Refusal.Error) switch
            {
                (Request.IssueCredential, BackendError.WrongNameOrPassword or BackendError.NameTaken) => "a name or password",
                (Request.IssueCredential, BackendError.Throttled) => "too many wrong passwords",
                (Request.Link, BackendError.CredentialAlreadyInUse) => "an account that exists",
                (Request.DeleteAccount, BackendError.ReauthenticationNeeded) => "a password that is asked for again",
                _ => null,
            };
        }

        var path = NodePath.Parse(text);
        return call is not { Refusal.Error: BackendError.PermissionDenied, UserId: { } me } ? null : text.Split('/') switch
        {
            [_, _, "Comps", _, _, _, .., "sc" or "lc"] when !database.Exists(path.Ancestor(5)) => "a vote on a duel that has moved",
            [_, var mode, "Players", var other, "friends", "pending", _] when Friendships.HasBlocked(database, mode, other, me) =>
                "a request to someone who has blocked her",
            ["Chat", .., "Messages" or "RawMessages", _] when database.Exists(NodePath.Parse($"Chat/Bans/{me}")) => "a ban",
            ["Guilds", _, "Guilds", _, "core"] when database.Exists(path) => "a club's name that is taken",
            [.., "action" or "response"] when !database.Exists(path.Parent) => "an answer to what has been withdrawn",
            [_, var mode, "Comps", var competition, "A", var pair] when pair != me && call.Request is Request.Write { Json: not "null" }
                && !database.Exists(NodePath.Parse($"Default/{mode}/Players/{me}/challenges/received/{pair.Replace(me, "")}/{competition}"))
                => "a challenge that has been withdrawn",
            [_, var mode, "Players", var other, "challenges", "received", _, _] when !Friendships.AreFriends(database, mode, me, other) =>
                "a challenge to someone who is no longer a friend",
            ["Guilds", var mode, "Challenges", var week, _, _, _] when week != RunningWeek(database, mode) => "a week that has ended",
            _ => null,
        };
    }

    private static string RunningWeek(IDatabaseReader database, string mode)
    {
        var running = database.Read(NodePath.Parse($"Guilds/{mode}/GuildSettings/CurrentChallenge"));
        return FormattableString.Invariant($"challenge{running["seasonId"].Integer}{running["challengeId"].Integer}");
    }

    private void Judge(RefusedCall call)
    {
        if (backend.OperateAsync(database => ExcuseFor(call, database)).GetAwaiter().GetResult() is { } excuse)
        {
            excused[excuse] = excused.GetValueOrDefault(excuse) + 1;
        }
        else
        {
            faults.Add($"{call.Request} {PathOf(call.Request)} by {call.UserId ?? "nobody"}: {call.Refusal.Error}. {call.Refusal.Reason}");
        }
    }
}
