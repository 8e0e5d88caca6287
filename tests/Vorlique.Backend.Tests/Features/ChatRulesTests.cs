/*
 * Checks who may write, read and remove chat messages, bans, presence entries, unread markers and
 * reports. Arrive gives a test a signed-in player with an optional role, and Befriend links two
 * players directly in the backend. City messages are sent to RawMessages and show up under
 * Messages with the same key, while messages between two players go straight into a room named
 * after both ids. Denied expects the access rules to refuse a call; limits on amount or pace fail
 * as Throttled instead. The clock moves only when a test advances it, which lets messages built
 * twice compare equal.
 */
namespace Vorlique.Backend.Tests;

public sealed class ChatRulesTests : InlineTest
{
    private const string City = "Chat/live/Cities/1/Chats/EN";
    private const string Key1 = "k00000000000000000000000001";
    private const string Key2 = "k00000000000000000000000002";

    [Theory]
    [InlineData("sender/UID", "\"AAAAAAAAAAAAAAAAAAAAAAAA\"")]
    [InlineData("sender/role", "1")]
    [InlineData("sender/role", "null")]
    [InlineData("sender/username", "7")]
    [InlineData("sender/username", "\"www.coins.com\"")]
    [InlineData("sender/iconID", "\"rose\"")]
    [InlineData("message", "\"\"")]
    [InlineData("message", "\"oh shit\"")]
    [InlineData("message", "LONG")]
    [InlineData("ts", "1699990000000")]
    [InlineData("ts", "-9223372036854775808")]
    [InlineData("extra", "1")]
    public void AForgedOrMisshapenMessageIsRefusedInEveryRoom(string field, string json) => Play(async () =>
    {
        var (ana, bea) = (await Arrive(), await Arrive());
        await Befriend(ana, bea);
        // LONG stands for a text one character over the limit; the other rows are parsed as JSON,
        // so null and numbers keep their type.
        var value = json == "LONG" ? new string('a', Limits.ChatMessageLength + 1) : DataJson.Parse(json);
        foreach (var inbox in new[] { $"{City}/RawMessages", $"{RoomOf(ana, bea)}/Messages" })
        {
            await Denied(ana.At($"{inbox}/{Key1}").SetAsync(Message(ana).With(field.Split('/'), value)));
            // The same key takes the unaltered message, which shows that the changed field alone
            // caused the refusal.
            await ana.At($"{inbox}/{Key1}").SetAsync(Message(ana));
        }
    });

    [Fact]
    public void ACityMessageIsPublishedUnchangedAndOnlyAModeratorTakesItAway() => Play(async () =>
    {
        // Comes before the players arrive, so that they join the backend with the default quotas.
        Start(Options with { Quotas = new() });
        var (ana, bea, cleo, other) = (await Arrive(), await Arrive(), await Arrive(role: 1), await Arrive(role: 3));
        await ana.At($"{City}/RawMessages/{Key1}").SetAsync(Message(ana));

        Assert.Equal(Message(ana).ToString(), await Stored($"{City}/Messages/{Key1}"));
        Assert.NotEqual("null", await Stored($"Default/live/Players/{ana.Id}/profile/basic/lastSave"));
        Assert.Equal("null", await Stored($"{City}/RawMessages"));
        await Denied(bea.At($"{City}/RawMessages").GetAsync());
        // RawMessages is empty again, but the key already names a published message and cannot be
        // used for another.
        await Denied(bea.At($"{City}/RawMessages/{Key1}").SetAsync(Message(bea)));
        // Even a moderator cannot skip RawMessages and publish directly.
        await Denied(cleo.At($"{City}/Messages/{Key2}").SetAsync(Message(cleo, role: 1)));
        await Denied(ana.At($"{City}/Messages/{Key1}").RemoveAsync());
        await Denied(ana.At($"Chat/live/Cities/999/Chats/EN/RawMessages/{Key1}").SetAsync(Message(ana)));
        // Role 3 can ban, as the next test shows, but cannot remove a city message; role 1 can.
        await Denied(other.At($"{City}/Messages/{Key1}").RemoveAsync());

        await cleo.At($"{City}/Messages/{Key1}").RemoveAsync();
        // With its last message gone, the room leaves no empty remains.
        Assert.Equal("null", await Stored(City));
        await AssertFails(BackendError.Throttled, Flood());

        async Task Flood()
        {
            for (var count = 0; count < 60; count++)
            {
                Time.Advance(TimeSpan.FromSeconds(0.1));
                // Sixty messages in six seconds. The keys differ, so a refusal can only come from
                // the pace, and the first one ends the loop.
                await bea.At($"{City}/RawMessages/k{count:x26}").SetAsync(Message(bea));
            }
        }
    });

