using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

public sealed partial class Guild
{
    private DataSnapshot node = new("", DataValue.Missing);
    private DataSnapshot? progressNode;
    private DataSnapshot messagesNode = new("", DataValue.Missing);

    /// <summary>Takes the club's node as the database holds it, for <see cref="Revert"/> to fill the record from.</summary>
    public void Read(DataSnapshot club) => node = club;

    /// <summary>Takes the members' totals in the running challenge; null when they are not known yet.</summary>
    public void ReadProgress(DataSnapshot? progress)
    {
        progressNode = progress;
        foreach (var member in members)
        {
            if (progress?.Child(member.UID) is { } totals)
            {
                member.challengeProgress = TotalsIn(totals);
            }
            else
            {
                member.ResetChallengeProgress();
            }
        }
    }

    /// <summary>The players whose totals differ from those last read, but who are no members.</summary>
    public IEnumerable<string> StrangersChangedIn(DataSnapshot progress) => progress.Children
        .Where(row => !IsMember(row.Key) && progressNode?.Child(row.Key) is { Exists: true } known && TotalsIn(known) != TotalsIn(row))
        .Select(row => row.Key);

    public void ReadJoinMessages(DataSnapshot messages)
    {
        messagesNode = messages;
        memberRequests.ForEach(request => request.message = messages.Child(request.UID).AsText());
    }

    /// <summary>Fills the record from what the database last said, which drops any change that was shown ahead of it.</summary>
    public void Revert()
    {
        guildCore = new GuildCore(node.Child("core/description").AsText(), node.Child("core/moderator").AsText());
        memberRequests = [.. node.Child("memberRequests").Children.Select(GuildMember.From)];
        members = [.. node.Child("members").Children.Select(GuildMember.From)];
        GetModerator()?.moderator = true;
        challengeDifficulty = node.Child("challengeDifficulty").AsDifficulty();
        prevSeasonChallenges = ChallengesOf(GuildCompetitionAndChallegeInfo.seasonId - 1);
        currentSeasonChallenges = ChallengesOf(GuildCompetitionAndChallegeInfo.seasonId);
        ReadProgress(progressNode);
        ReadJoinMessages(messagesNode);
    }

    private static ChallengeProgress TotalsIn(DataSnapshot row) =>
        new(row.Child("starsCollected").AsInt(), row.Child("cityCompetitions").AsInt());

    private List<GuildChallenge> ChallengesOf(int season) =>
    [
        .. node.Child("challenges").Child(NodeKey.Of(season)).Children
            .Where(challenge => challenge.HasChild("neededStars"))
            .Select(challenge => GuildChallenge.From(challenge, members.Count)),
    ];
}
