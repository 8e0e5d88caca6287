using Vorlique.Game.Core;
using Vorlique.Game.Online;
using ExitPoint = Vorlique.Game.Online.AdLocation;

namespace Vorlique.Game.Ads;

/// <summary>Asks for an interstitial as the player leaves a scene, at the points that the operators have switched on.</summary>
public sealed class InterstitialAdsController : MonoSingleton<InterstitialAdsController>
{
    private bool competitionEntered;

    /// <summary>Listens again after a relaunch has emptied the event hub.</summary>
    public static void Dispose()
    {
        instance?.OnDisable();
        instance?.OnEnable();
    }

    public static bool InterstitialAdsEnabled() => MultiplayerSettings.InterstitialAdsEnabledForPurchasers;

    public static void TryShowInterstitial()
    {
        if (InterstitialAdsEnabled())
        {
            AdServices.ShowAd(AdLocation.KEYWORD_BRANCH_START_END, null);
        }
    }

    /// <summary>The scene that is left next has led to an entry.</summary>
    public void OnCompetitionEntered() => competitionEntered = true;

    protected override void OnEnable() => EventManager.OnLastFrameBeforeNewScene.Subscribe(OnLastFrameBeforeNewScene);

    protected override void OnDisable() => EventManager.OnLastFrameBeforeNewScene.Unsubscribe(OnLastFrameBeforeNewScene);

    private void OnLastFrameBeforeNewScene()
    {
        if (ExitPointOf(SceneNames.GetCurrentSceneName()) is { } point && MultiplayerSettings.IsAdLocationEnabled(point))
        {
            TryShowInterstitial();
        }

        competitionEntered = false;
    }

    private ExitPoint? ExitPointOf(string scene) => scene switch
    {
        SceneNames.DRESSUP_SCENE_NAME or SceneNames.COMPETITIONENTER_SCENE_NAME when competitionEntered => ExitPoint.AfterCompEntered,
        SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME => ExitPoint.AfterCompCompleted,
        SceneNames.COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME => ExitPoint.AfterCompCompleted,
        SceneNames.VOTE_SCENE_NAME => ExitPoint.AfterVoting,
        SceneNames.COMPETITIONMAP_SCENE_NAME => ExitPoint.MapSceneExit,
        SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME => ExitPoint.AfterWheelOfFortune,
        _ => null,
    };
}