    [Fact]
    public void ABanSilencesAPlayerInEveryRoomAndOnlyAnotherModeratorLiftsIt() => Play(async () =>
    {
        var (ana, bea, cleo) = (await Arrive(role: 1), await Arrive(), await Arrive(role: 3));
        var ban = $"Chat/Bans/{ana.Id}";
        await Denied(bea.At(ban).SetAsync(3));
        // The value of a ban is checked too: 7 is refused and 3 is taken.
        await Denied(cleo.At(ban).SetAsync(7));
        await cleo.At(ban).SetAsync(3);

        await Denied(bea.At(ban).GetAsync());
        // Ana is a moderator herself, but nobody lifts their own ban.
        await Denied(ana.At(ban).RemoveAsync());
        await Denied(ana.At($"{City}/RawMessages/{Key1}").SetAsync(Message(ana, role: 1)));
        await Denied(ana.At($"{RoomOf(ana, bea)}/Messages/{Key1}").SetAsync(Message(ana, role: 1)));

        await cleo.At(ban).RemoveAsync();
        // The same kind of message passes once the ban is gone, so it was the ban that stopped it.
        await ana.At($"{City}/RawMessages/{Key1}").SetAsync(Message(ana, role: 1));
    });

    [Fact]
    public void TheCountsFollowThePlayersAlsoWhenTheirConnectionsEnd() => Play(async () =>
    {
        var (ana, bea) = (await Arrive(), await Arrive());
        await Denied(ana.At($"{City}/Subscribers/{bea.Id}").SetAsync(0));
        await Denied(ana.At($"{City}/subscriberCount").SetAsync(100));
        foreach (var entry in new[] { ana, bea }.SelectMany(she => new[] { "Subscribers", "Writing" }.Select(
            list => she.At($"{City}/{list}/{she.Id}"))))
        {
            // Asked for before the entry is written, so that a connection lost in between leaves
            // no entry behind.
            await entry.RemoveOnDisconnectAsync();
            await entry.SetAsync(0);
        }

        Assert.Equal("2", await ana.At($"{City}/subscriberCount").JsonAsync());
        // Starts collecting while both are writing. Ana's removal and Bea's lost connection then
        // give 2, 1 and null: a count that reaches zero is removed.
        var writing = ana.At($"{City}/writingCount").Values();
        await ana.At($"{City}/Writing/{ana.Id}").RemoveAsync();
        bea.Client.Dispose();
        // Lets the effects of Bea's disconnection reach the backend and Ana before the counts are
        // read.
        await ana.Client.SettleAsync();

        Assert.Equal("1", await ana.At($"{City}/subscriberCount").JsonAsync());
        Assert.Equal(["2", "1", "null"], writing);
    });

    [Fact]
    public void PresenceEndsWithTheConnectionWhateverTheClientAsksAndOnlyInAFewRooms() => Play(async () =>
    {
        var (ana, bea) = (await Arrive(), await Arrive());
        // One room more than an account may be present in, so the last entry is the one that is
        // throttled.
        var entries = Enumerable.Range(1, Limits.DisconnectRemovalsPerAccount + 1)
            .Select(city => ana.At($"Chat/live/Cities/{city}/Chats/EN/Subscribers/{ana.Id}"))
            .ToList();
        await Task.WhenAll(entries[..^1].Select(entry => entry.SetAsync(0)));
        await AssertFails(BackendError.Throttled, entries[^1].SetAsync(0));
        // The client calls the removal off, yet the entry must still go when the connection ends.
        await entries[0].CancelRemoveOnDisconnectAsync();
        ana.Client.Dispose();
        // Ana's client is disposed, so Bea's has to do the waiting.
        await bea.Client.SettleAsync();
        Assert.Equal("null", await Stored("Chat"));
    });

    [Fact]
    public void AFullRoomLosesItsOldestMessageToEachNewOneWhateverTimeThatClaims() => Play(async () =>
    {
        var ana = await Arrive();
        var now = Time.GetUtcNow().ToUnixTimeMilliseconds();
        await Backend.OperateAsync(database =>
        {
            for (var ts = 100; ts < 300; ts++)
            {
                // Fills the room with 200 messages whose keys and times rise together, so k100 in
                // hexadecimal is the oldest by either order.
                database.Write(NodePath.Parse($"{City}/Messages/k{ts:x26}/ts"), ts);
            }
        });
        await ana.At($"{City}/RawMessages/{Key1}").SetAsync(Message(ana).With(["ts"], now + 3_600_000));

        var messages = (await Backend.GetAsync($"{City}/Messages")).Children;
        // 200 plus one new message minus the oldest is 200 again. The time claimed an hour ahead
        // was replaced by the backend's.
        Assert.Equal((200, false, now), (messages.Count, messages.ContainsKey($"k{100:x26}"), messages[Key1]["ts"].Integer));
    });

