/*
 * Checks when TimedUnloader lets go of a picture, using a list that records each unloading and a
 * clock moved by hand through Advance.
 */
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class TimedUnloaderTests
{
    private readonly List<string> unloaded = [];
    private readonly TimedUnloader<string> unloader;

    public TimedUnloaderTests() => unloader = new(graceSeconds: 5, unloaded.Add);

    [Fact]
    public void APictureGoesOnlyAfterAWholeGracePeriodWithoutUsers()
    {
        unloader.Register("dress", user: 1);
        unloader.Register("dress", user: 2);
        unloader.Unregister("dress", user: 1);
        // User 2 still holds the picture, so this minute does not count.
        unloader.Advance(60);
        unloader.Unregister("dress", user: 2);
        unloader.Advance(4);
        unloader.Register("dress", user: 1);
        unloader.Unregister("dress", user: 1);
        // Registering again restarted the wait: eight seconds have passed without lasting use, but
        // only four since the last user left.
        unloader.Advance(4);
        Assert.Empty(unloaded);

        unloader.Advance(1);
        Assert.Equal(["dress"], unloaded);
    }

    [Fact]
    public void OnePictureGoesEachFrameTheNewestFirst()
    {
        unloader.Register("older", user: 1);
        unloader.Register("newer", user: 1);
        unloader.ForgetUsers();
        unloader.Advance(5);
        Assert.Equal(["newer"], unloaded);

        // The older picture was due as well, so the next call takes it without further time.
        unloader.Advance(0);
        Assert.Equal(["newer", "older"], unloaded);
    }
}
