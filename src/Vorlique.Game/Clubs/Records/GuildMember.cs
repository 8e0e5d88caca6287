using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

/// <summary>One member's totals in the running challenge.</summary>
public sealed record ChallengeProgress(int starsCollected = 0, int cityCompetitions = 0);

/// <summary>A member of a club, or an applicant. Only her name and icon are stored with her.</summary>
public sealed class GuildMember : BarebonesPlayerProfile
{
    /// <param name="player">Fills the record from the local player.</param>
    public GuildMember(bool player = false)
    {
        if (player)
        {
            (username, iconID, UID) = (PlayerUsername.Username, PlayerIcon.IconSpriteID, MultiplayerController.LocalUserUID);
        }
    }

    public ChallengeProgress challengeProgress { get; set; } = new();

    /// <summary>What an applicant wrote. Only the club's members are told.</summary>
    public string message { get; set; } = "";

    /// <summary>She moderates the club that lists her.</summary>
    public bool moderator { get; set; }

    public bool player => UID == MultiplayerController.LocalUserUID;

    public static GuildMember From(DataSnapshot node) => new()
    {
        UID = node.Key,
        username = node.Child("username").AsText() is { Length: > 0 } name ? name : DefaultUsername,
        iconID = node.Child("iconID").AsInt(),
    };

    public void ResetChallengeProgress() => challengeProgress = new();
}
