/*
 * Tests the duels of one competition: entering under A, votes on likes (lc) and shows (sc), the
 * move of an ended duel to S, the pool of looks under I, and the pruning and deletion of old
 * records. WithPlayers joins and signs in three clients before each body runs and keeps them in
 * the fields, so Ada and Bea can give their ids. Entry builds a valid duel, which tests send as it
 * is or spoil in one place, and At and Add address it below Competition. Several tests move Time
 * forward to let quotas recover or pruning run.
 */
namespace Vorlique.Backend.Tests;

public sealed class CompetitionRulesTests : InlineTest
{
    private const string Competition = "Default/live/Comps/101";

    private BackendClient ada = null!;
    private BackendClient bea = null!;
    private BackendClient voter = null!;

    /// <summary>
    /// Has a value only once WithPlayers has signed the client in; before that there is no current
    /// user to take the id from.
    /// </summary>
    private string Ada => ada.Accounts.CurrentUser!.UserId;

    private string Bea => bea.Accounts.CurrentUser!.UserId;

    [Fact]
    public void AnEntryMustBeTheWritersOwnAndStartFromNothing() => WithPlayers(async () =>
    {
        // Each pair is a key and an entry that Ada tries to write, and each breaks the valid form,
        // Entry(Bea, Ada) under Ada's own key, in some way: a foreign or compound key, a wrong or
        // repeated player, votes already counted, a time far ahead, or a spoiled look, name or
        // remark. Replacing [1100,10000] touches only the writer's look, as the opponent's is
        // [1100].
        var stranger = voter.Accounts.CurrentUser!.UserId;
        (string Key, string Json)[] forgeries =
        [
            (Bea, Entry(Bea, Ada)),
            (Ada, Entry(Bea, stranger)),
            (Ada, Entry(Ada, Bea)),
            (Ada, Entry(Ada, Ada)),
            (Ada + "x", Entry(Bea, Ada)),
            (Ada + Bea, Entry(Bea, Ada)),
            (Bea + Ada, Entry(Bea, Ada)),
            (Ada + stranger, Entry(Bea, Ada)),
            (Ada, Entry("a/b", Ada)),
            (Ada, Entry(Bea, Ada, likes: 1)),
            (Ada, Entry(Bea, Ada, shows: 1)),
            (Ada, Entry(Bea, Ada, shows: -1)),
            (Ada, Entry(Bea, Ada, entered: long.MaxValue)),
            (Ada, Entry(Bea, Ada).Replace("[1100,10000]", "\"naked\"")),
            (Ada, Entry(Bea, Ada).Replace("[1100,10000]", "[]")),
            (Ada, Entry(Bea, Ada).Replace("First", "free bucks: win-bucks.com")),
            (Ada, WithRemark(Entry(Bea, Ada), "Perfect")),
            (Ada, WithRemark(Entry(Bea, Ada), "Perfect", "opponentRemark")),
            (Ada, """{"sc":0}"""),
        ];
        foreach (var (key, json) in forgeries)
        {
            await AssertFails(BackendError.PermissionDenied, At(ada, $"A/{key}").SetJsonAsync(json), $"{key} = {json}");
        }

        // The entry itself is valid here, so only the competition number 999 can be the cause of
        // the refusal.
        await AssertFails(BackendError.PermissionDenied, ada.At($"Default/live/Comps/999/A/{Ada}").SetJsonAsync(Entry(Bea, Ada)));
        // Shows that none of the refused writes left even a part behind.
        Assert.Equal("null", await Stored("Default/live/Comps"));
    });

    [Fact]
    public void OnlyTheEntrantRemovesAnEntry() => WithPlayers(async () =>
    {
        await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));

