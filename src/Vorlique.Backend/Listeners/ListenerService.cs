namespace Vorlique.Backend;

/// <summary>Tells each listener what changes, for as long as its client may read it.</summary>
internal sealed class ListenerService(IStorage storage, GuardedDatabase database, CommitLoop loop)
{
    /// <summary>A game follows only the room that it shows, and each message goes to every follower.</summary>
    private const int FollowersPerList = 1;

    private const int RecheckedAtOnce = 20;

    /// <summary>Pays for its work as a client does, so that it yields to players, also to one who has just come.</summary>
    private readonly Lane lane = new(isCharged: true);
    private readonly Dictionary<(NodePath, Selection?), Watch> watchesByQuery = [];
    private readonly PathTree<Watch> watches = new();
    private readonly PathTree<Subscription> byGrounds = new();

    public void Listen(Session session, Request.Listen request)
    {
        var subscription = Admit(session, request.Listener, request.Path, request.Selection, asList: false);
        var (path, selection) = (subscription.Path, subscription.Selection);
        var view = storage.Read(path, selection, Limits.LeavesPerRead);
        var watch = watchesByQuery.GetValueOrDefault((path, selection))
            ?? (selection.Limit is null ? new NodeWatch(storage, path, selection) : new WindowWatch(storage, path, selection, view));

        // Nothing says why a child went while the client was away, but from a window it may well have slid.
        var first = new View(0, DataJson.WriteExactly(view), SlidOut: selection.Limit is not null);

        // The view may hold another server's commit that is yet to be heard, and all of a window's listeners must start from the same.
        if (watch is WindowWatch window && window.CatchUpWith(view))
        {
            watch.Subscriptions.ForEach(other => Tell(other, first));
        }

        Add(subscription, watch, first);
    }

    public void Follow(Session session, Request.Follow request)
    {
        var subscription = Admit(session, request.Listener, request.Path, request.Selection, asList: true);
        var path = subscription.Path;
        var watch = (ListWatch?)watchesByQuery.GetValueOrDefault((path, null)) ?? new ListWatch(storage, path);
        Add(subscription, watch, request.After is { } position
            ? watch.Since(position, Limits.ChildrenToCatchUp)
            : new View(0, storage.Read(path, request.Selection, Limits.LeavesPerRead).ToString(), watch.Position));
    }

    public void Unlisten(Session session, long listener)
    {
        if (!session.Subscriptions.Remove(listener, out var subscription))
        {
            return;
        }

        Unfile(subscription);
        var watch = subscription.Watch;
        watch.Subscriptions.Remove(subscription);
        if (watch.Subscriptions.Count == 0)
        {
            watchesByQuery.Remove(watch.Key);
            watches.Remove(watch.Path, watch);
        }
    }

    public void UnlistenAll(Session session) => session.Subscriptions.Keys.ToList().ForEach(listener => Unlisten(session, listener));

    /// <summary>Ends the listeners whose right the changes took away, and tells the others.</summary>
    public void Refresh(IReadOnlyList<Touch> touches)
    {
        Recheck(touches.SelectMany(touch => byGrounds.Touching(touch.Path)).Distinct().ToList());
        var concerned = touches.Select(touch => (Touch: touch, Watches: watches.Touching(touch.Path))).ToList();

        // A deleted account may take hundreds of them along, and to read each would hold up everybody.
        var gone = concerned.Where(one => one.Watches.Count > 1).Select(one => one.Touch.Path).Where(node => !storage.Exists(node)).ToList();
        var pairs = concerned.SelectMany(one => one.Watches, (one, watch) => (one.Touch, Watch: watch));
        foreach (var changes in pairs.ToLookup(pair => pair.Watch, pair => pair.Touch))
        {
            var subscriptions = changes.Key.Subscriptions;
            try
            {
                if (changes.Key.Advance([.. changes], gone.Exists(node => node.Contains(changes.Key.Path))) is { } update)
                {
                    subscriptions.ForEach(subscription => Tell(subscription, update));
                }
            }
            catch (RefusedException refusal)
            {
                subscriptions.ToList().ForEach(subscription => End(subscription, refusal.Error, refusal.Message));
            }
        }
    }

    /// <summary>Ends the listeners that a session may no longer have after its sign-in changed.</summary>
    public void Recheck(Session session) => Recheck(session.Subscriptions.Values.ToList());

    private static void Tell(Subscription subscription, Update update) =>
        subscription.Session.Tell(update with { Listener = subscription.Listener });

    private Subscription Admit(Session session, long listener, string path, Selection selection, bool asList)
    {
        Unlisten(session, listener);
        var subscription = new Subscription(session, listener, NodePath.Parse(path), selection, asList);
        var others = session.Subscriptions.Values;
        if (others.Count >= Limits.ListenersPerConnection
            || others.Count(other => other.IsFollower == asList && other.Path.Equals(subscription.Path))
                >= (asList ? FollowersPerList : Limits.ListenersPerNode))
        {
            throw new RefusedException(BackendError.Throttled, "The connection has too many listeners.");
        }

        subscription.Grounds = GroundsOf(subscription) ?? throw GuardedDatabase.Denied("listen to", subscription.Path);
        return subscription;
    }

    private void Add(Subscription subscription, Watch watch, Update? first)
    {
        if (watchesByQuery.TryAdd(watch.Key, watch))
        {
            watches.Add(watch.Path, watch);
        }

        subscription.Watch = watch;
        subscription.Session.Subscriptions[subscription.Listener] = subscription;
        watch.Subscriptions.Add(subscription);
        File(subscription);
        if (first is not null)
        {
            subscription.Session.Answer(first with { Listener = subscription.Listener });
        }
    }

    private List<NodePath>? GroundsOf(Subscription subscription) =>
        database.GroundsToHear(subscription.Session.UserId, subscription.Path, subscription.Selection, subscription.IsFollower);

    /// <summary>Many listeners may share a sign-in or a club that ends, and then everybody else gets her turn in between.</summary>
    private void Recheck(List<Subscription> doubtful)
    {
        if (doubtful.Count <= RecheckedAtOnce)
        {
            doubtful.ForEach(Recheck);
            return;
        }

        foreach (var some in doubtful.Where(subscription => !subscription.IsDoubtful).Chunk(RecheckedAtOnce))
        {
            Array.ForEach(some, subscription => subscription.IsDoubtful = true);
            loop.Post(new Job(lane, () => RecheckAll(some), _ => { }));
        }
    }

    private void RecheckAll(Subscription[] some)
    {
        var workBefore = storage.Work;
        foreach (var subscription in some)
        {
            subscription.IsDoubtful = false;
            if (subscription.Session.Subscriptions.GetValueOrDefault(subscription.Listener) == subscription)
            {
                Recheck(subscription);
            }
        }

        lane.Owed += 1 + Cost.OfRows(storage.Work - workBefore);
    }

    private void Recheck(Subscription subscription)
    {
        if (GroundsOf(subscription) is { } grounds)
        {
            Unfile(subscription);
            subscription.Grounds = grounds;
            File(subscription);
        }
        else
        {
            End(subscription, BackendError.PermissionDenied, $"Permission to read {subscription.Path} has ended.");
        }
    }

    private void File(Subscription subscription) => subscription.Grounds.ForEach(node => byGrounds.Add(node, subscription));

    private void Unfile(Subscription subscription) => subscription.Grounds.ForEach(node => byGrounds.Remove(node, subscription));

    private void End(Subscription subscription, BackendError error, string reason)
    {
        Unlisten(subscription.Session, subscription.Listener);
        subscription.Session.Tell(new ListenerEnded(subscription.Listener, error, reason));
    }
}
