/*
 * Supplies the players and the club writes that tests about clubs build on. Player must come
 * first, as the other helpers write through the signed-in client of the Member it returns; a club
 * then grows by Found, Apply and Accept in that order, which ClubOf repeats up to the wanted size.
 */
namespace Vorlique.Backend.Tests;

/// <summary>A test about the club "Velvet".</summary>
public abstract class ClubTest : InlineTest
{
    protected const string Root = "Guilds/live";
    protected const string Velvet = $"{Root}/Guilds/Velvet";

    protected static Task Found(Member founder, string name = "Velvet") =>
        founder.Set($"{Root}/Guilds/{name}/core", $$"""{"description":"Soft","moderator":"{{founder.Id}}"}""");

    /// <summary>
    /// The text written here is the join message. It goes to the applicant's own profile, not to
    /// the club.
    /// </summary>
    protected static Task Apply(Member applicant, string name = "Velvet") =>
        applicant.Set($"{applicant.Profile}/guildRequests/{name}", "\"Hello\"");

    /// <summary>
    /// Works for Velvet only, and needs a moderator of Velvet and a request still waiting there.
    /// </summary>
    protected static Task Accept(Member moderator, Member applicant) =>
        moderator.Set($"{Velvet}/memberRequests/{applicant.Id}/response", "1");

    /// <summary>
    /// The command is written below the member's own id, for week 10 unless told otherwise.
    /// </summary>
    protected static Task Add(Member member, string command, int amount, string week = "10", string name = "Velvet") =>
        member.Set($"{Root}/Challenges/challenge{week}/{name}/{member.Id}/{command}", NodeKey.Of(amount));

    protected async Task<Member> Player(string name = "Ada")
    {
        var client = Join();
        var player = new Member(client, await SignIn(client));
        // Icon and name have to be there before she founds or applies, since member records and
        // requests show them.
        await player.Set($"{player.Profile}/barebones", $$"""{"username":"{{name}}","iconID":7}""");
        return player;
    }

    /// <summary>The moderator comes first.</summary>
    protected async Task<List<Member>> ClubOf(int size)
    {
        List<Member> members = [await Player()];
        await Found(members[0]);
        while (members.Count < size)
        {
            // Each applicant is accepted before the next one asks, so no more than one request
            // waits at a time. A size below 2 gives the moderator alone.
            members.Add(await Player());
            await Apply(members[^1]);
            await Accept(members[0], members[^1]);
        }

        return members;
    }

    protected sealed record Member(BackendClient Client, string Id)
    {
        public string Profile => $"Default/live/Players/{Id}/profile/basic";

        public Task Set(string path, string json) => Client.At(path).SetJsonAsync(json);
    }
}
