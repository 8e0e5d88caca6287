using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

// What comes of the player's own challenges. A record that stays on the backend is delivered again in the next session.
public static partial class CompetitionPlayerChallenges
{
    internal static DatabaseReference Declined => Own.Child("declined");

    private static DatabaseReference Accepted => Own.Child("accepted");

    /// <summary>
    /// Has the backend say again what came of the open challenges. It may have been given an older backup, or she an older save, in which
    /// one is open that no friend has.
    /// </summary>
    private static void AskForAnswers()
    {
        var underway = Outbox.All<SentChallenge>().Select(sending => sending.challenge).ToList();
        foreach (var sent in Sent.Where(sent => !underway.Exists(other => other.Is(sent.playerUID, sent.competitionID))))
        {
            Own.Child("awaited").Child(sent.playerUID).Child(sent.competitionID).SetAsync(true).InBackground();
        }
    }

    private static void OnAccepted(DataSnapshot record)
    {
        var (friendUID, competitionID) = AnswerIn(record);
        if (GetCachedSentChallengeDataFromCache(friendUID, competitionID) is { } sent)
        {
            if (FindCompetition(competitionID) is not { } competition)
            {
                return;
            }

            competition.RegisterEnteredWithFriendOpponent(sent, record.Child("ts").AsLong(), looksSeen: false);
            RemoveSent(friendUID, competitionID);
        }

        Accepted.Child(record.Key).Once().RemoveAsync().InBackground();
    }

    private static (string FriendUID, int CompetitionID) AnswerIn(DataSnapshot record) =>
        (record.Child("UID").AsText(), record.Child("competitionID").AsInt());
}
