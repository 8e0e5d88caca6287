/*
 * Drives the duel rules through three signed-in clients and checks what the backend then holds.
 * WithFriends signs them in, links Ana and Bea as friends and runs the test body. From there Ana
 * writes her look into Bea's received list, Bea writes the running entry, and Bea then sets the
 * action: 0 accepts, 1 declines. Calls on a client must pass the access rules, while
 * Backend.SetAsync plants state directly and Stored reads it back. Paths are built from the
 * signed-in users and the competition field at the time of use, so they work only after sign-in.
 */
namespace Vorlique.Backend.Tests;

/// <summary>Ana challenges and Bea answers. Cleo is a friend of neither.</summary>
public sealed class ChallengeRulesTests : InlineTest
{
    private const string Players = "Default/live/Players";

    private BackendClient ana = null!;
    private BackendClient bea = null!;
    private BackendClient cleo = null!;
    /// <summary>
    /// The path properties read this anew on each use, so assigning it moves Send, Answer and
    /// StartDuel to another duel.
    /// </summary>
    private string competition = "101";

    private string Ana => ana.Accounts.CurrentUser!.UserId;

    private string Bea => bea.Accounts.CurrentUser!.UserId;

    /// <summary>
    /// The receiver comes first and the sender after it: the node lies among Bea's data although
    /// Ana writes it.
    /// </summary>
    private string Challenge => $"{Players}/{Bea}/challenges/received/{Ana}/{competition}";

    private string Running => Node("A");

    private string Ended => Node("S");

    [Fact]
    public void OnlyAFriendSendsAChallengeAndOnlyItsReceiverAnswers() => WithFriends(async () =>
    {
        var stranger = cleo.Accounts.CurrentUser!.UserId;
        await Refused(cleo.At($"{Players}/{Bea}/challenges/received/{stranger}/101").SetJsonAsync(Look(stranger)));
        await Refused(cleo.At(Challenge).SetJsonAsync(Look(Ana)));
        // The UID in the look has to be the sender named in the path; here it is Cleo's.
        await Refused(ana.At(Challenge).SetJsonAsync(Look(stranger)));
        // The replacement puts an action in front of the name, so the challenge would arrive
        // already answered.
        await Refused(ana.At(Challenge).SetJsonAsync(Look(Ana).Replace("{\"name", "{\"action\":0,\"name")));
        await Refused(ana.At(Challenge + "x").SetJsonAsync(Look(Ana)));
        // Nothing has been sent yet, so there is no challenge to decline.
        await Refused(Answer(bea, 1));

        await Send();
        await Refused(Answer(ana, 1));
        await Refused(Answer(bea, 2));
        // Accepting takes a running entry, which Bea has not written here; the duel test writes it
        // first and the same answer passes.
        await Refused(Answer(bea, 0));
        await Refused(ana.At(Challenge).GetAsync());
        await Refused(ana.At($"{Players}/{Ana}/challenges/declined/1").SetJsonAsync("""{"competitionID":101}"""));
    });

    [Fact]
    public void EachDeclineMakesOneRecordThatIsRemovedOnceAndLeavesNoEntry() => WithFriends(async () =>
    {
        await Send();
        await Answer(bea, 1);
        await Refused(Answer(bea, 1));
        await Send();
        // Bea has prepared the duel but declines after all, so the decline must also clear the
        // running entry.
        await bea.At(Running).SetJsonAsync(Entry());
        await Answer(bea, 1);

        var declined = ana.At($"{Players}/{Ana}/challenges/declined");
        var records = (await declined.GetAsync()).Children.ToList();
        // Three answers were tried but only two were taken, hence two equal records under
        // different keys.
        Assert.Equal(Enumerable.Repeat($$"""{"UID":"{{Bea}}","competitionID":101}""", 2), records.Select(record => record.Json));
        Assert.Equal(("null", "null"), (await Stored(Challenge), await Stored(Running)));
        await declined.Child(records[0].Key).RemoveAsync();
        await Refused(declined.Child(records[0].Key).RemoveAsync());
    });

    [Fact]
    public void AnswersThatAreNeverReadCannotPileUp() => WithFriends(async () =>
    {
        // The 999 planted entries still let one challenge through. Its decline adds the
        // thousandth, and the next challenge is refused.
        await Backend.SetAsync($"{Players}/{Ana}/challenges/declined", $"[{string.Join(',', Enumerable.Range(0, 999))}]");
        await Send();
        await Answer(bea, 1);
        await Refused(Send());
    });

