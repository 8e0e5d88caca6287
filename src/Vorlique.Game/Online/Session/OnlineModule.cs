namespace Vorlique.Game.Online;

/// <summary>The online modules, in the order in which each session starts them, before the sign-in.</summary>
public enum OnlineModule
{
    PlayerProfiles,
    MultiplayerLeaderboards,
    Competitions,
    PlayerFeedback,
    Statistics,
    TutorialState,
    CityChat,
    PlayerFriends,
    GuildChat,
    PlayerChat,
    CompetitionPlayerChallenges,
    MultiplayerModerator,
    GuildsLoader,
}
