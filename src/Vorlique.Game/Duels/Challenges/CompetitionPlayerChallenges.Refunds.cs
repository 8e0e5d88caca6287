using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

// A challenge that ends without a duel is owed to the player. A notice says so, and pays when she taps it.
public static partial class CompetitionPlayerChallenges
{
    /// <summary>Milliseconds in which the friend's name can arrive at the start of a session.</summary>
    private const int DeclinedNoticeDelay = 1000;

    private const int RemovalRetryDelay = 5000;

    private static List<UnconfirmedRefund> Due => Record.Data.dueRefunds;

    private static void OnDeclined(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is not { } record)
        {
            return;
        }

        var (friendUID, competitionID) = AnswerIn(record);
        if (Due.Find(refund => refund.key == record.Key) is { } known)
        {
            OfferRefund(known, session).Forget();
        }
        else if (GetCachedSentChallengeDataFromCache(friendUID, competitionID) is null && UnconfirmedSend(friendUID, competitionID) is not null)
        {
            // The send seemed to fail and left the price paid, so there is nothing to give back.
            RemoveDeclined(record.Key, session).InBackground();
        }
        else
        {
            Owe(friendUID, competitionID, record.Key);
        }
    }

    /// <summary>A record that stayed would end a later challenge to the same friend.</summary>
    private static async Task RemoveDeclined(string key, int started)
    {
        while (session == started)
        {
            try
            {
                await Own.Child("declined").Child(key).RemoveAsync();
                return;
            }
            catch (DatabaseException error) when (error.Error == BackendError.Unreachable)
            {
                await Clock.Delay(RemovalRetryDelay);
            }
        }
    }

    /// <summary>
    /// A friendship that ends takes its challenges along. The backend does not say which had been answered before, but an answer leaves
    /// a marker or a record of its own, and is there by the time the friend is gone.
    /// </summary>
    private static async Task SettleEndedFriendships(int started)
    {
        if (Sent.Concat(Record.Data.unconfirmedSends).All(sent => PlayerFriends.IsFriend(sent.playerUID)))
        {
            return;
        }

        // She may be signed out meanwhile.
        var player = PlayerProfiles.GetPlayerProfilesDatabaseReference().Child(MultiplayerController.LocalUserUID);
        var friends = await player.Child("friends/confirmed").GetAsync();
        var answers = await player.Child("challenges").GetAsync();
        if (session == started)
        {
            Sent.FindAll(HasEnded).ForEach(sent => Owe(sent.playerUID, sent.competitionID, key: ""));
        }

        bool HasEnded(CachedChallengeData sent) =>
            !friends.Child(sent.playerUID).Exists
            && !TraceOf(sent, answers.Child("inProgress")).Exists
            && !answers.Child("declined").Children.Any(record =>
                AnswerIn(record) == (sent.playerUID, sent.competitionID) && !Due.Exists(refund => refund.key == record.Key));
    }

    /// <summary>From here on the player may challenge that friend anew.</summary>
    private static void Owe(string friendUID, int competitionID, string key)
    {
        var refund = new UnconfirmedRefund { playerUID = friendUID, competitionID = competitionID, key = key };
        RemoveSent(friendUID, competitionID);
        Record.Change(data => data.dueRefunds.Add(refund));
        OfferRefund(refund, session).Forget();
    }

    private static async Task OfferRefund(UnconfirmedRefund refund, int started)
    {
        await Clock.Delay(DeclinedNoticeDelay);
        if (session != started || !Due.Contains(refund))
        {
            return;
        }

        if (FindCompetition(refund.competitionID) is { } competition)
        {
            ShowDeclinedNotification(competition, refund, TakeAll);
        }
        else
        {
            TakeAll();
        }

        // They share one notice.
        void TakeAll() => Due.FindAll(due => due.Is(refund.playerUID, refund.competitionID))
            .ForEach(due => FinalizeDeclideChallengeCleanup(due).Forget());
    }

    /// <summary>The record of a decline goes before the price comes back, so that it pays once.</summary>
    private static async Task FinalizeDeclideChallengeCleanup(UnconfirmedRefund refund)
    {
        if (refund.key == "")
        {
            Pay(refund);
            return;
        }

        var record = Own.Child("declined").Child(refund.key);
        Note(Record.Data.unconfirmedRefunds, refund);
        if (!await FileDatabase.ForceSaveAsync())
        {
            OfferAgain(refund, session).Forget();
            return;
        }

        try
        {
            await record.RemoveAsync();
            Confirm(refund);
        }
        catch (DatabaseException error)
        {
            Log.Warning("Failed declining challenge. Reason: " + error.Message);
            if (error.Error != BackendError.Unreachable)
            {
                Strike(Record.Data.unconfirmedRefunds, refund);
                Strike(Due, refund);
                FileDatabase.SaveFiles();
            }
            else
            {
                OfferAgain(refund, session).Forget();
            }
        }
    }

    private static async Task OfferAgain(UnconfirmedRefund refund, int started)
    {
        await Clock.Until(() => session != started || MultiplayerController.FirebaseAvailable());
        await OfferRefund(refund, started);
    }

    private static void Confirm(UnconfirmedRefund refund)
    {
        if (Strike(Record.Data.unconfirmedRefunds, refund))
        {
            Pay(refund);
        }
    }

    private static void Pay(UnconfirmedRefund refund)
    {
        // In an older save the challenge itself stands for what is due.
        if (Due.RemoveAll(refund.Replaces) == 0)
        {
            RemoveSent(refund.playerUID, refund.competitionID);
        }

        RefundCompetitionPrice(FindCompetition(refund.competitionID));
        Record.Save();
        FileDatabase.ForceSave();
    }

    private static void RefundCompetitionPrice(CompetitionObject? competition)
    {
        if (competition?.Price.ContentLock.Currency() is (RewardType.Coins or RewardType.Bucks or RewardType.Cherries) and var currency)
        {
            new CurrencyReward(currency, competition.Price.Amount).GiveRewardToPlayer();
            EventManager.RequestOwnedCurrencyReceivedEffect(currency);
        }
    }
}
