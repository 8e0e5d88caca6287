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
        public void BeginEnteringCompetitionWithFriendPlayer(CompetitionPlayerChallenge challenge)
        {
            if (!competition.HasDuelWith(challenge.UserData.UID))
            {
                competition.BeginEnteringCompetition(new AcceptingChallenge(challenge));
            }
            else if (!Transition.IsBusy)
            {
                ChallengeDialogs.ShowAlreadyParticipating(challenge);
            }
        }

        /// <summary>Sends a look under the buffs that are running. The price stays paid unless that succeeds.</summary>
        public async Task<ServerConnectionCallback> SendChallengeToSpecificPlayer(string friendUID, UIDUserData localUserData)
        {
            var look = new FriendUserData(localUserData);
            look.settings.halfDurationExpiration = EndOf(BuffType.HalfCompetitionTime);
            look.settings.doubleRewardsExpiration = EndOf(BuffType.DoubleCompetitionRewards);
            var result = await CompetitionPlayerChallenges.SendCompetitionChallengeToPlayer(friendUID, competition, look);
            if (result == ServerConnectionCallback.Success)
            {
                competition.Sell();
                Catalogue.PlayerLook.ClearAtNextSceneChange();
                FileDatabase.ForceSave();
            }

            return result;
        }

        /// <summary>Accepts a challenge, which costs nothing, and so starts the duel.</summary>
        public async Task<bool> FinalizeEnteringWithFriendOpponent(CompetitionUserData localUser, CompetitionPlayerChallenge challenge)
        {
            var friend = challenge.UserData;
            var entry = competition.AddEntryAgainst(friend.UID, friend.settings, MultiplayerController.ServerTime);
            var duel = new CompetitionEntry(entry.id, [new(friend.UID, friend.name, friend.ids, 0), localUser], 0, entry.entryTimestamp);
            var entered = await Competitions.EnterCompetitionWithFriendPlayer(
                competition, duel, () => CompetitionPlayerChallenges.AcceptCompetitionChallengeFromPlayer(competition, friend.UID));
            if (entered)
            {
                Catalogue.PlayerLook.ClearAtNextSceneChange();
                EventManager.CompetitionEntered(competition, entry);
            }
            else
            {
                competition.FailedToEnter(entry, refund: false);
            }

            return entered;
        }

        /// <summary>Starts the challenger's side of a duel that the friend accepted at that server time.</summary>
        public void RegisterEnteredWithFriendOpponent(CachedChallengeData sent, long entryTime)
        {
            var entry = competition.AddEntryAgainst(sent.playerUID, sent.settings, entryTime);
            entry.inProgressShown = false;
            competition.BringTimesBackTo(MultiplayerController.ServerTime);
            EventManager.CompetitionEntered(competition, entry);
        }

        /// <summary>Both sides duel under the challenger's buffs.</summary>
        private CompetitionEntrySaveData AddEntryAgainst(string friendUID, FriendUserDataSettings buffs, long entryTime)
        {
            var entry = competition.GetEntrySaveData(DuelIdWith(friendUID), isFriendDuel: true);
            (entry.entryTimestamp, entry.canSkip, entry.competitorUIDS) = (entryTime, false, [friendUID]);
            entry.halfDuration = buffs.halfDurationExpiration >= entryTime;
            entry.doubleRewards = buffs.doubleRewardsExpiration >= entryTime;
            competition.SaveData();
            return entry;
        }
    }

    private static string DuelIdWith(string friendUID) =>
        MultiplayerController.GetCombinedUID(MultiplayerController.LocalUserUID, friendUID);

    private static long EndOf(BuffType buff) =>
        PlayerBuffsSystem.BuffActive(buff) ? MultiplayerController.ServerTime + PlayerBuffsSystem.GetRemainingBuffDuration(buff) : 0;
}
