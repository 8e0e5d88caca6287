/*
 * Tests how name-and-password credentials are registered, used, linked, bound and revoked. The
 * tests run inside Play and talk to the backend through clients from Join; a new Join is a new
 * connection, and clients that join under the same name, such as "phone", share a stored sign-in
 * token. Time is moved by hand, so throttling and expiry need no waiting.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Vorlique.Backend.Tests;

public sealed class CredentialTests : InlineTest
{
    private const CredentialKind Web = CredentialKind.WebAccount;

    [Fact]
    public void NamesAreUniqueWithinAKindAndNeedTheirPassword() => Play(async () =>
    {
        var accounts = Join().Accounts;
        var registered = await accounts.RegisterCredentialAsync(Web, "Ada", Password);
        // Spaces around the name and its case do not count: " ada " reaches the account of "Ada",
        // and "ADA" is refused below as taken.
        var again = await accounts.RequestCredentialAsync(Web, " ada ", Password);
        var elsewhere = await accounts.RegisterCredentialAsync(CredentialKind.SocialNetwork, "Ada", Password);

        var user = await accounts.SignInAsync(registered);
        Assert.Equal(user, await Join().Accounts.SignInAsync(again));
        Assert.NotEqual(user, await Join().Accounts.SignInAsync(elsewhere));
        await AssertFails(BackendError.NameTaken, accounts.RegisterCredentialAsync(Web, "ADA", "another one"));
        await AssertFails(BackendError.WrongNameOrPassword, accounts.RequestCredentialAsync(Web, "Ada", "another one"));
        // An unknown name gets the same error as a wrong password, so the answer does not tell
        // which names exist.
        await AssertFails(BackendError.WrongNameOrPassword, accounts.RequestCredentialAsync(Web, "Bea", Password));
        // The text ends in half a surrogate pair, which has no valid UTF-8 form. It has to count
        // as a wrong password, not surface as an encoding error.
        await AssertFails(BackendError.WrongNameOrPassword, accounts.RequestCredentialAsync(Web, "Ada", "half a pair \ud83d"));
        await AssertFails(BackendError.BadRequest, accounts.RegisterCredentialAsync(Web, "Bea", "short"));
        // A credential is tied to its kind: the same token presented under another kind is
        // refused.
        await AssertFails(BackendError.InvalidCredential, accounts.SignInAsync(registered with { Kind = CredentialKind.PhoneMaker }));

        // Both credentials open the same account, yet revoking one leaves the other valid.
        await accounts.RevokeCredentialAsync(registered);
        Assert.False(await accounts.IsCredentialValidAsync(registered));
        Assert.True(await accounts.IsCredentialValidAsync(again));
    });

    [Fact]
    public void GuessingIsThrottledAcrossConnections() => Play(async () =>
    {
        await Join().Accounts.RegisterCredentialAsync(Web, "Ada", Password);
        // Each guess comes over a new connection, so a count kept per connection would stay at
        // one. After five, even the right password is throttled.
        for (var guess = 0; guess < 5; guess++)
        {
            await AssertFails(BackendError.WrongNameOrPassword, Join().Accounts.RequestCredentialAsync(Web, "Ada", "guess"));
        }

        await AssertFails(BackendError.Throttled, Join().Accounts.RequestCredentialAsync(Web, "Ada", Password));
        // The same name from another peer still gets in, so a few wrong guesses elsewhere do not
        // lock the owner out.
        await JoinFrom("her home").Accounts.RequestCredentialAsync(Web, "Ada", Password);
        Time.Advance(TimeSpan.FromSeconds(61));
        await Join().Accounts.RequestCredentialAsync(Web, "Ada", Password);

        // Forty different names are tried once each, so no name collects guesses and the refusal
        // has to come from a limit across names. ToList starts all the requests before the last
        // one is awaited; Select alone would start none.
        var spraying = Enumerable.Range(100, 40).Select(name => Join().Accounts.RequestCredentialAsync(Web, NodeKey.Of(name), Password));
        await AssertFails(BackendError.Throttled, spraying.ToList()[^1]);

        // The reverse case: 110 peers guess once each at one name, which only a limit across peers
        // can stop.
        var botnet = Enumerable.Range(0, 110)
            .Select(peer => JoinFrom(NodeKey.Of(peer)).Accounts.RequestCredentialAsync(Web, "Ada", "guess"));
        await AssertFails(BackendError.Throttled, botnet.ToList()[^1]);
    });

    [Fact]
    public void ASignInTokenAloneNeitherLinksAnotherPasswordNorDeletesTheAccount() => Play(async () =>
    {
        var owner = Join("phone").Accounts;
        var hers = await owner.RegisterCredentialAsync(Web, "Ada", Password);
        await owner.SignInAsync(hers);
        // Joining as "phone" again picks up the token that the owner's client stored, so this
        // client acts on her account without knowing her password.
        var thief = Join("phone").Accounts;
        var his = await thief.RegisterCredentialAsync(Web, "Thief", Password);

        await AssertFails(BackendError.ReauthenticationNeeded, thief.LinkAsync(his));
        // His credential is genuine but does not belong to the account he is in, so it cannot
        // confirm him there.
        await AssertFails(BackendError.InvalidCredential, thief.ReauthenticateAsync(his));
        await AssertFails(BackendError.ReauthenticationNeeded, thief.DeleteAsync());

        // After six minutes the owner's own sign-in is too old for a deletion as well, until she
        // presents her credential again.
        Time.Advance(TimeSpan.FromMinutes(6));
        await AssertFails(BackendError.ReauthenticationNeeded, owner.DeleteAsync());
        await owner.ReauthenticateAsync(hers);
        await owner.DeleteAsync();
    });

    [Fact]
    public void ABoundCredentialNeedsItsNonceAndExpires() => Play(async () =>
    {
        var accounts = Join().Accounts;
        var kept = await accounts.RegisterCredentialAsync(CredentialKind.PhoneMaker, "Ada", Password);
        // The credential is bound to the lowercase hex SHA-256 of the nonce, while signing in
        // takes the raw nonce; a missing or different one is refused.
        var bound = await accounts.BindCredentialAsync(kept, Convert.ToHexStringLower(SHA256.HashData("nonce"u8)));

        await AssertFails(BackendError.BadRequest, accounts.BindCredentialAsync(kept, ""));
        await AssertFails(BackendError.InvalidCredential, accounts.SignInAsync(bound));
        await AssertFails(BackendError.InvalidCredential, accounts.SignInAsync(bound with { RawNonce = "other" }));
        await accounts.SignInAsync(bound with { RawNonce = "nonce" });
        Time.Advance(TimeSpan.FromHours(1));
        await AssertFails(BackendError.InvalidCredential, accounts.SignInAsync(bound with { RawNonce = "nonce" }));
    });

    [Fact]
    public void OnlyAnAnonymousAccountIsDiscardedByASwitch() => Play(async () =>
    {
        var client = Join();
        var anonymous = await SignIn(client);
        // Gives the anonymous account some data, without which the check for "null" at the end
        // would prove nothing.
        await client.At($"Default/live/Players/{anonymous}/profile/basic/level").SetAsync(2);
        var ada = await client.Accounts.RegisterCredentialAsync(Web, "Ada", Password);
        var bea = await client.Accounts.RegisterCredentialAsync(Web, "Bea", Password);

        await client.Accounts.SwitchAsync(ada, () => Task.FromResult(true));
        // This switch leaves a registered account, not an anonymous one, so Ada's credential has
        // to stay valid.
        await client.Accounts.SwitchAsync(bea, () => Task.FromResult(true));

        Assert.True(await client.Accounts.IsCredentialValidAsync(ada));
        Assert.Equal("null", await Stored("Default/live/Players"));
    });

    [Fact]
    public void TheDatabaseHoldsNoPasswordOrToken() => Play(async () =>
    {
        Start(Options with { DataDirectory = Folder });
        var accounts = Join("phone").Accounts;
        var credential = await accounts.RegisterCredentialAsync(Web, "Ada", Password);
        var user = await accounts.SignInAsync(credential);
        var signInToken = JsonNode.Parse(File.ReadAllText(Path.Combine(Folder, "phone")))!["token"]!.GetValue<string>();
        Backend.Dispose();

        // Latin-1 maps each byte to one character, so a binary file can be searched for plain
        // text.
        var stored = File.ReadAllText(BackendHost.DatabaseFile(Folder), Encoding.Latin1);
        // Finding the user id shows that the search works; otherwise the checks for absent secrets
        // would pass on an empty file too.
        Assert.Contains(user.UserId, stored, StringComparison.Ordinal);
        Assert.All([Password, credential.Token, signInToken], secret => Assert.DoesNotContain(secret, stored, StringComparison.Ordinal));
    });
}
