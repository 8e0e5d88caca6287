/*
 * Supplies the gallery pages for challenges between friends, from choosing a friend to the results
 * of a duel. Where a page needs another person, Friend joins a second player to the same world and
 * befriends the two. Challenges then pass between these players, and their order matters: one has
 * to be received before it can be accepted, declined or read by FirstReceived. MeetChallenger and
 * OpenResults hold the set-up that several pages share.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class DuelsGallery : IGallery
{
    private const string LongestName = "Wilhelmina Wattenwyl";

    public IEnumerable<GalleryPage> Pages =>
    [
        new("UnlockChallengesPopup", player => player.Tap("#City Duel")),
        GalleryPage.Of("CompetitionChooseFriendPopup-empty", ChooseFriend),
        new("CompetitionChooseFriendPopup", player =>
        {
            // The list gets four friends in different states: Bea's challenge is accepted, Cleo
            // has been challenged, Dara has no challenge and the last friend's is unanswered.
            // Accepting comes right after Bea's challenge, while it is the only one received.
            Friend(player, "Bea", 2).Challenge(player);
            player.AcceptChallenge();
            player.Challenge(Friend(player, "Cleo", 3));
            Friend(player, "Dara", 4);
            Friend(player, LongestName, 5).Challenge(player);
            player.Wait(2);
            player.Do(ChooseFriend);
        }),
        new("CompetitionInfoPopup-duel", player =>
        {
            Friend(player, LongestName, 5);
            player.Do(() =>
            {
                PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, TimeSpan.MillisecondsPerHour);
                // Spending the whole balance leaves no cherries when the popup opens.
                CherriesSystem.Wallet.Spend(CherriesSystem.Wallet.Balance);
                CompetitionChooseFriendPopup.Open(CompetitionObjectList.All.Named("Grand Finale Gala"));
            });
            player.Tap("#Challenge");
        }),
        GalleryPage.Of("CompetitionPlayerChallengesPopup-empty", CompetitionPlayerChallengesPopup.Open),
        new("CompetitionPlayerChallengesPopup", player =>
        {
            var bea = Friend(player, "Bea", 2);
            bea.Challenge(player);
            bea.Challenge(player, competition: 7);
            var friend = Friend(player, LongestName, 5);
            friend.Challenge(player);
            player.Challenge(friend, competition: 7);
            // The number must match the set-up: two challenges from Bea and one from the other
            // friend make 3, and the player's own challenge is not counted.
            player.Tap("You have 3 pending challenges");
        }),
        new("CompetitionPlayerChallengeNotificationTracker", player =>
        {
            var bea = Friend(player, "Bea", 2);
            player.Challenge(bea, competition: 1);
            // This runs on Bea's side, so FirstReceived reads her list, where the challenge for
            // competition 1 is the only one so far.
            bea.Await(() => CompetitionPlayerChallenges.DeclineCompetitionChallengeFromPlayer(FirstReceived()));
            player.Challenge(bea);
            bea.AcceptChallenge();
            bea.Challenge(player, competition: 2);
        })
        { Seconds = 2.5 },
        new("CompetitionEnterScene", player => MeetChallenger(player, Friend(player, "Bea", 2))),
        new("CompetitionEnterScene-crossed", player =>
        {
            var friend = Friend(player, LongestName, 5);
            // The player challenges first and MeetChallenger then sends one back, so the two
            // challenges cross before the duel starts.
            player.Challenge(friend);
            MeetChallenger(player, friend);
            player.Tap("Start the duel");
        }),
        new("CompetitionCompletedFriendsScene-counting", player => OpenResults(player, 6, 2)) { Seconds = 1.5 },
        new("CompetitionCompletedFriendsScene", player => OpenResults(player, 6, 2)) { Seconds = 6 },
        new("CompetitionCompletedFriendsScene-lost", player => OpenResults(player, 3, 5)) { Seconds = 6 },
        new("CompetitionCompletedSuccessPopup-lost-duel", player =>
        {
            OpenResults(player, 3, 5);
            player.Tap("Next");
        })
        { Seconds = 4 },
    ];

    private static void ChooseFriend() => CompetitionChooseFriendPopup.Open(CompetitionObjectList.Initial);

    /// <summary>
    /// Reads the list of whichever player's game it runs in, and throws if nothing has been
    /// received yet.
    /// </summary>
    private static CompetitionPlayerChallenge FirstReceived() =>
        CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges()[0];

    /// <summary>
    /// The player is named Ana again on each call, so a page can call this once for each friend it
    /// needs.
    /// </summary>
    private static Player Friend(Player player, string name, int icon)
    {
        var friend = player.World.Join().Called(name, icon);
        player.Called("Ana", 1).Befriend(friend);
        return friend;
    }

    private static void MeetChallenger(Player player, Player challenger)
    {
        challenger.Challenge(player);
        player.Do(() =>
        {
            Catalogue.PlayerLook.UpdateClothes(new Stylist(3).RandomClothes());
            // The duel is set before the scene loads, so that the scene finds it on entry.
            CompetitionEnterManager.FriendDuel = new AcceptingChallenge(FirstReceived());
            Scenes.Load(SceneNames.COMPETITIONENTER_SCENE_NAME);
        });
    }

    /// <summary>
    /// The player's likes come first: 6 and 2 show a win, 3 and 5 a loss. The text tapped below
    /// contains the name given to Friend, so the two must change together.
    /// </summary>
    private static void OpenResults(Player player, int likes, int friendLikes)
    {
        player.FinishDuel(Friend(player, "Bea", 2), likes, friendLikes);
        player.Tap("Competing against Bea");
    }
}
