using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Vorlique.Server.Tests;

/// <summary>What a game may rely on, whether its backend is in the same process or across a network.</summary>
public abstract partial class ContractTests : ClientTest
{
    private enum Mood
    {
        Calm,
        Proud,
    }

    protected virtual BackendOptions Options =>
        new() { DataDirectory = Folder, PasswordRounds = 1000, Quotas = new(), ExtraFeatures = [new Sandbox(), new MembersOnly()] };

    protected abstract BackendHost Backend { get; }

    [Theory]
    [InlineData("""{"empty":"","flag":false,"big":9007199254740993,"half":0.5,"text":"\u0000\"é👗"}""", null)]
    [InlineData("[0,1,2,3,4,5,6,7,8,9,10,[{\"a\":1}]]", null)]
    [InlineData("""{"0":"a","1":"b"}""", null)]
    [InlineData("""{"kept":1,"gone":null,"none":[],"hollow":{"a":{}}}""", """{"kept":1}""")]
    public void ValuesComeBackAsWritten(string json, string? expected) => Play(async () =>
    {
        var node = Join().At(Sandbox.Root);
        await node.SetJsonAsync(json);
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse(expected ?? json), JsonNode.Parse(await node.JsonAsync())));
    });

    [Fact]
    public void RecordsAreTheirPublicFieldsAndArraysStayArraysWhenWrittenByIndex() => Play(async () =>
    {
        var node = Join().At(Sandbox.Root);
        var record = new Look { ids = [7, 8], mood = Mood.Proud, secret = 1, Runtime = 2 };
        Assert.Equal("""{"name":"Anonymous","ids":[7,8],"mood":1}""", RecordJson.Write(record));

        await node.SetRecordAsync(record);
        await node.Child("ids/1").SetAsync(9);
        await node.Child("name").RemoveAsync();
        await node.Child("unknown").SetAsync(true);

        var read = (await node.GetAsync()).As<Look>()!;
        Assert.Equal(("Anonymous", Mood.Proud), (read.name, read.mood));
        Assert.Equal([7, 9], read.ids);
        Assert.Null((await node.Child("absent").GetAsync()).As<Look>());
    });

    [Fact]
    public void ALargeSaveMakesTheRoundTripAndTheClockIsTheServers() => Play(async () =>
    {
        var client = Join();
        var save = client.At($"Progress/live/{await SignIn(client)}/save");
        var data = new string('+', 500_000);
        await save.SetAsync(DataValue.Record(("data", data), ("hash", "0f")));
        Assert.Equal(data, (await save.Child("data").GetAsync()).AsText());

        var before = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        await client.At("Default/live/Info/ts").SetServerTimeAsync();
        var stamp = await client.At("Default/live/Info/ts").GetAsync();
        Assert.InRange(stamp.AsLong(), before, DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
    });

    [Fact]
    public void QueriesComeAscendingWithTiesByKey() => Play(async () =>
    {
        var list = Join().At(Sandbox.Root);
        await list.SetJsonAsync("""{"b":{"sc":1},"a":{"sc":1},"C":{"sc":10},"10":{"sc":2},"9":{"none":0}}""");

        Assert.Equal("9 a b", await list.OrderByChild("sc").LimitToFirst(3).KeysAsync());
        Assert.Equal("b 10 C", await list.OrderByChild("sc").LimitToLast(3).KeysAsync());
        Assert.Equal("9 10 C", await list.LimitToFirst(3).KeysAsync());
        Assert.Equal("a b", await list.OrderByKey().StartAt("D/../.$").LimitToFirst(30).KeysAsync());
        Assert.Equal("b", await list.OrderByKey().StartAt("a\u0001").LimitToFirst(30).KeysAsync());
    });

    [Fact]
    public void ALimitedListenerIsALiveWindowUntilItIsDetached() => Play(async () =>
    {
        var (writer, reader) = (Join().At(Sandbox.Root), Join());
        var keys = Enumerable.Range(0, 3).Select(_ => writer.NewChild().Key).ToList();
        await Task.WhenAll(keys.Select((key, index) => writer.Child(key).Child("n").SetAsync(index)));
        var heard = reader.At(Sandbox.Root).LimitToFirst(2).ChildEvents();
        var detachedCalls = 0;
        void Once(object? sender, DatabaseEventArgs e)
        {
            detachedCalls++;
            reader.At(Sandbox.Root).ChildAdded -= Once;
        }

        reader.At(Sandbox.Root).ChildAdded += Once;
        await reader.SettleAsync();
        await writer.Child(keys[1]).Child("action").SetAsync(1);
        await reader.SettleAsync();
        await writer.Child(keys[0]).RemoveAsync();
        await reader.SettleAsync();

        Assert.Equal(
            [
                $$"""+{{keys[0]}}={"n":0}""", $$"""+{{keys[1]}}={"n":1}""", $$"""~{{keys[1]}}={"action":1,"n":1}""",
                $$"""-{{keys[0]}}={"n":0}""", $$"""+{{keys[2]}}={"n":2}""",
            ],
            heard);
        Assert.Equal(1, detachedCalls);
    });

    [Fact]
    public void AnswersAndEventsArriveInRequestOrderOnTheMainThread() => Play(async () =>
    {
        var client = Join();
        var node = client.At(Sandbox.Root);
        await client.SettleAsync();
        var (order, thread) = (new List<string>(), Environment.CurrentManagedThreadId);
        async Task Note(string name, Task call)
        {
            await call.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
            order.Add(name);
        }

        _ = Note("slow", client.Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password));
        node.ValueChanged += (_, e) => order.Add(thread == Environment.CurrentManagedThreadId ? e.Snapshot!.Json : "wrong thread");
        _ = Note("refused", client.At("Default").GetAsync());
        _ = node.SetAsync(1);
        _ = node.SetAsync(1);
        _ = node.SetAsync(2);
        await Note("read", node.GetAsync());

        Assert.Equal(["slow", "null", "refused", "1", "2", "read"], order);
    });

    [Fact]
    public void AHundredClientsLoseNoIncrement() => Play(async () =>
    {
        var clients = Enumerable.Range(0, 100).Select(_ => Join()).ToList();
        await Until(() => clients.All(client => client.IsReachable));
        var written = await Task.WhenAll(clients.Select(client => client.At($"{Sandbox.Root}/new/leaf").RunTransactionAsync(n => n + 1)));

        Assert.Equal(Enumerable.Range(1, 100).Select(n => (long)n), written.Order());
        Assert.Equal(100, (await Backend.GetAsync($"{Sandbox.Root}/new/leaf")).Integer);
    });

    [Fact]
    public void AfterALostConnectionSignInAndListenersComeBackAndTellWhatChangedOnce() => Play(async () =>
    {
        var network = new FlakyTransport(NewTransport);
        var client = Join(network);
        var token = client.At($"Default/live/Players/{await SignIn(client)}/loggedInToken");
        await client.At(Sandbox.Root).SetJsonAsync("""{"same":1,"edited":1,"gone":1}""");
        await token.SetAsync("phone");
        await token.RemoveOnDisconnectAsync();
        var (children, tokens, same) = (client.At(Sandbox.Root).ChildEvents(), token.Values(), client.At($"{Sandbox.Root}/same").Values());
        await client.SettleAsync();
        children.Clear();

        network.Cut();
        while (client.IsReachable || (await Backend.GetAsync(token.Path.ToString())).Exists)
        {
            await Task.Delay(5);
        }

        await Backend.SetAsync(Sandbox.Root, """{"same":1,"edited":2,"new":1}""");
        network.Mend();
        await Until(() => client.IsReachable);
        await token.SetAsync("again");

        Assert.Equal(["-gone=1", "+new=1", "~edited=2"], children);
        Assert.Equal(["\"phone\"", "null", "\"again\""], tokens);
        Assert.Equal(["1"], same);
    });

    [Fact]
    public void BadInputIsRefusedAndChangesNothing() => Play(async () =>
    {
        var node = Join().At(Sandbox.Root);
        await node.SetAsync("untouched");
        string Nested(int depth) => new string('[', depth) + "1" + new string(']', depth);

        string[] illegalKeys = ["", "..", "a//b", "/a", "a/", "a$", "a\nb", "\ud800", new string('k', 129)];
        Assert.All(illegalKeys, key => Assert.Throws<ArgumentException>(() => node.Child(key)));
        foreach (var json in new[] { "", "{", "1 2", "1e999", """{"a/b":1}""", """{"":1}""", "\"\\ud800\"", Nested(5000) })
        {
            await AssertFails(BackendError.BadRequest, node.SetJsonAsync(json), json);
        }

        await AssertFails(BackendError.TooLarge, node.SetJsonAsync(Nested(Limits.Depth)));
        await AssertFails(BackendError.TooLarge, node.SetAsync(new string('x', Limits.WriteLength)));
        await AssertFails(BackendError.TooLarge, node.SetRecordAsync(new int[Limits.NodesPerWrite]));
        var endless = "[" + string.Concat(Enumerable.Repeat("[],", 150_000));
        await AssertFails(BackendError.TooLarge, node.SetJsonAsync(endless), "refused for its size, without being read to its end");
        await AssertFails(BackendError.BadRequest, node.LimitToFirst(-1).GetAsync());
        await AssertFails(BackendError.BadRequest, node.OrderByChild("unindexed").GetAsync());
        await AssertFails(BackendError.BadRequest, node.RunTransactionAsync(n => n + 1));
        Assert.Equal("\"untouched\"", await node.JsonAsync());
    });

    [Fact]
    public void APlayersWriteIsDoneOnceWhicheverDeviceRepeatsItAndARefusalNever() => Play(async () =>
    {
        var (phone, tablet, stranger) = (Join(), Join(), Join());
        var credential = await phone.Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password);
        await phone.Accounts.SignInAsync(credential);
        await tablet.Accounts.SignInAsync(credential);
        await SignIn(stranger);
        const string Count = $"{Sandbox.Root}/count";

        Assert.Equal(1, await phone.At(Count).Once("vote").RunTransactionAsync(count => count + 1));
        Assert.Equal(2, await stranger.At(Count).Once("vote").RunTransactionAsync(count => count + 1));
        await tablet.At(Count).Once("vote").RunTransactionAsync(count => count + 1);
        Assert.Equal("2", await phone.At(Count).JsonAsync());

        await AssertFails(BackendError.PermissionDenied, phone.At("Default/live/Info/settings").Once("try").SetAsync(1));
        await phone.At(Count).Once("try").SetAsync(7);
        await tablet.At(Count).Once("try").SetAsync(8);
        Assert.Equal("7", await phone.At(Count).JsonAsync());
        await AssertFails(BackendError.BadRequest, phone.At(Count).Once(new string('x', 33)).SetAsync(9));
    });

    [Fact]
    public void AWriteThatIsLongForgottenIsNotDoneAgainAndANewOneAlwaysIs() => Play(async () =>
    {
        var (phone, tablet) = (Join("phone"), Join());
        await SignIn(phone);
        const string Count = $"{Sandbox.Root}/count";
        var early = phone.Database.NewWriteId();
        await Raise(phone, early);
        for (var others = 0; others < 100; others++)
        {
            await Raise(phone, phone.Database.NewWriteId());
        }

        await Raise(phone, early);
        Assert.Equal("101", await phone.At(Count).JsonAsync());

        // The backend's own count begins again with a new account, and with a restored backup.
        await SignIn(tablet);
        await Raise(tablet, phone.Database.NewWriteId());
        await Raise(tablet, tablet.Database.NewWriteId());
        Assert.Equal("103", await phone.At(Count).JsonAsync());

        static Task Raise(BackendClient client, string id) => client.At(Count).Once(id).RunTransactionAsync(count => count + 1);
    });

    protected abstract ITransport NewTransport();

    private BackendClient Join(string? device = null) => Join(NewTransport(), device: device);

    private class Named
    {
        public string name = "Anonymous";
    }

    private sealed class Look : Named
    {
        public List<int> ids = [];
        public Mood mood;

        [JsonIgnore]
        public int secret;

        public int Runtime { get; set; }
    }
}
