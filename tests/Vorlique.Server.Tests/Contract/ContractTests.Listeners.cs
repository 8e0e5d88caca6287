namespace Vorlique.Server.Tests;

public abstract partial class ContractTests
{
    private static readonly NodePath SandboxList = NodePath.Parse(Sandbox.Root);

    [Fact]
    public void AFollowerHearsEveryAddedChildOnceAndOnlyRealDeletions() => Play(async () =>
    {
        await Backend.SetAsync(Sandbox.Root, """{"old":{"sc":1},"stale":{"sc":2},"last":{"sc":50}}""");
        var network = new FlakyTransport(NewTransport);
        var client = Join(network);
        using var follower = client.At(Sandbox.Root).OrderByChild("sc").LimitToLast(1).Follow();
        var heard = follower.News();
        Assert.Equal("""{"last":{"sc":50}}""", (await follower.Loaded).Json);

        await Add(Backend, "b", "a");
        using (var other = new BackendHost(Options with { IsGuest = true }))
        {
            await Add(other, "elsewhere");
            await Add(other, "again");
            await other.OperateAsync(database => database.Prune(SandboxList.Child("stale")));
        }

        await client.At($"{Sandbox.Root}/a/sc").SetAsync(99);
        await client.At($"{Sandbox.Root}/old").RemoveAsync();
        Assert.Equal(["+b", "+a", "+elsewhere", "+again", "-old"], heard);

        heard.Clear();
        network.Cut();
        await Until(() => !client.IsReachable);
        await Add(Backend, "x", "y", "z");
        await Backend.SetAsync($"{Sandbox.Root}/b", "null");
        await Backend.OperateAsync(database => database.Prune(SandboxList.Child("a")));
        network.Mend();
        await client.SettleAsync();
        follower.Dispose();
        await client.At($"{Sandbox.Root}/unheard").SetAsync(1);
        Assert.Equal(["+x", "+y", "+z", "-b"], heard);

        // Dated earlier than the newest, so that a window on the last child would never show them.
        static Task Add(BackendHost backend, params string[] keys) =>
            backend.OperateAsync(database => Array.ForEach(keys, key => database.Write(SandboxList.Child(key).Child("sc"), 3)));
    });

    [Fact]
    public void AListenerTellsADeletionFromAChildThatSlidOutOrWasPruned() => Play(async () =>
    {
        var client = Join();
        var list = client.At(Sandbox.Root);
        await list.SetJsonAsync("""{"a":1,"b":1}""");
        var (fromAll, fromWindow) = (new List<string>(), new List<string>());
        list.ChildRemoved += (_, e) => fromAll.Add($"{e.Snapshot!.Key} {e.SlidOut}");
        list.LimitToLast(2).ChildRemoved += (_, e) => fromWindow.Add($"{e.Snapshot!.Key} {e.SlidOut}");

        await list.Child("c").SetAsync(1);
        await list.Child("c").RemoveAsync();
        await Backend.OperateAsync(database => database.Prune(SandboxList.Child("b")));
        await list.Child("d").SetAsync(1);
        await Backend.OperateAsync(database =>
        {
            database.Write(SandboxList.Child("a"), DataValue.Missing);
            database.Prune(SandboxList.Child("d"));
        });
        await client.SettleAsync();

        Assert.Equal(["c False", "b True", "a False", "d True"], fromAll);
        Assert.Equal(["a True", "c False", "b True", "a False", "d True"], fromWindow);
    });

    [Fact]
    public void AListenerEndsWithItsRightThoughItsNodeNeverChanges() => Play(async () =>
    {
        var client = Join();
        var membership = $"{MembersOnly.Members}/{await SignIn(client)}";
        await AssertFails(BackendError.PermissionDenied, client.At(MembersOnly.Room).Follow().Loaded);
        await Backend.SetAsync(membership, "1");
        var (values, news) = (client.At(MembersOnly.Room).Values(), client.At(MembersOnly.Room).Follow().News());
        await client.SettleAsync();

        await Backend.SetAsync(membership, "2");
        await Backend.SetAsync(MembersOnly.Members, "null");
        await client.SettleAsync();

        Assert.Equal(["null", nameof(BackendError.PermissionDenied)], values);
        Assert.Equal([nameof(BackendError.PermissionDenied)], news);
    });

    [Fact]
    public void ADisconnectRemovalSparesWhatWasCancelledRewrittenOrIsNoLongerHers() => Play(async () =>
    {
        var old = Join("phone");
        var membership = $"{MembersOnly.Members}/{await SignIn(old)}";
        await Backend.SetAsync(membership, "1");
        foreach (var path in new[] { MembersOnly.Room, $"{Sandbox.Root}/gone", $"{Sandbox.Root}/kept", $"{Sandbox.Root}/rewritten" })
        {
            await old.At(path).SetAsync(0);
            await old.At(path).RemoveOnDisconnectAsync();
        }

        await old.At($"{Sandbox.Root}/kept").CancelRemoveOnDisconnectAsync();
        await Backend.SetAsync(membership, "null");
        var renewed = Join("phone");
        await renewed.At($"{Sandbox.Root}/rewritten").SetAsync(0);
        var heard = renewed.At($"{Sandbox.Root}/gone").Values();
        old.Dispose();
        await Until(() => heard.Contains("null"));

        Assert.Equal("kept rewritten", await renewed.At(Sandbox.Root).KeysAsync());
        Assert.True((await Backend.GetAsync(MembersOnly.Room)).Exists);
    });

    private sealed class MembersOnly : Feature
    {
        public const string Room = "Chat/room";
        public const string Members = "Guilds/members";

        public override IEnumerable<Rule> Rules => [new(Room, Listen: IsMember, Follow: IsMember, Write: IsMember)];

        private static bool IsMember(Access client) =>
            client.UserId is { } userId && client.Database.Exists(NodePath.Parse(Members).Child(userId));
    }
}
