using Vorlique.Game.Ads;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Duels;

/// <summary>How a competition is entered against a friend, from either side.</summary>
public static class FriendEntries
{
    extension(CompetitionObject competition)
    {
        /// <summary>The two have a duel here that runs, or whose result the player has yet to take.</summary>
        public bool HasDuelWith(string friendUID) =>
            competition.GetStatus(competition.GetExistingEntrySaveData(DuelIdWith(friendUID))) != CompetitionCompletionStatus.None;

        /// <summary>Takes the player to dress for a challenge that she has received, or tells her why not.</summary>
        public void BeginEnteringCompetitionWithFriendPlayer(CompetitionPlayerChallenge challenge) =>
            competition.BeginEnteringCompetition(new AcceptingChallenge(challenge));

        /// <summary>Sends a look under the buffs that are running. The price stays paid if that is refused.</summary>
        public async Task<ServerConnectionCallback> SendChallengeToSpecificPlayer(string friendUID, UIDUserData localUserData)
        {
            var look = new FriendUserData(localUserData);
            look.settings.halfDurationExpiration = EndOf(BuffType.HalfCompetitionTime);
            look.settings.doubleRewardsExpiration = EndOf(BuffType.DoubleCompetitionRewards);
            var sent = CompetitionPlayerChallenges.Send(friendUID, competition, look);
            var isSettled = await Outbox.TrySettle(sent);
            if (sent.WasRefused)
            {
                return ServerConnectionCallback.RuleViolation;
            }

            Catalogue.PlayerLook.ClearAtNextSceneChange(competition.Id);
            FileDatabase.ForceSave();
            return isSettled ? ServerConnectionCallback.Success : ServerConnectionCallback.Waiting;
        }

        /// <summary>Accepts a challenge, which costs nothing, and so starts the duel.</summary>
        public async Task<bool> FinalizeEnteringWithFriendOpponent(CompetitionUserData localUser, CompetitionPlayerChallenge challenge)
        {
            var friend = challenge.UserData;
            var challenger = new CompetitionUserData(friend.UID, friend.name, friend.ids, 0);
            var acceptance = new AcceptedChallenge
            {
                challenge = new() { playerUID = friend.UID, competitionID = competition.ServerID, settings = friend.settings },
                duel = new(DuelIdWith(friend.UID), [challenger, localUser], 0, MultiplayerController.ServerTime),
            };
            Outbox.Add(acceptance);
            CompetitionPlayerChallenges.AnnounceReceived(acceptance.challenge, isOpen: false);
            if (!await Outbox.TrySettle(acceptance))
            {
                Alerts.Announce("NO CONNECTION", ChallengeDialogs.DuelWaits(FriendNames.Of(friend.UID))).Forget();
            }

            if (!acceptance.WasRefused)
            {
                Catalogue.PlayerLook.ClearAtNextSceneChange(competition.Id);
                InterstitialAdsController.instance?.OnCompetitionEntered();
            }

            return competition.HasDuelWith(friend.UID);
        }

        /// <summary>Starts the player's side of a duel accepted at that server time. Both sides have the challenger's buffs.</summary>
        public void RegisterEnteredWithFriendOpponent(CachedChallengeData challenge, long entryTime, bool looksSeen)
        {
            var entry = competition.GetEntrySaveData(DuelIdWith(challenge.playerUID), isFriendDuel: true);
            (entry.entryTimestamp, entry.competitorUIDS) = (entryTime, [challenge.playerUID]);
            (entry.canSkip, entry.inProgressShown) = (false, looksSeen);
            entry.halfDuration = challenge.settings.halfDurationExpiration >= entryTime;
            entry.doubleRewards = challenge.settings.doubleRewardsExpiration >= entryTime;
            if (MultiplayerController.ServerTimeIsFresh)
            {
                competition.BringTimesBackTo(MultiplayerController.ServerTime);
            }

            competition.SaveData();
            Statistics.RecordEntered(competition.Id);
            EventManager.CompetitionEntered(competition, entry);
        }
    }

    private static string DuelIdWith(string friendUID) =>
        MultiplayerController.GetCombinedUID(MultiplayerController.LocalUserUID, friendUID);

    private static long EndOf(BuffType buff) =>
        PlayerBuffsSystem.BuffActive(buff) ? MultiplayerController.ServerTime + PlayerBuffsSystem.GetRemainingBuffDuration(buff) : 0;
}
