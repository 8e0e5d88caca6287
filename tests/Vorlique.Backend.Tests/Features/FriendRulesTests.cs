/*
 * Tests friend requests, friendships and blocks between players, including what each side may
 * write, read and still find in her lists afterwards. Enter signs a player in and gives her a
 * profile; Ask writes a request into the other's pending list, Answer writes an action of 0 or 1
 * below an entry of one's own lists, and Block writes to one's own ignored list. Each change has
 * to show on both sides, so most tests compare the lists, and often the friendCount, of both
 * players. Circle builds the four players that the tests on refusals, privacy, limits and deletion
 * share.
 */
namespace Vorlique.Backend.Tests;

public sealed class FriendRulesTests : InlineTest
{
    /// <summary>
    /// Differs on purpose from the profiles made by Enter, which have icon 1 and the real name, so
    /// a check can tell a face that was sent from one taken from the profile.
    /// </summary>
    private const string Face = """{"iconID":7,"username":"Someone"}""";

    [Fact]
    public void AcceptingGivesEachTheOthersTrueFaceAndRemovesACrossedRequest() => Play(async () =>
    {
        var (ana, bea) = (await Enter("Ana"), await Enter("Bea"));
        await Ask(ana, bea);
        // Bea asks back before she answers, so two requests cross. Accepting one has to settle
        // both.
        await Ask(bea, ana);
        await Answer(bea, "pending", ana, 0);

        foreach (var (one, other) in new[] { (ana, bea), (bea, ana) })
        {
            // Only confirmed may be left, with icon 1 and the real name instead of the Face that
            // was sent. Four dollar signs are needed because the text ends in three plain braces,
            // which a shorter prefix would read as the end of a value.
            Assert.Equal($$$$"""{"confirmed":{"{{{{other.Id}}}}":{"iconID":1,"username":"{{{{other.Name}}}}"}}}""", await ListsOf(one));
            Assert.Equal("1", await CountOf(one));
        }

        // On a confirmed entry, action 1 ends the friendship, and it does so for both sides
        // although only Ana writes.
        await Answer(ana, "confirmed", bea, 1);
        Assert.Equal(["null", "null", "0", "0"], [await ListsOf(ana), await ListsOf(bea), await CountOf(ana), await CountOf(bea)]);
    });

    [Fact]
    public void TheSenderHearsThatHerRequestWasDeclined() => Play(async () =>
    {
        var (ana, bea) = (await Enter("Ana"), await Enter("Bea"));
        await Ask(ana, bea);
        // The sender may watch her own request inside Bea's list. Settling before the answer makes
        // sure that the first value, the request, is heard before it goes.
        var heard = ana.Client.At($"{bea.Lists}/pending/{ana.Id}").Values();
        await ana.Client.SettleAsync();
        await Answer(bea, "pending", ana, 1);
        await ana.Client.SettleAsync();

        // The null is how Ana learns of the answer: her request disappears without leaving an
        // entry in the lists of either.
        Assert.Equal([Face, "null"], heard);
        Assert.Equal(["null", "null"], [await ListsOf(ana), await ListsOf(bea)]);
    });

