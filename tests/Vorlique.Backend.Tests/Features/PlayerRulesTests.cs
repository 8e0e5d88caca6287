/*
 * Checks the access rules for player data, saves and settings, mostly as tables of a path and the
 * JSON or the rights that go with it. ME and HER in a path are placeholders that a test replaces
 * with the ids it gets from signing clients in, so the sign-in has to come before the path is
 * used. Clients act under the rules, while Stored asks the backend directly and so shows what a
 * refused or accepted write really left behind.
 */
namespace Vorlique.Backend.Tests;

public sealed class PlayerRulesTests : InlineTest
{
    private const string Mine = "Default/live/Players/ME";
    private const string Hers = "Default/live/Players/HER";

    private const string Stats = """
        {"name":"Ada","os":"","appVersion":"","firstAppVersion":"","firstLoginDate":"","deviceModel":"","screenSize":"","hasPremium":true}
        """;

    /// <summary>
    /// These paths must accept the owner's value, so that the refusals of the others can be put
    /// down to who is asking and not to malformed JSON.
    /// </summary>
    [Theory]
    [InlineData($"{Mine}/loggedInToken", "\"device\"")]
    [InlineData($"{Mine}/fcmToken", "\"push\"")]
    [InlineData($"{Mine}/profile/basic/level", "3")]
    [InlineData($"{Mine}/profile/basic/premium", "true")]
    [InlineData($"{Mine}/profile/basic/lastSave", """{"$now":true}""")]
    [InlineData($"{Mine}/profile/basic/barebones", """{"username":"Ada","iconID":1300}""")]
    [InlineData($"{Mine}/profile/basic/barebones/username", "\"Ada\"")]
    [InlineData($"{Mine}/profile/basic/barebones/iconID", "1301")]
    [InlineData("Progress/testing/ME/save", """{"data":"AAAA","hash":"0f"}""")]
    [InlineData("Default/live/Feedback/Players/ME/Stats", Stats)]
    public void OnlyTheOwnerWrites(string path, string json) => Play(async () =>
    {
        // Two kinds of outsider are tried: one signed in under another id and one not signed in at
        // all.
        var (me, her, nobody) = (Join(), Join(), Join());
        path = path.Replace("ME", await SignIn(me));
        await SignIn(her);

        await AssertFails(BackendError.PermissionDenied, her.At(path).SetJsonAsync(json));
        await AssertFails(BackendError.PermissionDenied, nobody.At(path).SetJsonAsync(json));
        // Looked up before the owner writes, since afterwards a value from an outsider could no
        // longer be told from hers.
        Assert.Equal("null", await Stored(path));

        await me.At(path).SetJsonAsync(json);
        // Removal is tried only now that there is something to remove, both at once and as an
        // order left for the moment of disconnecting.
        await AssertFails(BackendError.PermissionDenied, her.At(path).RemoveAsync());
        await AssertFails(BackendError.PermissionDenied, her.At(path).RemoveOnDisconnectAsync());
        // Compared with null and not with the JSON that was sent, because a value such as
        // {"$now":true} need not be stored as it was written.
        Assert.NotEqual("null", await Stored(path));
    });

    [Fact]
    public void AnUploadIsRefusedWhenAnotherHasReplacedTheCopyThatItNames() => Play(async () =>
    {
        var me = Join();
        var save = me.At($"Progress/live/{await SignIn(me)}/save");
        await save.SetJsonAsync("""{"data":"AAAA","hash":"first","replaces":""}""");
        await save.SetJsonAsync("""{"data":"AAAA","hash":"second","replaces":"first"}""");
        // The stored hash is "second" by now, so an upload that still names "first" as the copy it
        // replaces comes too late and must not overwrite it.
        await AssertFails(BackendError.PermissionDenied, save.SetJsonAsync("""{"data":"AAAA","hash":"late","replaces":"first"}"""));
    });

