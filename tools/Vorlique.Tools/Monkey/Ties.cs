using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Online;
using Vorlique.Game.Social;

namespace Vorlique.Tools;

/// <summary>A challenge or a duel with a friend, in the competition of that server id.</summary>
internal sealed record Match(string Friend, int Competition);

/// <param name="Terms">The buffs under which it runs.</param>
internal sealed record Duel(Match Match, string Terms);

/// <summary>What one game believes about its player and other people.</summary>
internal sealed record Ties(string Id)
{
    public string[] Friends { get; init; } = [];

    public string[] Requests { get; init; } = [];

    public Match[] Sent { get; init; } = [];

    /// <summary>Challenges whose sending was never answered, so that they may or may not have arrived.</summary>
    public Match[] PerhapsSent { get; init; } = [];

    public Match[] Received { get; init; } = [];

    public Duel[] Duels { get; init; } = [];

    public string Club { get; init; } = "";

    public string? Moderator { get; init; }

    public string[] Members { get; init; } = [];

    public string[] Applicants { get; init; } = [];

    public int Difficulty { get; init; }

    public int Stars { get; init; }

    /// <summary>Null while she is not signed in with her save loaded. Inside the game only.</summary>
    public static Ties? Take()
    {
        if (!Glance.IsSettled() || !MultiplayerController.LogInCompleted || MultiplayerController.LocalUserUID == ""
            || ScreenReader.Popups().Contains(nameof(LoggedOutPopup)))
        {
            return null;
        }

        var saved = FileDatabase.GetEntry(CompetitionPlayerChallenges.ID) as CompetitionPlayerChallengesSaveData ?? new();
        var club = GuildsLoader.playerGuild;
        return new Ties(MultiplayerController.LocalUserUID)
        {
            Friends = [.. PlayerFriends.GetConfirmedFriendList()],
            Requests = [.. PlayerFriends.GetPendingFriendList()],
            Sent = [.. saved.cachedSentChallenges.Select(MatchOf)],
            PerhapsSent = [.. Outbox.All<SentChallenge>().Select(sent => MatchOf(sent.challenge))],
            Received =
            [
                .. CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges()
                    .Select(challenge => new Match(challenge.UserData.UID, challenge.CompetitionServerID)),
            ],
            Duels =
            [
                .. from competition in CompetitionObjectList.All
                   from entry in competition.GetAllEntries()
                   where entry.isFriendDuel && competition.GetStatus(entry) != CompetitionCompletionStatus.None
                   select new Duel(
                       new Match(entry.competitorUIDS[0], competition.ServerID),
                       $"halved {entry.halfDuration}, doubled {entry.doubleRewards}"),
            ],
            Club = club?.name ?? "",
            Moderator = club?.guildCore.moderator,
            Members = [.. club?.members.Select(member => member.UID) ?? []],
            Applicants = [.. club?.memberRequests.Select(member => member.UID) ?? []],
            Difficulty = (int)(club?.challengeDifficulty ?? 0),
            Stars = club?.RunningChallenge?.gotStars ?? 0,
        };

        static Match MatchOf(CachedChallengeData sent) => new(sent.playerUID, sent.competitionID);
    }
}
