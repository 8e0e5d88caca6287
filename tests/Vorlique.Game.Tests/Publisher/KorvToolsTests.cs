/*
 * Checks KorvTools, which keeps values and supplies a device id through a library that LocalLog
 * records. Values are written through the instance and read back with "none" as fallback, after
 * restarts and after damage to what is stored. The id is requested through a callback. On other
 * platforms the recorded calls must stay empty for both this library and KorvAds.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Publisher;
using Vorlique.Services;
using Vorlique.Services.Native;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

public sealed class KorvToolsTests
{
    [Fact]
    public void AValueComesBackAfterARestartAndCannotBeReadInItsFile()
    {
        using var player = Player.Start();
        player.Do(() => KorvTools.instance!.SetValue("favourite", "crêpe de chine"));
        player.Do(() => KorvTools.instance!.SetValue("gone", "soon"));
        player.Do(() => KorvTools.instance!.RemoveValue("gone"));

        player.Restart();

        Assert.Equal(("crêpe de chine", "none"), (Read(player, "favourite"), Read(player, "gone")));
        var file = Path.Combine(player.DataFolder, KorvToolsLibrary.FileName);
        // Neither the key nor the value may stand in the file as plain text.
        Assert.DoesNotMatch("favourite|de chine", File.ReadAllText(file));
        Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite));

        // Writes to the library directly, with the key encrypted but the value not, so reading has
        // to end in the fallback instead of an exception.
        player.Do(() => NativeLibraries.GetInstance(KorvToolsLibrary.ClassName)!.Call("setValue", AES.Encrypt("damaged"), "AAAA"));
        Assert.Equal("none", Read(player, "damaged"));

        // Without the protected storage, values saved earlier cannot be read any more; the game
        // must still start and give the fallback.
        File.Delete(Path.Combine(player.DataFolder, ProtectedStorage.FileName));
        player.Restart();
        Assert.Equal("none", Read(player, "favourite"));
    }

    [Fact]
    public void TheDeviceIdStaysWithItsInstallation()
    {
        using var player = Player.Start();
        var first = DeviceId(player);

        player.Restart();

        Assert.Equal(first, DeviceId(player));
        // Join adds a second player to the same world, and its installation needs an id of its
        // own.
        Assert.NotEqual(first, DeviceId(player.World.Join()));
        Assert.Equal(["init()", "setPlatformName(0=android)", "setProductionAppId(0=0)"], player.Recorded(KorvToolsLibrary.Service));
    }

    [Theory]
    [InlineData("ios")]
    [InlineData("tpay")]
    public void OnOtherPlatformsNeitherLibraryIsCalled(string platform)
    {
        using var player = Player.Start(PublisherSetup.Configured("{}") with { Settings = new() { ["platform-name"] = platform } });

        player.Do(() => KorvTools.instance!.SetValue("key", "value"));

        Assert.NotEqual("value", Read(player, "key"));
        // KorvAds has to count as initialised even though its library was never called.
        Assert.True(player.Get(() => KorvAds.is_initialized));
        Assert.Empty(player.Recorded(KorvToolsLibrary.Service).Concat(player.Recorded(KorvAdsLibrary.Service)));
    }

    private static string Read(Player player, string key) => player.Get(() => KorvTools.instance!.GetValue(key, "none"));

    private static string DeviceId(Player player)
    {
        List<string> ids = [];
        player.Do(() =>
        {
            // Assignment replaces an earlier handler, so a second request does not fill the list
            // of the first.
            KorvTools.onReceivedDeviceAppSetId = ids.Add;
            KorvTools.instance!.RequestDeviceId();
        });
        // The answer must not arrive during the request itself, only in a later frame.
        Assert.Empty(ids);
        player.Wait(0.1);
        return Assert.Single(ids);
    }
}
