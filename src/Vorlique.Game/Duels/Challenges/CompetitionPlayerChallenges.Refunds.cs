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

    private static List<UnconfirmedRefund> Due => Record.Data.dueRefunds;

    internal static DatabaseReference Declined(string key) => Own.Child("declined").Child(key);

    /// <summary>The friend never got it. Its price pays for the next entry, unless the end of the friendship has been settled.</summary>
    internal static void TakeBack(CachedChallengeData challenge)
    {
        if (GetCachedSentChallengeDataFromCache(challenge.playerUID, challenge.competitionID) is not null)
        {
            RemoveSent(challenge.playerUID, challenge.competitionID);
            FindCompetition(challenge.competitionID)?.GiveBackPrice();
        }
    }

    internal static void Pay(int competitionID)
    {
        var competition = FindCompetition(competitionID);
        if (competition?.Price.ContentLock.Currency() is (RewardType.Coins or RewardType.Bucks or RewardType.Cherries) and var currency)
        {
            new CurrencyReward(currency, competition.Price.Amount).GiveRewardToPlayer();
            EventManager.RequestOwnedCurrencyReceivedEffect(currency);
        }

        FileDatabase.ForceSave();
    }

    private static void OnDeclined(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is not { } record)
        {
            return;
        }

        if (Due.Find(refund => refund.key == record.Key) is { } known)
        {
            OfferRefund(known, session).Forget();
        }
        else if (!Outbox.All<TakenRefund>().Any(taken => taken.key == record.Key))
        {
            var (friendUID, competitionID) = AnswerIn(record);
            Owe(friendUID, competitionID, record.Key);
        }
    }

    /// <summary>
    /// A friendship that ends takes its challenges along. The backend does not say which had been answered before, but an answer leaves
    /// a marker or a record of its own, and is there by the time the friend is gone.
    /// </summary>
    private static async Task SettleEndedFriendships(int started)
    {
        if (Sent.TrueForAll(sent => PlayerFriends.IsFriend(sent.playerUID)))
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
            && !Outbox.All<SentChallenge>().Any(waiting => waiting.challenge.Is(sent.playerUID, sent.competitionID))
            && !answers.Child("inProgress").Child(sent.playerUID).Child(NodeKey.Of(sent.competitionID)).Exists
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
        void TakeAll() => Due.FindAll(due => due.Is(refund.playerUID, refund.competitionID)).ForEach(Take);
    }

    private static void Take(UnconfirmedRefund refund)
    {
        Record.Change(data => data.dueRefunds.Remove(refund));
        if (refund.key == "")
        {
            Pay(refund.competitionID);
        }
        else
        {
            Outbox.Add(new TakenRefund { key = refund.key, competitionID = refund.competitionID });
        }
    }
}