    [Fact]
    public void APrivateRoomIsForTwoFriendsAndGoesWithEitherAccount() => Play(async () =>
    {
        var (ana, bea, admin) = (await Arrive(), await Arrive(), await Arrive(role: 6));
        var room = RoomOf(ana, bea);
        await Denied(ana.At($"{room}/Messages/{Key1}").SetAsync(Message(ana)));
        await Befriend(ana, bea);
        await ana.At($"{room}/Messages/{Key1}").SetAsync(Message(ana));

        Assert.Equal(Key1, await bea.At($"{room}/Messages").OrderByChild("ts").LimitToLast(10).KeysAsync());
        // A friend can read the message but not overwrite it with one of her own.
        await Denied(bea.At($"{room}/Messages/{Key1}").SetAsync(Message(bea)));
        await Denied(admin.At($"{room}/Messages").OrderByChild("ts").LimitToLast(10).GetAsync());
        await Denied(admin.At($"{room}/Subscribers").GetAsync());
        // Role 6 opens no door here: reading, writing and removing are refused to anyone outside
        // the pair.
        await Denied(admin.At($"{room}/Messages/{Key2}").SetAsync(Message(admin, role: 6)));
        await Denied(admin.At($"{room}/Messages/{Key1}").RemoveAsync());

        Time.Advance(TimeSpan.FromHours(1));
        // Time alone does not end the room while both accounts exist.
        Assert.NotEqual("null", await Stored(room));
        await bea.At($"{room}/Messages/{Key2}").SetAsync(Message(bea));
        await bea.Client.Accounts.DeleteAsync();
        // The key ends in 3 and is unused, so the refusal comes from Bea's missing account and not
        // from a taken key.
        await Denied(ana.At($"{room}/Messages/{Key2[..^1]}3").SetAsync(Message(ana)));
        Time.Advance(TimeSpan.FromHours(1));
        // An hour after the deletion the room is gone, and so is the marker that Bea's last
        // message left with Ana.
        Assert.Equal(("null", "null"), (await Stored("Chat"), await Stored($"Default/live/Players/{ana.Id}/UnreadMessages")));
    });

    [Fact]
    public void AMarkerIsItsOwnersAndGoesIfSheEndsTheFriendship() => Play(async () =>
    {
        var (ana, bea) = (await Arrive(), await Arrive());
        var markers = $"Default/live/Players/{bea.Id}/UnreadMessages";
        await Denied(ana.At($"{markers}/{ana.Id}").SetAsync(true));
        await Befriend(ana, bea);
        await ana.At($"{RoomOf(ana, bea)}/Messages/{Key1}").SetAsync(Message(ana));
        // The message itself makes the marker, in the receiver's list under the sender's id.
        Assert.Equal(ana.Id, await bea.At(markers).KeysAsync());
        await Denied(ana.At($"{markers}/{ana.Id}").RemoveAsync());

        await bea.At($"Default/live/Players/{bea.Id}/friends/confirmed/{ana.Id}/action").SetAsync(1);
        Assert.Equal("", await bea.At(markers).KeysAsync());
    });

    [Fact]
    public void WhatTheWriterOfAnUnreadMessageDoesLeavesItReadable() => Play(async () =>
    {
        var (ana, bea, cleo) = (await Arrive(), await Arrive(), await Arrive());
        await Befriend(bea, cleo);
        // Ana shares only the guild with Bea, while Cleo is her friend as well, so the two writers
        // later lose their access in different ways.
        foreach (var member in new[] { ana, bea, cleo })
        {
            await Backend.SetAsync($"Guilds/live/Guilds/Roses/members/{member.Id}/iconID", "0");
            await Backend.SetAsync($"Default/live/Players/{member.Id}/profile/basic/guildName", "\"Roses\"");
        }

        foreach (var sender in new[] { ana, cleo })
        {
            await sender.At($"{RoomOf(sender, bea)}/Messages/{Key1}").SetAsync(Message(sender));
        }

        // They still share the guild, so Cleo's marker outlasts this, unlike in the test above. No
        // message follows that could make a new one.
        await bea.At($"Default/live/Players/{bea.Id}/friends/confirmed/{cleo.Id}/action").SetAsync(1);
        await Befriend(bea, cleo);
        foreach (var writer in new[] { ana, cleo })
        {
            await Backend.SetAsync($"Guilds/live/Guilds/Roses/members/{writer.Id}", "null");
            await Backend.SetAsync($"Default/live/Players/{writer.Id}/profile/basic/guildName", "null");
        }

        // This time the writer ends the friendship, which must not take the unread message from
        // Bea.
        await cleo.At($"Default/live/Players/{cleo.Id}/friends/confirmed/{bea.Id}/action").SetAsync(1);
        foreach (var writer in new[] { ana, cleo })
        {
            Assert.Contains(writer.Id, await MarkersOfBea(), StringComparison.Ordinal);
            Assert.Equal(Key1, await bea.At($"{RoomOf(writer, bea)}/Messages").OrderByChild("ts").LimitToLast(10).KeysAsync());
            // The room stays readable for Bea but takes no further messages from the writer.
            await Denied(writer.At($"{RoomOf(writer, bea)}/Messages/{Key2}").SetAsync(Message(writer)));
        }

        // Ignoring is Bea's own choice, so it does remove the marker; Cleo's stays.
        await bea.At($"Default/live/Players/{bea.Id}/friends/ignored/{ana.Id}").SetJsonAsync("""{"username":"Ana","iconID":0}""");
        Assert.Equal(cleo.Id, await MarkersOfBea());

        Task<string> MarkersOfBea() => bea.At($"Default/live/Players/{bea.Id}/UnreadMessages").KeysAsync();
    });

