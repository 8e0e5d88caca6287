/*
 * Plays out the life of a club, from founding through requests, joining and leaving to disbanding,
 * and checks what the database then holds and which writes and reads it refuses. The tests act
 * through the helpers of ClubTest: Player signs in a client, Found, Apply and Accept write as that
 * player, and ClubOf chains them into a club with its moderator at index 0. Results are compared
 * with the JSON text that Stored returns, and AssertFails takes an operation that must end in
 * PermissionDenied. Backend.SetAsync plants records directly instead of through a player's client.
 */
namespace Vorlique.Backend.Tests;

public sealed class ClubRulesTests : ClubTest
{
    [Fact]
    public void FoundingMakesHerAMemberAndTheClubFollowsHerFace() => Play(async () =>
    {
        var ada = await Player();
        await Found(ada);
        Assert.Equal("\"Velvet\"", await Stored($"{ada.Profile}/guildName"));

        // Her icon and name change only after the club exists, so the member record and the list
        // entry checked below can show 9 and Addie only if the change is carried over from her
        // profile.
        await ada.Set($"{ada.Profile}/barebones/iconID", "9");
        await ada.Set($"{ada.Profile}/barebones/username", "\"Addie\"");
        await ada.Set($"{Velvet}/changeDescription", "\"Softer\"");
        await ada.Set($"{Velvet}/refresh", """{"$now":true}""");

        // changeDescription and refresh act as commands: neither key stays in the club after the
        // write, and the new text turns up in core/description instead.
        Assert.Equal("challengeDifficulty core members", await ada.Client.At(Velvet).KeysAsync());
        Assert.Equal("\"Softer\"", await Stored($"{Velvet}/core/description"));
        Assert.Equal("""{"iconID":9,"since":1700000000000,"username":"Addie"}""", await Stored($"{Velvet}/members/{ada.Id}"));
        var list = ada.Client.At($"{Root}/GuildList").OrderByChild("timestamp");
        Assert.Equal("""{"Velvet":{"iconID":9,"memberCount":1,"timestamp":1700000000000}}""", await list.LimitToLast(30).JsonAsync());
        // The same ordered query passes with a limit of 30 and is refused with 31, so the limit is
        // part of the permission and not just of the result.
        await AssertFails(BackendError.PermissionDenied, list.LimitToLast(31).GetAsync());
        await AssertFails(BackendError.PermissionDenied, ada.Client.At($"{Root}/Guilds").GetAsync());
    });

    /// <summary>
    /// Each row is one write that must be refused for the writer it names. Velvet already has two
    /// members when the write comes, so founding it again fails as well. Some rows differ from an
    /// accepted write in a single point: AddStars is refused at 6 and at -1 on the member's own
    /// record, while other tests here add 3.
    /// </summary>
    [Theory]
    [InlineData("stranger", $"{Velvet}/core", """{"description":"","moderator":"SELF"}""")]
    [InlineData("stranger", $"{Root}/Guilds/a<b/core", """{"description":"","moderator":"SELF"}""")]
    [InlineData("stranger", $"{Root}/Guilds/Bitch 0/core", """{"description":"","moderator":"SELF"}""")]
    [InlineData("stranger", $"{Root}/Guilds/  /core", """{"description":"","moderator":"SELF"}""")]
    [InlineData("stranger", $"{Root}/Guilds/123456789012345678901/core", """{"description":"","moderator":"SELF"}""")]
    [InlineData("stranger", $"{Root}/Guilds/Silk/core", """{"description":"","moderator":"MEMBER"}""")]
    [InlineData("stranger", $"{Velvet}/members/SELF", """{"username":"Eve","iconID":1}""")]
    [InlineData("stranger", $"{Velvet}/members/MEMBER/command", "0")]
    [InlineData("stranger", $"{Velvet}/refresh", """{"$now":true}""")]
    [InlineData("stranger", $"{Root}/Guilds/Silk/command", "0")]
    [InlineData("stranger", $"{Root}/Challenges/challenge10/Velvet/SELF/AddStars", "5")]
    [InlineData("stranger", "Default/live/Players/SELF/profile/basic/guildRequests/Silk", "\"\"")]
    [InlineData("stranger", "Default/live/Players/APPLICANT/profile/basic/guildRequests/Velvet", "\"\"")]
    [InlineData("applicant", $"{Velvet}/memberRequests/SELF/response", "1")]
    [InlineData("member", $"{Root}/Guilds/Silk/core", """{"description":"","moderator":"SELF"}""")]
    [InlineData("member", $"{Velvet}/core/moderator", "\"SELF\"")]
    [InlineData("member", $"{Velvet}/command", "0")]
    [InlineData("member", $"{Velvet}/members/LEADER/command", "0")]
    [InlineData("member", $"{Velvet}/changeDescription", "\"Mine\"")]
    [InlineData("member", $"{Velvet}/challengeDifficulty", "1")]
    [InlineData("member", $"{Velvet}/memberRequests/APPLICANT/response", "1")]
    [InlineData("member", $"{Root}/GuildList/Velvet/timestamp", """{"$now":true}""")]
    [InlineData("member", $"{Root}/Challenges/challenge10/Velvet/SELF/AddStars", "6")]
    [InlineData("member", $"{Root}/Challenges/challenge10/Velvet/SELF/AddStars", "-1")]
    [InlineData("member", $"{Root}/Challenges/challenge10/Velvet/SELF/AddCity", "2")]
    [InlineData("member", $"{Root}/Challenges/challenge11/Velvet/SELF/AddStars", "5")]
    [InlineData("member", $"{Root}/Challenges/challenge10/Velvet/SELF/starsCollected", "5")]
    [InlineData("member", "Default/live/Players/SELF/profile/basic/guildRequests/Velvet", "\"\"")]
    [InlineData("moderator", $"{Root}/Challenges/challenge10/Velvet/MEMBER/AddStars", "5")]
    [InlineData("moderator", $"{Velvet}/memberRequests/MEMBER/response", "1")]
    [InlineData("moderator", $"{Root}/GuildList/Velvet/timestamp", "9999999999999")]
    [InlineData("moderator", $"{Root}/GuildSettings/easy/needed", "1")]
    public void Refused(string writer, string path, string json) => Play(async () =>
    {
        var club = await ClubOf(2);
        var applicant = await Player();
        await Apply(applicant);
        // A writer without an arm of its own, such as stranger, becomes a fresh player who has
        // neither a club nor a request.
        var self = writer switch { "moderator" => club[0], "member" => club[1], "applicant" => applicant, _ => await Player() };

        await AssertFails(BackendError.PermissionDenied, self.Set(Named(path), Named(json)));

        // Attribute arguments are constants and cannot hold ids made at run time, so upper-case
        // words stand for them until here. The match is case-sensitive, which leaves members and
        // memberRequests in the paths untouched.
        string Named(string text) => text.Replace("SELF", self.Id)
            .Replace("LEADER", club[0].Id)
            .Replace("MEMBER", club[1].Id)
            .Replace("APPLICANT", applicant.Id);
    });