        await AssertFails(BackendError.PermissionDenied, At(bea, $"A/{Ada}").RemoveAsync());
        await At(ada, $"A/{Ada}").RemoveAsync();
        // The voter's ordered query must come back empty, so the removed duel is no longer offered
        // to voters.
        Assert.Equal("", await At(voter, "A").OrderByChild("sc").LimitToFirst(10).KeysAsync());
    });

    [Fact]
    public void OtherPlayersAddUpToFiveLikesAndOneShow() => WithPlayers(async () =>
    {
        await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));
        // Index 1 is the entrant's side, because Entry puts the writer second. Five likes pass in
        // one step and a sixth in another, so the limit holds for each write and not for the
        // total.
        Assert.Equal(5, await Add(voter, $"A/{Ada}/usrs/1/lc", 5));
        Assert.Equal(6, await Add(voter, $"A/{Ada}/usrs/1/lc", 1));
        Assert.Equal(1, await Add(voter, $"A/{Ada}/sc", 1));

        // Refused are more than 5 at once, a negative step, a side that does not exist, two shows
        // at once, and a change of the time.
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/usrs/1/lc", 6));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/usrs/1/lc", -1));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/usrs/2/lc", 1));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/sc", 2));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/ts", 1));
        // The entrant may not vote on her own duel, and neither may a client that has not signed
        // in.
        await AssertFails(BackendError.PermissionDenied, Add(ada, $"A/{Ada}/usrs/1/lc", 1));
        await AssertFails(BackendError.PermissionDenied, Add(Join(), $"A/{Ada}/sc", 1));

        // The game could not read any more than this.
        await Backend.SetAsync($"{Competition}/A/{Bea}", Entry(Ada, Bea, shows: int.MaxValue));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Bea}/sc", 1));
        // Writing null removes Bea's planted entry again.
        await Backend.SetAsync($"{Competition}/A/{Bea}", "null");
        // Only the accepted votes may have counted: 5 + 1 likes and one show. Parsing the expected
        // entry and printing it again gives it the same layout as the stored text.
        Assert.Equal(DataJson.Parse(Entry(Bea, Ada, likes: 6, shows: 1)).ToString(), await Stored($"{Competition}/A/{Ada}"));
    });

    [Fact]
    public void AnEndedDuelMovesWithNoMoreLikesThanItHadAndLateVotesLeaveNothing() => WithPlayers(async () =>
    {
        var (active, stored) = (At(ada, $"A/{Ada}"), At(ada, $"S/{Ada}"));
        // Nothing is active under this key yet, so there is no duel that could have ended.
        await AssertFails(BackendError.PermissionDenied, stored.SetJsonAsync(Entry(Bea, Ada)));
        await active.SetJsonAsync(Entry(Bea, Ada));
        await Add(voter, $"A/{Ada}/usrs/1/lc", 4);

        // The active duel has 4 likes. A copy with 5 is refused, and so is one with the right
        // count but a changed look.
        await AssertFails(BackendError.PermissionDenied, stored.SetJsonAsync(Entry(Bea, Ada, likes: 5)));
        await AssertFails(BackendError.PermissionDenied, stored.SetJsonAsync(Entry(Bea, Ada, likes: 4).Replace("10000", "10001")));
        await stored.SetJsonAsync(Entry(Bea, Ada, likes: 4));

        foreach (var field in new[] { "remark", "opponentRemark" })
        {
            // Players may not enter with a remark, so it is planted directly. The stored copy may
            // repeat the remark of the active duel but not replace it with another.
            await Backend.SetAsync($"{Competition}/A/{Ada}/{field}", "\"Warm\"");
            await AssertFails(BackendError.PermissionDenied, stored.SetJsonAsync(WithRemark(Entry(Bea, Ada, likes: 4), "Perfect", field)));
            await stored.SetJsonAsync(WithRemark(Entry(Bea, Ada, likes: 4), "Warm", field));
        }

        // With the active duel gone, storing the same result once more still passes, while one
        // with another entry time is refused.
        await active.RemoveAsync();
        await stored.SetJsonAsync(Entry(Bea, Ada, likes: 4));
        await AssertFails(BackendError.PermissionDenied, stored.SetJsonAsync(Entry(Bea, Ada, likes: 4, entered: 2)));

        // Late votes find no active duel and must not create one, which the last check of A
        // confirms. In storage, likes are closed but a show still counts.
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/usrs/1/lc", 1));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"A/{Ada}/sc", 1));
        await AssertFails(BackendError.PermissionDenied, Add(voter, $"S/{Ada}/usrs/1/lc", 1));
        Assert.Equal(1, await Add(voter, $"S/{Ada}/sc", 1));
        Assert.Equal("null", await Stored($"{Competition}/A"));
    });

    [Fact]
    public void EnteringPutsOnlyTheEntrantsOwnLookInThePoolAndKeepsHerPlace() => WithPlayers(async () =>
    {
        var pool = At(voter, "I").OrderByChild("sc").LimitToFirst(10);
        await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));
        Assert.Equal(Ada, await pool.KeysAsync());

        // Another player may raise the count of shows by one. A leap, a reset by the owner, a
        // record for someone not in the pool and a new name are all refused.
        await At(bea, $"I/{Ada}/sc").SetAsync(1);
        await AssertFails(BackendError.PermissionDenied, At(bea, $"I/{Ada}/sc").SetAsync(long.MaxValue));
        await AssertFails(BackendError.PermissionDenied, At(ada, $"I/{Ada}/sc").SetAsync(0));
        await AssertFails(BackendError.PermissionDenied, At(bea, $"I/{Bea}/sc").SetAsync(1));
        await AssertFails(BackendError.PermissionDenied, At(ada, $"I/{Ada}/name").SetAsync("Queen"));

        // The later clock tells the two entries apart. Bea then comes first because the pool is
        // ordered by sc, where she has 0 and Ada 1.
        Time.Advance(TimeSpan.FromSeconds(1));
        await At(bea, $"A/{Bea}").SetJsonAsync(Entry(Ada, Bea));
        Assert.Equal($"{Bea} {Ada}", await pool.KeysAsync());
        // Bea's entry names Ada with another look, [1100], and the name First, yet Ada's record
        // keeps what she entered herself. Its ts is the backend's clock, not the 1 in her entry.
        Assert.Equal("""{"ids":[1100,10000],"name":"Last","sc":1,"ts":1700000000000}""", await Stored($"{Competition}/I/{Ada}"));

        // Entering again replaces her look and time but keeps sc at 1, so she cannot regain the
        // front of the pool that way.
        await At(ada, $"A/{Ada}").SetJsonAsync(Entry("", Ada).Replace("10000", "10001"));
        Assert.Equal("""{"ids":[1100,10001],"name":"Last","sc":1,"ts":1700000001000}""", await Stored($"{Competition}/I/{Ada}"));
    });

    [Fact]
    public void AnAccountVotesAndEntersAtAPersonsPaceOnHoweverManyConnections()
    {
        // Quotas are set here because this test is about them, and before WithPlayers joins its
        // clients.
        Start(Options with { Quotas = new() });
        WithPlayers(async () =>
        {
            await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));
            // Only this first client signs in. Later ones joined under the same name vote as the
            // same account, so the quota can be tested across connections.
            await SignIn(Join("phone"));
            for (var vote = 0; vote < 60; vote++)
            {
                using var connection = Join("phone");
                await Add(connection, $"A/{Ada}/usrs/1/lc", 5);
            }

            // The 61st vote is refused even on a new connection, while the voter, who has another
            // account, is still free to vote. After two seconds the first account has room again.
            await AssertFails(BackendError.Throttled, Add(Join("phone"), $"A/{Ada}/usrs/1/lc", 5));
            await Add(voter, $"A/{Ada}/usrs/1/lc", 5);
            Time.Advance(TimeSpan.FromSeconds(2));
            await Add(Join("phone"), $"A/{Ada}/usrs/1/lc", 5);

            // Each time her duel is the first that voters get.
            for (var entry = 1; entry < 60; entry++)
            {
                await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));
            }

            // One entry at the start and 59 in the loop make 60, so this is the 61st.
            await AssertFails(BackendError.Throttled, At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada)));
        });
    }

    [Fact]
    public void OldDuelsArePrunedOnlyOnceTheirResultsAreCollected() => WithPlayers(async () =>
    {
        // The smaller id in ordinal order comes first, which gives both players the same key for
        // their shared duel.
        var joined = string.CompareOrdinal(Ada, Bea) < 0 ? Ada + Bea : Bea + Ada;
        await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));
        await At(ada, $"S/{Ada}").SetJsonAsync(Entry(Bea, Ada));
        // Both real duels in S carry ts 1 and are thus older than the records made below. Only
        // uncollected results can keep them.
        await Backend.SetAsync($"{Competition}/S/{joined}", Entry(Ada, Bea));
        await Backend.SetAsync($"Default/live/Players/{Bea}/challenges/inProgress/{Ada}/101", "1");
        // The loop makes 1100 pool records, but only 60 in S, as time % 60 repeats. Each of those
        // ends with its last time, from 1042 to 1101.
        await Backend.OperateAsync(database =>
        {
            for (var time = 2; time < 1102; time++)
            {
                database.Write(NodePath.Parse($"{Competition}/I/{time}/ts"), time);
                database.Write(NodePath.Parse($"{Competition}/S/{time % 60}/ts"), time);
            }
        });
        Task<int> CountOf(string list) => Backend.OperateAsync(database => database.Count(NodePath.Parse($"{Competition}/{list}")));

        Time.Advance(TimeSpan.FromDays(1));
        // S had 62 records and keeps the newest 50 plus the two uncollected duels, which makes 52.
        // The pool had 1101 with Ada's own and keeps 1000, among them hers, whose ts is the
        // newest.
        Assert.Equal((1, 52, 1000), (await CountOf("A"), await CountOf("S"), await CountOf("I")));
        Assert.NotEqual("null", await Stored($"{Competition}/I/{Ada}"));

        // The test never wrote this marker, so it came from Ada's own entering or storing. Once it
        // and Bea's are gone, nothing holds the two old duels and S falls to 50.
        await ada.At($"Default/live/Players/{Ada}/uncollected/101").RemoveAsync();
        await bea.At($"Default/live/Players/{Bea}/challenges/inProgress/{Ada}/101").RemoveAsync();
        Time.Advance(TimeSpan.FromDays(1));
        Assert.Equal((1, 50), (await CountOf("A"), await CountOf("S")));
    });

    [Fact]
    public void ADeletedAccountTakesItsEntriesAndPoolRecordsAlong() => WithPlayers(async () =>
    {
        await At(ada, $"A/{Ada}").SetJsonAsync(Entry(Bea, Ada));
        await At(ada, $"S/{Ada}").SetJsonAsync(Entry(Bea, Ada));

        await ada.Accounts.DeleteAsync();
        // The check comes an hour later, so removal need not be complete at the moment of
        // deletion. No profiles were written here, so Players has to be empty too.
        Time.Advance(TimeSpan.FromHours(1));

        Assert.Equal(("null", "null"), (await Stored(Competition), await Stored("Default/live/Players")));
    });

    /// <summary>
    /// The opponent is at index 0 with no likes and the writer at index 1. The defaults give a
    /// fresh entry that the rules accept from the writer.
    /// </summary>
    private static string Entry(string opponent, string writer, int likes = 0, int shows = 0, long entered = 1) => $$"""
        {"usrs":[{"name":"First","ids":[1100],"UID":"{{opponent}}","lc":0},
        {"name":"Last","ids":[1100,10000],"UID":"{{writer}}","lc":{{likes}}}],"sc":{{shows}},"ts":{{entered}}}
        """;

    /// <summary>
    /// Puts the field in front of sc, which occurs once in an entry: "sc":0 becomes
    /// "remark":"Perfect","sc":0.
    /// </summary>
    private static string WithRemark(string entry, string remark, string field = "remark") =>
        entry.Replace("\"sc\"", $"\"{field}\":\"{remark}\",\"sc\"");

    private static DatabaseReference At(BackendClient client, string path) => client.At($"{Competition}/{path}");

    /// <summary>
    /// Adds to the current value in a transaction and returns the new one. A vote that is refused
    /// shows as a failure of the returned task.
    /// </summary>
    private static Task<long> Add(BackendClient client, string path, int amount) =>
        At(client, path).RunTransactionAsync(now => now + amount);

    private void WithPlayers(Func<Task> test) => Play(async () =>
    {
        (ada, bea, voter) = (Join(), Join(), Join());
        await Task.WhenAll(SignIn(ada), SignIn(bea), SignIn(voter));
        await test();
    });
}
