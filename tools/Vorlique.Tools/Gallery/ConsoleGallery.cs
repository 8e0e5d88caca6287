/*
 * Supplies the gallery pages that show the debug console, its tabs and a test ad. Page puts
 * DebugConsole- before the state and starts the player with the console's settings. Tab builds on
 * Page: it opens the console at the given title and then runs the extra steps, if there are some.
 */
using Vorlique.Game.Ads;

namespace Vorlique.Tools;

internal sealed class ConsoleGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        Page("password", player =>
        {
            player.TapCorner();
            player.Type(ConsoleAccess.Password);
        }),
        Page("open", player =>
        {
            player.OpenConsole();
            player.Sees("average FPS", 20);
        }),
        Tab("Ads", player =>
        {
            player.Tap("#Show-17-video");
            player.Tap("#Close");
            player.Tap("#Show-17-panel");
        }),
        Tab("Versions", player => player.Tap("Korv Ads Package")),
        Tab("Logs", player =>
        {
            player.Do(() => Log.Warning("A warning with <b>markup</b> in it"));
            player.Tap("#ConsoleField");
            player.Command("help");
        }),
        Tab("Stats"),
        Tab("SDK Debugging", player => player.Tap("#Switch-KorvAds")),
        Page("SDKDebuggingLogs", player =>
        {
            player.OpenConsole("SDK Debugging");
            player.Tap("#Switch-KorvAds");
            player.Tap("SDK Debugging Logs");
        }),
        Tab("Integration tests", player => player.Tap("Advertising ID Test")),
        GalleryPage.Of("TestAd", () =>
        {
            // Init runs before the static instance is read, because the ! takes it to be set by
            // then.
            new TestAdsWrapper().Init();
            TestAdsController.instance!.ShowAd(AdData.TYPE_VIDEO, AdLocation.KEYWORD_REWARD_COINS.keyword);
        }),
    ];

    /// <summary>
    /// Overlaps makes GalleryTool skip CoverCheck here, so LayoutCheck alone judges these pages.
    /// </summary>
    private static GalleryPage Page(string state, Action<Player> reach) =>
        new($"DebugConsole-{state}", reach) { Options = new() { Settings = ConsoleAccess.Settings }, Overlaps = true };

    /// <summary>
    /// Only the page name loses its spaces: "SDK Debugging" gives DebugConsole-SDKDebugging, while
    /// OpenConsole still gets the spaced title.
    /// </summary>
    private static GalleryPage Tab(string title, Action<Player>? then = null) => Page(title.Replace(" ", ""), player =>
    {
        player.OpenConsole(title);
        then?.Invoke(player);
    });
}
