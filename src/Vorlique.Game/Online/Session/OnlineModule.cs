namespace Vorlique.Game.Online;

/// <summary>The online modules, in the order in which each session starts them, before the sign-in.</summary>
public enum OnlineModule
{
    PlayerProfiles,
    MultiplayerLeaderboards,
    Competitions,
    TutorialState,
    PlayerFriends,
    PlayerChat,
    CompetitionPlayerChallenges,
    MultiplayerModerator,
    GuildsLoader,
}