    [Fact]
    public void JoiningOneClubDropsHerOtherRequestsAndARefusedPlayerMayAskAgain() => Play(async () =>
    {
        var (moderator, bea) = ((await ClubOf(1))[0], await Player("Bea"));
        // Silk gets a founder of its own, because a member of Velvet may not found a second club.
        await Found(await Player(), "Silk");
        await Apply(bea, "Silk");
        await Apply(bea);
        // A response of 0 declines and 1 accepts. Declining has to remove the request, or Bea
        // could not show below that she may ask again.
        await moderator.Set($"{Velvet}/memberRequests/{bea.Id}/response", "0");
        Assert.Equal("null", await Stored($"{Velvet}/memberRequests"));

        await Apply(bea);
        // The request carries the icon and name from her profile, not the text that Apply wrote.
        Assert.Equal("""{"iconID":7,"username":"Bea"}""", await Stored($"{Velvet}/memberRequests/{bea.Id}"));
        await Accept(moderator, bea);

        // guildRequests has vanished from her profile although only Velvet answered, so joining
        // also withdrew the request to Silk. The checks below look for the same on the side of
        // Silk and in Applications.
        Assert.Equal("barebones guildName", await bea.Client.At(bea.Profile).KeysAsync());
        Assert.Equal("2", await Stored($"{Root}/GuildList/Velvet/memberCount"));
        Assert.Equal("null", await Stored($"{Root}/Guilds/Silk/memberRequests"));
        Assert.Equal("null", await Stored($"{Root}/Applications"));
    });

    [Fact]
    public void WhoLeavesAsSheIsKickedOrFoundsAClubAsSheIsDeclinedStaysWhereSheIs() => Play(async () =>
    {
        var (club, bea) = (await ClubOf(2), await Player());
        await Apply(bea);
        // Bea joins Silk by founding it while Velvet has yet to answer, so accepting her comes too
        // late and is refused. Declining her must still go through.
        await Found(bea, "Silk");
        await AssertFails(BackendError.PermissionDenied, Accept(club[0], bea));
        await club[0].Set($"{Velvet}/memberRequests/{bea.Id}/response", "0");
        // Bea is not in Velvet, so this kick has nobody to remove. It must neither fail nor clear
        // her guildName, which now belongs to Silk.
        await club[0].Set($"{Velvet}/members/{bea.Id}/command", "0");
        Assert.Equal("\"Silk\"", await Stored($"{bea.Profile}/guildName"));

        // The moderator kicks club[1] first, then club[1] leaves although she is already out. The
        // second write must pass without effect: the count goes from 2 to 1 only once, and no
        // command key may remain under a member who is gone.
        foreach (var writer in club)
        {
            await writer.Set($"{Velvet}/members/{club[1].Id}/command", "0");
        }

        Assert.Equal("1", await Stored($"{Root}/GuildList/Velvet/memberCount"));
        Assert.DoesNotContain("command", await Stored(Velvet), StringComparison.Ordinal);
    });