    [Fact]
    public void TheChallengesThatWaitForAPlayerCanAlwaysBeReadAtOnce() => WithFriends(async () =>
    {
        var look = $"{{\"ids\":[{string.Join(',', Enumerable.Range(0, 40))}],\"name\":\"Cleo\",\"UID\":\"x\",\"settings\":[0,0]}}";
        // Four senders with 35 looks of 40 ids each make 140 waiting challenges, planted directly
        // because clients could not get this far.
        var friends = Enumerable.Range(0, 4).Select(friend => $"\"{friend}\":[{string.Join(',', Enumerable.Repeat(look, 35))}]");
        await Backend.SetAsync($"{Players}/{Bea}/challenges/received", $"{{{string.Join(',', friends)}}}");
        await Refused(Send());
        // Reading the whole node in one call has to succeed even when the list is full.
        await bea.At($"{Players}/{Bea}/challenges").GetAsync();

        await Backend.SetAsync($"{Players}/{Bea}/challenges/received/0/0", "null");
        // Replacing 1100 by forty copies gives a look of 41 ids. The one freed place does not
        // admit that, but it does admit the usual look of two ids.
        await Refused(ana.At(Challenge).SetJsonAsync(Look(Ana).Replace("1100", string.Join(',', Enumerable.Repeat(1100, 40)))));
        await Send();
    });

    [Fact]
    public void ADuelHasTheChallengersOwnLookAndStartsWhenItIsAccepted() => WithFriends(async () =>
    {
        await Refused(bea.At(Running).SetJsonAsync(Entry()));
        await Send();
        // The ids no longer match the look that Ana sent, so Bea cannot give her another
        // appearance.
        await Refused(bea.At(Running).SetJsonAsync(Entry().Replace("[1100,10000]", "[1100]")));
        await Refused(bea.At(Running).SetJsonAsync(Entry().Replace("{\"usrs", "{\"$array\":true,\"usrs")));
        await bea.At(Running).SetJsonAsync(Entry());
        // A count set before the acceptance is taken but does not last: the stored entry below has
        // zero again.
        await cleo.At($"{Running}/usrs/1/lc").SetAsync(5);
        await Answer(bea, 0);

        Assert.Equal(Json(Entry()), await Stored(Running));
        var accepted = Assert.Single((await ana.At($"{Players}/{Ana}/challenges/accepted").GetAsync()).Children);
        Assert.Equal($$"""{"UID":"{{Bea}}","competitionID":101,"ts":1700000000000}""", accepted.Json);
        await Refused(Send());
        // The record in Ana's inProgress list blocks a new challenge to the same friend in the
        // same competition. Once it is gone she can send again, and that also clears the old
        // accepted record.
        await ana.At($"{Players}/{Ana}/challenges/inProgress/{Bea}/101").RemoveAsync();
        await Send();
        Assert.Equal("null", await Stored($"{Players}/{Ana}/challenges/accepted"));
    });

    [Fact]
    public void TheLoserCannotChangeAResultThatTheWinnerHasYetToSee() => WithFriends(async () =>
    {
        await StartDuel(likes: 9, shows: 9);
        await Refused(bea.At(Running).SetJsonAsync(Entry()));
        await Refused(bea.At(Running).RemoveAsync());
        await Refused(bea.At(Ended).SetJsonAsync(Entry(likes: 10, shows: 9)));

        // What she has read may be a few votes old.
        Time.Advance(TimeSpan.FromMinutes(1));
        // Bea reports 0 likes and 7 shows, and the call passes, but the result is stored with the
        // backend's own 9 and 9.
        await bea.At(Ended).SetJsonAsync(Entry(likes: 0, shows: 7));
        Assert.Equal(Json(Entry(likes: 9, shows: 9)), await Stored(Ended));
        await bea.At(Running).RemoveAsync();
        await Refused(cleo.At($"{Running}/usrs/1/lc").SetAsync(1));
        // The result is written once; a second report is refused even though the running entry is
        // gone.
        await Refused(bea.At(Ended).SetJsonAsync(Entry(likes: 0, shows: 9)));
        await Refused(bea.At(Ended).RemoveAsync());
        await Refused(cleo.At(Ended).RemoveAsync());
        Assert.Equal(Json(Entry(likes: 9, shows: 9)), await Stored(Ended));
    });

