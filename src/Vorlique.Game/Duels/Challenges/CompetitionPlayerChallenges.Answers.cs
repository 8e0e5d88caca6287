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
        if (news.Heard() is { } record)
        {
            TakeUp(record, session).Forget();
        }
    }

    private static async Task TakeUp(DataSnapshot record, int started)
    {
        // A session that is ending leaves the record to the next one, on this device or another, unless the sign-out is cancelled.
        if (MultiplayerController.IsEnding)
        {
            await Clock.Until(() => session != started || !MultiplayerController.IsEnding);
        }

        if (session != started)
        {
            return;
        }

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

        RemoveAccepted(record.Key).InBackground();
    }

    /// <summary>The duel is in the save that counts before its record goes, so that neither a crash nor another device can cost it.</summary>
    private static async Task RemoveAccepted(string key)
    {
        var record = Own.Child("accepted").Child(key);
        if (await FileDatabase.ForceSaveAsync())
        {
            await record.RemoveAsync();
        }
    }

    private static (string FriendUID, int CompetitionID) AnswerIn(DataSnapshot record) =>
        (record.Child("UID").AsText(), record.Child("competitionID").AsInt());
}
