using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>A club: its members, those who ask to join, and its challenges of this season and the last.</summary>
public sealed partial class Guild(string name)
{
    /// <summary>Also the club's key in the database, so it never changes.</summary>
    public readonly string name = name;
    public GuildCore guildCore = new();

    /// <summary>The moderator's choice for the running challenge.</summary>
    public ChallengeDifficulty challengeDifficulty;

    /// <summary>The newest is last. A week in which no difficulty was chosen has no entry.</summary>
    public List<GuildChallenge> currentSeasonChallenges = [];
    public List<GuildChallenge> prevSeasonChallenges = [];
    public List<GuildMember> memberRequests = [];
    public List<GuildMember> members = [];

    /// <summary>While there are any, the record may be ahead of what the database says.</summary>
    public int unansweredCommands;

    public enum ChallengeDifficulty
    {
        notSelected = 0,
        easy = 1,
        normal = 2,
        hard = 3,
    }

    public bool IsModeratedByPlayer => guildCore.moderator == MultiplayerController.LocalUserUID;

    public bool IsFull => members.Count >= GuildPopUpManager.maxGuildMembers;

    /// <summary>The entry of the running challenge; null until its difficulty is chosen.</summary>
    public GuildChallenge? RunningChallenge => currentSeasonChallenges.Find(challenge => challenge.challengeId == RunningChallengeId);

    private static string RunningChallengeId => NodeKey.Of(GuildCompetitionAndChallegeInfo.challengeId);

    public bool RequestsRecorded(string UID) => memberRequests.Exists(request => request.UID == UID);

    public bool IsMember(string UID) => GetMember(UID) is not null;

    public GuildMember? GetMember(string UID) => members.Find(member => member.UID == UID);

    public GuildMember? GetModerator() => GetMember(guildCore.moderator);

    public GuildMember? GetPlayer() => GetMember(MultiplayerController.LocalUserUID);

    /// <summary>Asks to let the local player in, and tells whether the request was sent.</summary>
    public async Task<bool> AddMemberRequest(string applicantMessage)
    {
        var sent = await PlayerProfiles.AddNewGuildRequests(name, applicantMessage);
        if (!sent)
        {
            EventManager.PlayerGuildRequestSent(false);
            GuildsLoader.OpenErrorPopup("Failed to add new Member request");
        }

        return sent;
    }

    public void RemoveMember(GuildMember removingMember) => GuildsLoader.RemoveMember(this, removingMember).Forget();

    /// <summary>Sends the moderator's choice, and shows it without waiting for the backend.</summary>
    public void ChallengeDifficultySelected(ChallengeDifficulty difficulty)
    {
        challengeDifficulty = difficulty;
        currentSeasonChallenges.RemoveAll(challenge => challenge.challengeId == RunningChallengeId);
        currentSeasonChallenges.Add(new GuildChallenge
        {
            challengeId = RunningChallengeId,
            challengeDifficulty = difficulty,
            neededStars = GuildCompetitionAndChallegeInfo.GetDifficultyStats(difficulty)?.needed ?? 0,
            neededCities = difficulty == ChallengeDifficulty.hard ? GuildCompetitionAndChallegeInfo.hardCities.needed : 0,
            members = members.Count,
        });
        GuildsLoader.ChangedChallengeDifficulty(this).Forget();
        GuildPopUpManager.instance?.ChangedMembersList();
    }
}