    // They take two hours and one minute.
    [Theory]
    [InlineData("125", 58 * 60, 60 * 60)]
    [InlineData("101", 10, 30)]
    public void WhoeverLeadsCannotEndADuelBeforeABuffWould(string duel, int tooSoon, int soonest) => WithFriends(async () =>
    {
        // Must come before StartDuel, because the paths depend on it.
        competition = duel;
        await StartDuel(likes: 9, shows: 9);
        Time.Advance(TimeSpan.FromSeconds(tooSoon));
        await Refused(ana.At(Ended).SetJsonAsync(Entry(likes: 9, shows: 9)));
        // Advances only by the remainder, 120 or 20 seconds, so the end is accepted at exactly
        // half the duration: 60 of 120 minutes, or 30 of 60 seconds.
        Time.Advance(TimeSpan.FromSeconds(soonest - tooSoon));
        await ana.At(Ended).SetJsonAsync(Entry(likes: 9, shows: 9));
    });

    [Fact]
    public void ACrossedChallengeCannotRestartADuel() => WithFriends(async () =>
    {
        await bea.At($"{Players}/{Ana}/challenges/received/{Bea}/101").SetJsonAsync(Look(Bea));
        await StartDuel(likes: 0, shows: 9);

        // Swaps the two ids by way of a question mark, since replacing them directly would make
        // both the same. Node sorts the ids, so Bea's crossed challenge leads to the node of the
        // duel that already runs.
        await Refused(ana.At(Running).SetJsonAsync(Entry().Replace(Ana, "?").Replace(Bea, Ana).Replace("?", Bea)));
    });