    [Fact]
    public void OnlyMembersReadAJoinMessageAndItGoesWithItsRequest() => Play(async () =>
    {
        const string Messages = $"{Root}/JoinMessages/Velvet";
        var (club, bea, stranger) = (await ClubOf(2), await Player("Bea"), await Player());
        await Apply(bea);

        // An ordinary member reads the messages, not only the moderator. They are keyed by the
        // applicant's id.
        Assert.Equal("Hello", (await club[1].Client.At(Messages).GetAsync()).Child(bea.Id).AsText());
        await AssertFails(BackendError.PermissionDenied, stranger.Client.At($"{Messages}/{bea.Id}").GetAsync());
        // The text may appear neither in the club nor in Bea's profile, since its own node is the
        // one whose reading is limited to members.
        Assert.DoesNotContain("Hello", await Stored(Velvet) + await Stored(bea.Profile), StringComparison.Ordinal);

        // Writing command on the club itself disbands it. Bea's request ends with the club, and
        // her message has to go too.
        await club[0].Set($"{Velvet}/command", "0");
        Assert.Equal("null", await Stored(Messages));
    });

    [Fact]
    public void AClubTakesThirtyMembersAndThirtyRequests() => Play(async () =>
    {
        var club = await ClubOf(30);
        // This first value is never used: the loop runs 30 times and leaves the thirtieth
        // applicant here.
        var last = club[0];
        for (var count = 0; count < 30; count++)
        {
            await Apply(last = await Player());
        }

        // With 30 requests waiting, the next one is refused. Accepting a waiting one fails as
        // well, because the club itself already has 30 members.
        await AssertFails(BackendError.PermissionDenied, Apply(await Player()));
        await AssertFails(BackendError.PermissionDenied, Accept(club[0], last));

        // Removing one member makes room for exactly the acceptance that was refused a moment ago.
        await club[0].Set($"{Velvet}/members/{club[1].Id}/command", "0");
        await Accept(club[0], last);
        Assert.Equal("null", await Stored($"{club[1].Profile}/guildName"));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhenTheModeratorGoesThePersonWhoJoinedFirstTakesOver(bool deletesAccount) => Play(async () =>
    {
        var club = await ClubOf(1);
        // These members are planted directly to control since. HousePlayer0 and zoe have none,
        // while eve has 5, so the expected successor zoe shows that a missing since ranks before 5
        // and that HousePlayer0 is passed over.
        await Backend.SetAsync($"{Velvet}/members/HousePlayer0", """{"username":"Amara","iconID":1}""");
        await Backend.SetAsync($"{Velvet}/members/zoe", """{"username":"Zoe","iconID":2}""");
        await Backend.SetAsync($"{Velvet}/members/eve", """{"username":"Eve","iconID":3,"since":5}""");
        // This puts the moderator's id under Challenges too, outside the member list.
        await Add(club[0], "AddStars", 3);

        await (deletesAccount ? club[0].Client.Accounts.DeleteAsync() : club[0].Set($"{Velvet}/members/{club[0].Id}/command", "0"));

        Assert.Equal("\"zoe\"", await Stored($"{Velvet}/core/moderator"));
        // Icon 2 is zoe's, so the list entry follows the new moderator. The count of 3 is
        // HousePlayer0, zoe and eve.
        Assert.Contains("\"iconID\":2,\"memberCount\":3", await Stored($"{Root}/GuildList/Velvet"));
        // After merely leaving, her id must still be found under Root. After deleting her account
        // it may be nowhere there.
        Assert.Equal(!deletesAccount, (await Stored(Root)).Contains(club[0].Id));
    });

    /// <summary>
    /// Two ways to end a club: the moderator of two members disbands it, or the only member leaves.
    /// </summary>
    [Theory]
    [InlineData(2, "command")]
    [InlineData(1, "members/SELF/command")]
    public void ADisbandedOrEmptyClubLeavesNothingBehind(int size, string command) => Play(async () =>
    {
        var club = await ClubOf(size);
        await Apply(await Player());
        await Add(club[0], "AddStars", 3);
        // Chat lies outside the Guilds tree, so it needs a record of its own to prove that it is
        // cleared as well.
        await Backend.SetAsync("Chat/live/Guilds/Velvet/Messages/a", """{"message":"Hi","ts":1}""");

        await club[0].Set($"{Velvet}/{command.Replace("SELF", club[0].Id)}", "0");

        // Searching the text of all three trees for the name also catches leftovers in profiles,
        // requests, challenges and the list.
        Assert.DoesNotContain("Velvet", await Stored("Guilds") + await Stored("Chat") + await Stored("Default"));
    });
}
