using Vorlique.Game.Ads;
using Vorlique.Game.Analytics;
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Duels;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Publisher;
using Vorlique.Game.Rankings;
using Vorlique.Game.Social;
using Vorlique.Game.Tutorial;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Services;

namespace Vorlique.Game.Setup;

/// <summary>The game's entry point for whatever hosts it.</summary>
public static class VorliqueGame
{
    private static readonly Action<GameSetup>[] Features =
    [
        CoreFeature.Register,
        SetupFeature.Register,
        UiFeature.Register,
        OnlineFeature.Register,
        WardrobeFeature.Register,
        MapFeature.Register,
        CompetitionsFeature.Register,
        EconomyFeature.Register,
        DressupFeature.Register,
        IdentityFeature.Register,
        PublisherFeature.Register,
        AdsFeature.Register,
        RankingsFeature.Register,
        SocialFeature.Register,
        DuelsFeature.Register,
        ClubsFeature.Register,
        TutorialFeature.Register,
        AnalyticsFeature.Register,
    ];

    /// <summary>
    /// Whether her save, or something else that she did, is on its way to the backend. A host that quits pauses the game and waits for this
    /// to end, but not for long: the save on the device has all that must not be lost.
    /// </summary>
    public static bool IsSaving => PlayerProfiles.UpdatingPlayerSaveData || BackendClient.Current.AwaitsAnswers;

    /// <summary>Whether the last attempt to write the save failed.</summary>
    public static bool CannotSave => FileDatabase.CannotSave;

    /// <summary>Shortens <see cref="Start"/> for a host that has a core to spare: call it on a worker, as early as can be.</summary>
    public static void PrepareContent()
    {
        SkeletonData.PrepareReading();
        Catalogue.PrepareReading();
        Content.Prepare<CityCompetitionsRecord>();
        Content.Prepare<WheelTable>();
        Content.Prepare<ShopTable>();
    }

    /// <summary>Starts the game on the current runtime; call it through <see cref="Runtime.Invoke"/>.</summary>
    public static void Start(GameHost host)
    {
        host.Connect();
        var setup = new GameSetup();
        Array.ForEach(Features, register => register(setup));
        setup.Launch();
        Scenes.Load(SceneNames.LOADING_SCENE_NAME);
    }
}
