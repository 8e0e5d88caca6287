using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

// What comes of the player's own challenges. A record that stays on the backend is delivered again in the next session.
public static partial class CompetitionPlayerChallenges
{
    /// <summary>Milliseconds in which the friend's name can arrive at the start of a session.</summary>
    private const int DeclinedNoticeDelay = 1000;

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

    private static void OnDeclined(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is { } record)
        {
            OfferRefund(record, session).Forget();
        }
    }

    private static async Task OfferRefund(DataSnapshot record, int started)
    {
        var (friendUID, competitionID) = AnswerIn(record);
        if (GetCachedSentChallengeDataFromCache(friendUID, competitionID) is { } sent)
        {
            Declined.Add(sent);
        }
        else if (UnconfirmedSend(friendUID, competitionID) is not null)
        {
            // The send seemed to fail and left the price paid, so there is nothing to give back.
            Own.Child("declined").Child(record.Key).RemoveAsync().InBackground();
            return;
        }

        await Clock.Delay(DeclinedNoticeDelay);
        if (session != started)
        {
            return;
        }

        if (FindCompetition(competitionID) is { } competition)
        {
            ShowDeclinedNotification(competition, friendUID, Settle);
        }
        else
        {
            Settle();
        }

        void Settle() => FinalizeDeclideChallengeCleanup(record.Key, competitionID, friendUID).Forget();
    }

    /// <summary>The record goes before the price comes back, so that it pays once.</summary>
    private static async Task FinalizeDeclideChallengeCleanup(string key, int competitionServerID, string playerUID)
    {
        var refund = new UnconfirmedRefund { playerUID = playerUID, competitionID = competitionServerID, key = key };
        Note(Record.Data.unconfirmedRefunds, refund);
        try
        {
            await Own.Child("declined").Child(key).RemoveAsync();
            Confirm(refund);
        }
        catch (DatabaseException error)
        {
            Log.Warning("Failed declining challenge. Reason: " + error.Message);
            if (error.Error != BackendError.Unreachable)
            {
                Strike(Record.Data.unconfirmedRefunds, refund);
                FileDatabase.SaveFiles();
            }
        }
    }

    private static void RefundCompetitionPrice(CompetitionObject? competition)
    {
        if (competition?.Price.ContentLock.Currency() is (RewardType.Coins or RewardType.Bucks or RewardType.Cherries) and var currency)
        {
            new CurrencyReward(currency, competition.Price.Amount).GiveRewardToPlayer();
            EventManager.RequestOwnedCurrencyReceivedEffect(currency);
        }
    }

    private static (string FriendUID, int CompetitionID) AnswerIn(DataSnapshot record) =>
        (record.Child("UID").AsText(), record.Child("competitionID").AsInt());
}
