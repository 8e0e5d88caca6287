/*
 * Looks a friend's name up in the cached profiles and passes it, or a fallback, through
 * PlayerText.Inline.
 */
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>Friends' names, fit to stand in a sentence.</summary>
internal static class FriendNames
{
    public static string Of(string friendUID, string unknown = "your friend") =>
        PlayerText.Inline(PlayerProfiles.GetCachedBarebonesPlayerProfile(friendUID)?.username ?? unknown);

    /// <summary>
    /// The name that came with the challenge stands in when no profile is cached.
    /// </summary>
    public static string Of(CompetitionPlayerChallenge challenge) => Of(challenge.UserData.UID, challenge.UserData.name);
}
