using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

// A challenge that ends without a duel is owed to the player. A notice says so, and pays when she taps it.
public static partial class CompetitionPlayerChallenges
{
    private static List<UnconfirmedRefund> Due => Record.Data.dueRefunds;

    /// <summary>The friend never got it. For a player who is told so at once, its price pays for the next entry.</summary>
    internal static void TakeBack(CachedChallengeData challenge, bool isWatched)
    {
        if (GetCachedSentChallengeDataFromCache(challenge.playerUID, challenge.competitionID) is null)
        {
            return;
        }

        if (isWatched)
        {
            RemoveSent(challenge.playerUID, challenge.competitionID);
            FindCompetition(challenge.competitionID)?.GiveBackPrice(FeeOf(challenge));
        }
        else
        {
            Owe(challenge.playerUID, challenge.competitionID, key: "", FriendAnswers.Lost);
        }
    }

    internal static void Pay(EntryFee fee)
    {
        if (fee.amount > 0 && fee.currency.Currency() is (RewardType.Coins or RewardType.Bucks or RewardType.Cherries) and var currency)
        {
            new CurrencyReward(currency, fee.amount).GiveRewardToPlayer();
            EventManager.RequestOwnedCurrencyReceivedEffect(currency);
        }

        FileDatabase.ForceSave();
    }

    private static void OnDeclined(DataSnapshot record)
    {
        if (!Due.Exists(refund => refund.key == record.Key) && !Outbox.All<TakenRefund>().Any(taken => taken.key == record.Key))
        {
            var (friendUID, competitionID) = AnswerIn(record);
            Owe(friendUID, competitionID, record.Key, record.Child("reason").AsText());
        }
    }

    /// <summary>From here on the player may challenge that friend anew.</summary>
    private static void Owe(string friendUID, int competitionID, string key, string reason)
    {
        var refund = new UnconfirmedRefund
        {
            playerUID = friendUID,
            competitionID = competitionID,
            fee = GetCachedSentChallengeDataFromCache(friendUID, competitionID)?.fee,
            key = key,
            reason = reason,
        };
        RemoveSent(friendUID, competitionID);
        Record.Change(data => data.dueRefunds.Add(refund));

        // What cost nothing and was never answered is no news.
        if (FindCompetition(competitionID) is null || refund is { reason: not "", fee.amount: 0 })
        {
            Take(refund);
        }
    }

    private static EntryFee FeeOf(CachedChallengeData challenge) =>
        challenge.fee ?? new EntryFee(FindCompetition(challenge.competitionID)?.EntryPrice ?? Price.Free);

    private static void Take(UnconfirmedRefund refund)
    {
        Record.Change(data => data.dueRefunds.Remove(refund));
        if (refund.key == "")
        {
            Pay(FeeOf(refund));
        }
        else
        {
            Outbox.Add(new TakenRefund { key = refund.key, fee = FeeOf(refund) });
        }
    }
}