    [Fact]
    public void EachMayEndOrAcceptWhatTheOtherHasJustEndedOrAccepted() => Play(async () =>
    {
        var (ana, bea) = (await Enter("Ana"), await Enter("Bea"));
        await Ask(ana, bea);
        await Ask(bea, ana);
        // With room for a single friend, the second acceptance would be refused if it counted as a
        // new friendship.
        await Backend.SetAsync("Default/live/Info/settings/maxFriends", "1");
        foreach (var (list, action) in new[] { ("pending", 0), ("confirmed", 1), ("pending", 1) })
        {
            // Ana acts first, so each of Bea's answers meets a state that has already changed:
            // accepted, ended, or with nothing left to decline. It must pass all the same and not
            // move the counts a second time.
            await Answer(ana, list, bea, action);
            await Answer(bea, list, ana, action);
        }

        Assert.Equal(["null", "null", "0", "0"], [await ListsOf(ana), await ListsOf(bea), await CountOf(ana), await CountOf(bea)]);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABlockEndsRequestsAndFriendshipAndLetsNoneBeginOnEitherSide(bool areFriends) => Play(async () =>
    {
        var (ana, bea) = (await Enter("Ana"), await Enter("Bea"));
        await Ask(ana, bea);
        await Ask(bea, ana);
        if (areFriends)
        {
            await Answer(bea, "pending", ana, 0);
        }

        // Requests run in both directions or the two are friends by now. The block has to clear
        // either state on both sides.
        await Block(ana, bea);
        // The blocker keeps the face just as she sent it, while the blocked player gets only a
        // mark under ignoredBy.
        Assert.Equal($$$"""{"ignored":{"{{{bea.Id}}}":{{{Face}}}}}""", await ListsOf(ana));
        Assert.Equal($$$"""{"ignoredBy":{"{{{ana.Id}}}":true}}""", await ListsOf(bea));

        foreach (var (asker, asked) in new[] { (ana, bea), (bea, ana) })
        {
            // Asking is refused in both directions, to the blocker as well as to the blocked
            // player.
            await AssertFails(BackendError.PermissionDenied, Ask(asker, asked));

            // As an earlier version has left it.
            await Backend.SetAsync($"{asked.Lists}/pending/{asker.Id}", Face);
            // A request that is there in spite of the block cannot be accepted, but declining it
            // still works, so it can be cleared away.
            await AssertFails(BackendError.PermissionDenied, Answer(asked, "pending", asker, 0));
            await Answer(asked, "pending", asker, 1);
        }
    });

    // Ana writes. She has asked Bea, is friends with Cleo and is blocked by Dora.
    [Theory]
    [InlineData("BEA/friends/pending/ANA/action", "0")]
    [InlineData("BEA/friends/pending/ANA", """{"username":"Ana","iconID":1,"action":0}""")]
    [InlineData("BEA/friends/pending/ANA", """{"username":1,"iconID":1}""")]
    [InlineData("BEA/friends/pending/ANA", """{"username":"www.coins.com","iconID":1}""")]
    [InlineData("BEA/friends/pending/CLEO", Face)]
    [InlineData("BEA/friends/confirmed/ANA", Face)]
    [InlineData("ANA/friends/pending/ANA", Face)]
    [InlineData("ANA/friends/pending/BEA", Face)]
    [InlineData("ANA/friends/pending/BEA/action", "0")]
    [InlineData("ANA/friends/confirmed/BEA", Face)]
    [InlineData("ANA/friends/confirmed/CLEO", "null")]
    [InlineData("ANA/friends/confirmed/CLEO/action", "0")]
    [InlineData("ANA/friends/requested/CLEO", "true")]
    [InlineData("ANA/friends/ignored/nobody", Face)]
    [InlineData("ANA/friends/ignoredBy/DORA", "null")]
    [InlineData("CLEO/friends/pending/ANA", Face)]
    [InlineData("DORA/friends/pending/ANA", Face)]
    [InlineData("DORA/friends/ignored/ANA", "null")]
    [InlineData("nobody/friends/pending/ANA", Face)]
    public void IsRefused(string path, string json) => Play(async () =>
    {
        var (ana, bea, cleo, dora) = await Circle();
        // Upper-case words in the rows stand for ids known only now. The word nobody is left as it
        // is and names a player who does not exist.
        path = path.Replace("ANA", ana.Id).Replace("BEA", bea.Id).Replace("CLEO", cleo.Id).Replace("DORA", dora.Id);
        await AssertFails(BackendError.PermissionDenied, ana.Client.At($"Default/live/Players/{path}").SetJsonAsync(json));
    });

    [Fact]
    public void ListsArePrivateAndNobodyLearnsWhoBlockedHer() => Play(async () =>
    {
        var (ana, bea, cleo, dora) = await Circle();
        // Ana may watch her own request to Bea, but not the whole pending list around it. Her own
        // ignoredBy is closed because it would tell her about Dora, and so is the root of her
        // lists, which contains it.
        string[] closed = [$"{bea.Lists}/pending", $"{cleo.Lists}/confirmed", $"{dora.Lists}/ignored/{ana.Id}", $"{ana.Lists}/ignoredBy"];
        foreach (var path in closed.Append(ana.Lists))
        {
            await AssertFails(BackendError.PermissionDenied, ana.Client.At(path).GetAsync());
        }
    });

    [Fact]
    public void TheLimitsHoldOnBothSides() => Play(async () =>
    {
        var (ana, bea, cleo, dora) = await Circle();
        await Backend.SetAsync("Default/live/Info/settings/maxFriends", "1");
        await Backend.SetAsync("Default/live/Info/settings/maxBlocked", "1");
        // Cleo is already friends with Ana, so with a limit of 1 both of them are full while Bea
        // has no friend yet.
        await Ask(bea, cleo);

        // Here the player who asked is full, in the next line the one who answers. Dora has
        // blocked Ana already, so a second block is over the limit too.
        await AssertFails(BackendError.PermissionDenied, Answer(bea, "pending", ana, 0));
        await AssertFails(BackendError.PermissionDenied, Answer(cleo, "pending", bea, 0));
        await AssertFails(BackendError.PermissionDenied, Block(dora, bea));
        // Declining is allowed at the limit. It also clears Bea's request, so the refusal below
        // cannot come from an old one.
        await Answer(cleo, "pending", bea, 1);

        // Fills Bea's list of sent requests with 500 entries, after which she may not ask anyone
        // else.
        await Backend.SetAsync($"{bea.Lists}/requested", $"[{string.Join(',', Enumerable.Repeat("true", 500))}]");
        await AssertFails(BackendError.PermissionDenied, Ask(bea, cleo));
    });

    [Fact]
    public void ADeletedAccountLeavesEveryListAndCount() => Play(async () =>
    {
        var (ana, bea, cleo, dora) = await Circle();
        await Ask(await Enter("Eve"), ana);
        // By now Ana is or was in lists of several kinds: a friend of Cleo, blocked by Dora, asked
        // by Eve, and blocking Bea.
        await Block(ana, bea);
        for (var asked = 0; asked < 25; asked++)
        {
            // Plants 25 more requests from Ana in the lists of players whose ids are the number
            // padded to 24 digits. They are written directly, without Ana's client asking.
            await Backend.SetAsync($"Default/live/Players/{asked:D24}/friends/pending/{ana.Id}", Face);
        }

        await ana.Client.Accounts.DeleteAsync();

        // Searching the text of all players finds her id in any list, whichever side it was kept
        // on. Cleo's count must fall from 1 to 0 as well.
        Assert.DoesNotContain(ana.Id, await Stored("Default/live/Players"));
        Assert.Equal("0", await CountOf(cleo));
    });

    private static Task Ask(Member asker, Member asked) => asker.Client.At($"{asked.Lists}/pending/{asker.Id}").SetJsonAsync(Face);

    private static Task Block(Member owner, Member other) => owner.Client.At($"{owner.Lists}/ignored/{other.Id}").SetJsonAsync(Face);

    /// <summary>
    /// In pending, 0 accepts and 1 declines; in confirmed, 1 ends the friendship.
    /// </summary>
    private static Task Answer(Member owner, string list, Member other, int action) =>
        owner.Client.At($"{owner.Lists}/{list}/{other.Id}/action").SetAsync(action);

    private Task<string> ListsOf(Member member) => Stored(member.Lists);

    private Task<string> CountOf(Member member) => Stored($"Default/live/Players/{member.Id}/profile/basic/friendCount");

    private async Task<Member> Enter(string name)
    {
        var client = Join();
        var id = await SignIn(client);
        // The profile has to exist before anyone asks her, and it is the source of the face that
        // friends see.
        await client.At($"Default/live/Players/{id}/profile/basic/barebones").SetAsync(DataValue.Record(("username", name), ("iconID", 1)));
        return new Member(client, id, name);
    }

    private async Task<(Member Ana, Member Bea, Member Cleo, Member Dora)> Circle()
    {
        var (ana, bea, cleo, dora) = (await Enter("Ana"), await Enter("Bea"), await Enter("Cleo"), await Enter("Dora"));
        // The outcome is one open request to Bea, a friendship with Cleo and a block by Dora.
        // Ana's request to Cleo must come before Cleo's answer.
        await Ask(ana, bea);
        await Ask(ana, cleo);
        await Answer(cleo, "pending", ana, 0);
        await Block(dora, ana);
        return (ana, bea, cleo, dora);
    }

    private sealed record Member(BackendClient Client, string Id, string Name)
    {
        public string Lists => $"Default/live/Players/{Id}/friends";
    }
}