    [Fact]
    public void AReportIsMadeOnceInOnesOwnNameAndReadByNoPlayer() => Play(async () =>
    {
        var (ana, bea, cleo) = (await Arrive(), await Arrive(role: 6), await Arrive());
        var reports = $"Default/live/Feedback/Players/{ana.Id}/Reports";
        var report = DataValue.Record(
            ("reporterUID", bea.Id), ("message", "hi"), ("messageUID", Key1), ("cityServerID", 1), ("reason", 3), ("ts", 1));
        await Denied(bea.At($"{reports}/{Key1}").SetAsync(report.With(["reporterUID"], ana.Id)));
        await bea.At($"{reports}/{Key1}").SetAsync(report);

        // Sending the same report again is accepted, as after a lost reply, but another player
        // cannot take over its key.
        await bea.At($"{reports}/{Key1}").SetAsync(report);
        await Denied(cleo.At($"{reports}/{Key1}").SetAsync(report.With(["reporterUID"], cleo.Id)));
        await Denied(ana.At($"{reports}/{Key1}").RemoveAsync());
        await Denied(ana.At(reports).GetAsync());
        await Denied(bea.At(reports).GetAsync());
        // The claimed time of 1 was replaced by the backend's.
        Assert.Equal($"{Time.GetUtcNow().ToUnixTimeMilliseconds()}", await Stored($"{reports}/{Key1}/ts"));

        // A flood cannot push out what others have reported, however it is named or dated.
        var flood = report.With(["reporterUID"], new string('c', Limits.UserIdLength));
        // Starts at 2 because 1 would give Key1. The 298 planted reports and Bea's make 299, of
        // which 200 stay, hers among them.
        for (var number = 2; number < 300; number++)
        {
            await Backend.SetAsync($"{reports}/k{number:x26}", $"{flood}");
        }

        Assert.Equal(200, (await Backend.GetAsync(reports)).Children.Count);
        Assert.NotEqual("null", await Stored($"{reports}/{Key1}"));
    });

    private static Task Denied(Task call) => AssertFails(BackendError.PermissionDenied, call);

    private async Task Befriend(Chatter one, Chatter other)
    {
        await Backend.SetAsync($"Default/live/Players/{one.Id}/friends/confirmed/{other.Id}/iconID", "0");
        await Backend.SetAsync($"Default/live/Players/{other.Id}/friends/confirmed/{one.Id}/iconID", "0");
    }

    /// <summary>
    /// The ordinal sort gives both players the same room, whichever is named first.
    /// </summary>
    private static string RoomOf(Chatter one, Chatter other) =>
        "Chat/live/Chats/" + string.Concat(new[] { one.Id, other.Id }.Order(StringComparer.Ordinal));

    /// <summary>
    /// Takes the time from the clock at each call, so messages built after an advance are current.
    /// The role has to match the one given to Arrive.
    /// </summary>
    private DataValue Message(Chatter sender, int role = 0) => DataValue.Record(
        ("message", "hi"),
        ("ts", Time.GetUtcNow().ToUnixTimeMilliseconds()),
        ("sender", DataValue.Record(("UID", sender.Id), ("username", "Ana"), ("role", role), ("iconID", 0))));

    private async Task<Chatter> Arrive(int role = 0)
    {
        var client = Join();
        var id = await SignIn(client);
        await client.At($"Default/live/Players/{id}/profile/basic/lastSave").SetServerTimeAsync();
        // Role 0 is stored as no entry at all.
        await Backend.SetAsync($"Default/Roles/{id}/role", role == 0 ? "null" : $"{role}");
        return new Chatter(client, id);
    }

    /// <summary>
    /// Keeps the id apart from the client, so that paths can still be built after the account is
    /// deleted or the connection closed.
    /// </summary>
    private sealed record Chatter(BackendClient Client, string Id)
    {
        public DatabaseReference At(string path) => Client.At(path);
    }
}
