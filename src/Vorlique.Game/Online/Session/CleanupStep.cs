namespace Vorlique.Game.Online;

/// <summary>The steps of the clean-up before a relaunch, in order.</summary>
public enum CleanupStep
{
    PlayerLevelSystem,
    PlayerProfiles,
    TutorialState,
    Notifications,
    CityChat,
    PlayerFriends,
    PlayerChat,
    CompetitionPlayerChallenges,
    MultiplayerModerator,
    GuildsLoader,
    MobileNotifications,

    /// <summary>The event hub is emptied here; later steps may subscribe again.</summary>
    EventHub,
    RemoteSettings,
    BackgroundMusic,
    InterstitialAds,
    CurrentCompetition,
    SelectedCity,
    CurrentClothing,
}
