namespace Vorlique.Server.Tests;

public abstract partial class ContractTests
{
    [Fact]
    public void ADeviceRemembersItsAccountWithoutAsking() => Play(async () =>
    {
        var userId = await SignIn(Join("phone"));
        Assert.Matches("^[A-Za-z0-9]{24}$", userId);

        var nextRun = Join("phone");
        Assert.Equal(new User(userId, IsAnonymous: true), nextRun.Accounts.CurrentUser);
        await nextRun.At($"Default/live/Players/{userId}/profile/basic/level").SetAsync(2);
    });

    [Theory]
    [InlineData(CredentialKind.SocialNetwork)]
    [InlineData(CredentialKind.PhoneMaker)]
    [InlineData(CredentialKind.WebAccount)]
    public void LinkingKeepsTheUserIdAndACredentialServesOneAccount(CredentialKind kind) => Play(async () =>
    {
        var (phone, tablet) = (Join().Accounts, Join().Accounts);
        var credential = await phone.RegisterCredentialAsync(kind, "Ada", Password);
        await AssertFails(BackendError.NotSignedIn, phone.LinkAsync(credential));
        var anonymous = await phone.SignInAnonymouslyAsync();
        await tablet.SignInAnonymouslyAsync();

        Assert.Equal(anonymous with { IsAnonymous = false }, await phone.LinkAsync(credential));
        await phone.ReauthenticateAsync(credential);
        await AssertFails(BackendError.CredentialAlreadyInUse, tablet.LinkAsync(credential));
        await AssertFails(BackendError.InvalidCredential, tablet.ReauthenticateAsync(credential));
        await AssertFails(BackendError.InvalidCredential, tablet.SignInAsync(credential with { Token = "forged" }));
        Assert.Equal(phone.CurrentUser, await tablet.SignInAsync(await tablet.RequestCredentialAsync(kind, "Ada", Password)));
    });

    [Fact]
    public void SigningOutRevokesTheTokenAndEndsPrivateListeners() => Play(async () =>
    {
        var client = Join("phone");
        var hash = client.At($"Progress/live/{await SignIn(client)}/save/hash");
        var heard = hash.Values();
        File.Copy(Path.Combine(Folder, "phone"), Path.Combine(Folder, "thief"));

        client.Accounts.SignOut();
        await client.SettleAsync();
        Assert.Equal(["null", nameof(BackendError.PermissionDenied)], heard);

        var thief = Join("thief");
        await AssertFails(BackendError.PermissionDenied, thief.At(hash.Path.ToString()).GetAsync());
        Assert.Null(thief.Accounts.CurrentUser);
    });

    [Fact]
    public void DeletingAnAccountRemovesItsDataAndSignsOutEveryDevice() => Play(async () =>
    {
        var (phone, tablet) = (Join(), Join());
        var credential = await phone.Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password);
        var userId = (await phone.Accounts.SignInAsync(credential)).UserId;
        await tablet.Accounts.SignInAsync(credential);
        await phone.At($"Default/live/Players/{userId}/profile/basic/level").SetAsync(2);
        await phone.At($"Progress/live/{userId}/save").SetJsonAsync("""{"data":"AAAA","hash":"0f"}""");

        await phone.Accounts.DeleteAsync();

        await AssertFails(BackendError.PermissionDenied, tablet.At($"Default/live/Players/{userId}/profile/basic/level").SetAsync(3));
        Assert.All([phone, tablet], client => Assert.Null(client.Accounts.CurrentUser));
        Assert.False((await Backend.GetAsync("Default/live/Players")).Exists);
        Assert.False((await Backend.GetAsync("Progress")).Exists);
        await AssertFails(BackendError.InvalidCredential, phone.Accounts.SignInAsync(credential));
        await phone.Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password);
    });
}
