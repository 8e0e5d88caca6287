using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

// What comes of the player's own challenges. A record that stays on the backend is delivered again in the next session.
public static partial class CompetitionPlayerChallenges
{
    private static void OnAccepted(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is not { } record)
        {
            return;
        }

        var (friendUID, competitionID) = AnswerIn(record);
        var confirmed = GetCachedSentChallengeDataFromCache(friendUID, competitionID);
        if ((confirmed ?? UnconfirmedSend(friendUID, competitionID)) is { } sent)
        {
            if (FindCompetition(competitionID) is not { } competition)
            {
                return;
            }

            // A send that seemed to fail left the price paid. This duel uses it.
            if (confirmed is null)
            {
                competition.Sell();
            }

            // The duel is on disk before its record goes, so that neither a crash nor a lost connection can cost it.
            competition.RegisterEnteredWithFriendOpponent(sent, record.Child("ts").AsLong(), looksSeen: false);
            RemoveSent(friendUID, competitionID);
            FileDatabase.ForceSave();
        }

        Own.Child("accepted").Child(record.Key).RemoveAsync().InBackground();
    }

    private static (string FriendUID, int CompetitionID) AnswerIn(DataSnapshot record) =>
        (record.Child("UID").AsText(), record.Child("competitionID").AsInt());
}
