/*
 * OnFirstWake starts saved data, configuration, A/B testing, ads, analytics and frame-rate
 * tracking, and OnFrame updates them in that same order. The state of AdServices decides in each
 * frame whether the overlay shows.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <summary>The publisher's root: starts its services once, ticks them in a fixed order and covers the game while an ad shows.</summary>
public sealed class Korvessa(Node? adOverlay = null) : MonoSingleton<Korvessa>
{
    public const string AD_OVERLAY_NAME = "AdOverlay";

    private readonly Node? adOverlay = adOverlay;
    private readonly FPSTracker fpsTracker = new();

    /// <summary>
    /// Does nothing while there is no instance, or when it was built without an overlay.
    /// </summary>
    public static void SetOverlay(bool active) => instance?.adOverlay?.Active = active;

    protected override void OnFirstWake()
    {
        SetOverlay(false);
        Log.Info($"Bundle ID: {SystemUtils.GetBundleID()}, platform: {Environment.OSVersion.Platform}, "
            + $"package version: {AppConfig.PACKAGE_VERSION}");
        SavedData.Init();
        AppConfig.Init();
        ABTesting.Init();
        AdServices.Init();
        GoogleAnalytics.Init();
        fpsTracker.Init();
        GoogleAnalytics.TrackPageview("Loader");
        SDKDebug.InitDebugService(SDKDebug.ServiceName.StatsTracker);
    }

    protected override void OnFrame()
    {
        SavedData.Update();
        AppConfig.Update();
        ABTesting.Update();
        AdServices.Update();
        GoogleAnalytics.Update();
        fpsTracker.Update();
        // Comes after AdServices.Update to use this frame's state, and overrides what another
        // caller of SetOverlay chose.
        SetOverlay(AdServices.state == AdServices.STATE_SHOWING_AD);
    }

    protected override void OnPause(bool paused) => AdServices.OnApllicationPause(paused);

    protected override void OnQuit()
    {
        SavedData.Save();
        // Waits after the save, so that writes which the save may queue also finish before the
        // process ends.
        FileQueue.WaitUntilEmpty();
    }
}