    /// <summary>
    /// The writer is signed in and uses her own id where the path has one, so ownership does not
    /// explain these refusals. Several rows are counterparts of accepted ones above: lastSave takes
    /// {"$now":true} but not a number of the client's choosing, and a save is taken as a whole but
    /// not its hash alone. 3000000000 is a number but does not fit an int.
    /// </summary>
    [Theory]
    [InlineData($"{Mine}/profile/basic/friendCount", "99")]
    [InlineData($"{Mine}/profile/basic/guildName", "\"Velvet\"")]
    [InlineData($"{Mine}/friends/confirmed/someone", """{"username":"Ada"}""")]
    [InlineData($"{Mine}/profile/basic", """{"level":1,"friendCount":99}""")]
    [InlineData(Mine, "null")]
    [InlineData($"{Mine}/profile/basic/level", "\"high\"")]
    [InlineData($"{Mine}/profile/basic/level", "3000000000")]
    [InlineData($"{Mine}/profile/basic/level/below", "1")]
    [InlineData($"{Mine}/profile/basic/lastSave", "9999999999999")]
    [InlineData($"{Mine}/profile/basic/barebones", """{"username":"Ada","iconID":1,"role":2}""")]
    [InlineData($"{Mine}/profile/basic/barebones", """{"username":"www.cheap-coins.com","iconID":1}""")]
    [InlineData($"{Mine}/profile/basic/barebones/username", "\"Twentyone letters long\"")]
    [InlineData($"{Mine}/profile/basic/barebones/username", "\"Missbitch\"")]
    [InlineData("Default/other/Players/ME/profile/basic/level", "3")]
    [InlineData("Progress/live/ME/save/hash", "\"0f\"")]
    [InlineData("Progress/live/ME/save", """{"data":"\u007F\u007F\u007F\u007F","hash":"0f"}""")]
    [InlineData("Default/live/Info/ts", "1")]
    [InlineData("Default/live/Info/settings/initC", "1000000")]
    [InlineData("Default/Roles/ME/role", "2")]
    [InlineData("Guilds", "null")]
    public void NoPlayerWrites(string path, string json) => Play(async () =>
    {
        var me = Join();
        await AssertFails(BackendError.PermissionDenied, me.At(path.Replace("ME", await SignIn(me))).SetJsonAsync(json));
    });

    /// <summary>
    /// The flags say whether a client may read before signing in, whether it may read afterwards,
    /// and whether it may also listen. Info/ts with false, true, false can thus be fetched once
    /// signed in, but a listener on it is refused.
    /// </summary>
    [Theory]
    [InlineData("Default/live/Info/settings", true, true, true)]
    [InlineData("Default/live/Info/settings/initC", false, false, false)]
    [InlineData("Default/live/Info/ts", false, true, false)]
    [InlineData("Default/live/Info/ts/below", false, false, false)]
    [InlineData($"{Hers}/profile/basic", false, true, false)]
    [InlineData($"{Hers}/profile/basic/guildName", false, true, false)]
    [InlineData($"{Hers}/loggedInToken", false, false, false)]
    [InlineData($"{Mine}/loggedInToken", false, true, true)]
    [InlineData($"{Mine}/fcmToken", false, false, false)]
    [InlineData($"{Hers}/UnreadMessages", false, false, false)]
    [InlineData($"{Hers}/formerClub", false, false, false)]
    [InlineData($"{Mine}/formerClub", false, true, false)]
    [InlineData($"{Hers}/friends/confirmed", false, false, false)]
    [InlineData($"{Hers}/challenges", false, false, false)]
    [InlineData("Guilds/live/JoinMessages/Velvet", false, false, false)]
    [InlineData(Mine, false, false, false)]
    [InlineData("Default/live/Players", false, false, false)]
    [InlineData("Default", false, false, false)]
    [InlineData("Progress/live/ME/save/hash", false, true, true)]
    [InlineData("Progress/live/HER/save/data", false, false, false)]
    [InlineData("Default/live/Comps/101/A/HER", false, true, false)]
    [InlineData("Default/live/Comps/101/A", false, false, false)]
    [InlineData("Chat/live/Cities/1/Chats/EN/Messages", false, false, false)]
    public void OnlyWhatTheGameReadsAndHearsIsOffered(string path, bool readBeforeSignIn, bool read, bool heard) => Play(async () =>
    {
        var (me, nobody) = (Join(), Join());
        // The other player is a third client that only lends her id; neither of the two clients
        // tested below owns her data.
        path = path.Replace("HER", await SignIn(Join())).Replace("ME", await SignIn(me));
        foreach (var (client, mayRead) in new[] { (nobody, readBeforeSignIn), (me, read) })
        {
            // The listener is attached before the read is awaited, so its first value or its
            // refusal has arrived when the read ends.
            var values = client.At(path).Values();
            var failure = await Record.ExceptionAsync(client.At(path).GetAsync);

            Assert.Equal(mayRead, failure is null);
            // Listening needs both flags, so a path marked as heard is still refused to a client
            // that may not read it. Single also demands that a refusal is reported once and that
            // no value comes before it.
            Assert.Equal(mayRead && heard, Assert.Single(values) != nameof(BackendError.PermissionDenied));
        }
    });

    [Fact]
    public void ANewBackendHasAllSettingsAndKeepsTheOperatorsChanges() => Play(async () =>
    {
        var first = Start(Options with { DataDirectory = Folder });
        // The number of settings that a backend puts into an empty folder; it has to change along
        // with them.
        Assert.Equal(18, (await first.GetAsync("Default/live/Info/settings")).Children.Count);
        await first.SetAsync("Default/live/Info/settings/vd", "77");
        // The first backend must let go of the folder before a second one opens it. The test's
        // cleanup disposes it once more, which has to do no harm.
        first.Dispose();

        // Start also makes this the backend that Stored asks, so 77 can only come from the folder.
        Start(Options with { DataDirectory = Folder });
        Assert.Equal("77", await Stored("Default/live/Info/settings/vd"));
    });
}