    [Fact]
    public void ACoinTossStaysATieAndCannotBeChosenByAcceptingInTime() => WithFriends(async () =>
    {
        await StartDuel(likes: 2, shows: 2);
        Time.Advance(TimeSpan.FromMinutes(1));
        // Ana reports 2 to 0 after two shows, yet the result is stored as 1 to 1, and Cleo's later
        // count of shows leaves that tie alone.
        await ana.At(Ended).SetJsonAsync(Entry(likes: 2, shows: 2));
        await cleo.At($"{Ended}/sc").SetAsync(3);

        Assert.Equal(("1", "1"), (await Stored($"{Ended}/usrs/0/lc"), await Stored($"{Ended}/usrs/1/lc")));
        Assert.NotEqual("1700000000000", await Stored($"{Ended}/ts"));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ChallengesGoWithTheFriendshipOrTheAccount(bool deleted) => WithFriends(async () =>
    {
        // Built up front, because the paths ask the clients for their current users and the test
        // may delete Ana's account.
        var nodes = new[] { Challenge, $"{Players}/{Ana}/challenges/received/{Bea}/101", Running };
        await Send();
        await bea.At(nodes[1]).SetJsonAsync(Look(Bea));
        await bea.At(nodes[2]).SetJsonAsync(Entry());

        await (deleted ? ana.Accounts.DeleteAsync() : ana.At($"{Players}/{Ana}/friends/confirmed/{Bea}/action").SetAsync(1));

        Assert.Equal(("null", "null"), (await Stored(nodes[0]), await Stored(nodes[1])));
        // The waiting challenges must be gone at once; the running entry is only required to be
        // gone 31 days later.
        Time.Advance(TimeSpan.FromDays(31));
        Assert.Equal("null", await Stored(nodes[2]));
    });

    /// <summary>Her game pays back the price of each challenge that was declined or ended with the friendship.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheChallengerIsToldOfEveryEndAlsoByAFriendshipOrAnAccount(bool deleted) => WithFriends(async () =>
    {
        await Send();
        await Answer(bea, 1);
        await StartDuel(likes: 0, shows: 0);
        // By now 101 has one declined and one accepted challenge. The one for 102 stays unanswered
        // when the friendship ends.
        competition = "102";
        await Send();
        // Kept before the account may be deleted, since Bea asks the client for its current user.
        var friend = Bea;

        await (deleted ? bea.Accounts.DeleteAsync() : bea.At($"{Players}/{Bea}/friends/confirmed/{Ana}/action").SetAsync(1));

        var left = await ana.At($"{Players}/{Ana}/challenges").GetAsync();
        Assert.Equal(["accepted", "declined", "inProgress"], left.Children.Select(list => list.Key));
        Assert.Equal("101", Assert.Single(Assert.Single(left.Child("inProgress").Children).Children).Key);
        // Only the unanswered 102 gets the reason, and it is the same whether the friendship or
        // the account ended. The running 101 stays in inProgress.
        Assert.Equal(
            [$$"""{"UID":"{{friend}}","competitionID":101}""", $$"""{"UID":"{{friend}}","competitionID":102,"reason":"friendship"}"""],
            left.Child("declined").Children.Select(record => record.Json));
        Assert.False((await ana.At($"{Players}/{Ana}/friends/confirmed").GetAsync()).Exists);
    });

    /// <summary>Ana's game, or the backend, is back at an earlier state.</summary>
    [Fact]
    public void AnAnswerThatIsStillAwaitedIsGivenAgain() => WithFriends(async () =>
    {
        var (answers, question) = (ana.At($"{Players}/{Ana}/challenges"), $"{Players}/{Ana}/challenges/awaited/{Bea}/101");
        await Refused(bea.At(question).SetAsync(true));
        await Send();
        await ana.At(question).SetAsync(true);
        // While the challenge still waits for Bea, asking gives no answer and leaves nothing
        // behind in Ana's list.
        Assert.Equal("null", (await answers.GetAsync()).Json);

        await bea.At(Running).SetJsonAsync(Entry());
        await Answer(bea, 0);
        var accepted = (await answers.Child("accepted").GetAsync()).Json;
        await answers.Child($"accepted/{Bea}-101").RemoveAsync();
        Time.Advance(TimeSpan.FromMinutes(1));
        await ana.At(question).SetAsync(true);
        // The record is the same as before, including its time, although a minute has passed.
        Assert.Equal(accepted, (await answers.Child("accepted").GetAsync()).Json);

        // Wipes what Ana's side knew of the duel. Asking twice must then give one record with the
        // reason lost, not two.
        await Backend.SetAsync(answers.Path.ToString(), "null");
        await ana.At(question).SetAsync(true);
        await ana.At(question).SetAsync(true);
        Assert.Equal(
            $$"""{"UID":"{{Bea}}","competitionID":101,"reason":"lost"}""",
            Assert.Single((await answers.GetAsync()).Children.Single().Children).Json);
    });

    private static Task Refused(Task call) => AssertFails(BackendError.PermissionDenied, call);

    /// <summary>
    /// Parses and prints again, so that line breaks and spaces in the raw strings do not matter in
    /// comparisons.
    /// </summary>
    private static string Json(string json) => DataJson.Parse(json).ToString();

    private static string Look(string sender) => $$$"""
        {"name":"Ana","ids":[1100,10000],"UID":"{{{sender}}}","settings":{"halfDurationExpiration":0,"doubleRewardsExpiration":0}}
        """;

    /// <summary>
    /// The likes go to Ana's count only and the shows to sc; Bea's count stays zero. Ana's ids must
    /// equal those in Look, or the rules refuse the entry.
    /// </summary>
    private string Entry(int likes = 0, int shows = 0) => $$"""
        {"usrs":[{"name":"Ana","ids":[1100,10000],"UID":"{{Ana}}","lc":{{likes}}},
        {"name":"Bea","ids":[1101],"UID":"{{Bea}}","lc":0}],"sc":{{shows}},"ts":1700000000000}
        """;

    /// <summary>
    /// The ordinal sort gives one key for the pair, whoever challenges whom.
    /// </summary>
    private string Node(string list) =>
        $"Default/live/Comps/{competition}/{list}/{string.Concat(new[] { Ana, Bea }.Order(StringComparer.Ordinal))}";

    private Task Send() => ana.At(Challenge).SetJsonAsync(Look(Ana));

    private Task Answer(BackendClient client, int action) => client.At($"{Challenge}/action").SetAsync(action);

    private async Task StartDuel(int likes, int shows)
    {
        await Send();
        await bea.At(Running).SetJsonAsync(Entry());
        await Answer(bea, 0);
        // The counts are planted after the acceptance, because earlier ones would not survive it.
        await Backend.SetAsync(Running, Entry(likes, shows));
    }

    private void WithFriends(Func<Task> test) => Play(async () =>
    {
        (ana, bea, cleo) = (Join(), Join(), Join());
        // The ids exist only after sign-in, so the friendship, which needs an entry on both sides,
        // is written after this.
        await Task.WhenAll(SignIn(ana), SignIn(bea), SignIn(cleo));
        await Backend.SetAsync($"{Players}/{Ana}/friends/confirmed/{Bea}/username", "\"Bea\"");
        await Backend.SetAsync($"{Players}/{Bea}/friends/confirmed/{Ana}/username", "\"Ana\"");
        await test();
    });
}
