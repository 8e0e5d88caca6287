/*
 * Plays duels between two friends whose records are made to disagree: an old save file is put
 * back, a backend node is emptied, or the saved record is rewritten into the shape that an older
 * game left. Each test first sets up a challenge or a duel, then changes one side and lets the
 * player restart or reconnect. What counts is the balance of cherries, the entries and what is
 * left on the backend. ChangeRecord edits the record through the running player, so a restart
 * follows each edit to have it read anew.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Online;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Duelling;

/// <summary>Her save and the backend do not tell the same story, because one of them is older.</summary>
public sealed class EarlierSaveTests : TwoFriends
{
    private const string NoLongerOpen = "Your challenge is no longer open";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AChallengeThatARestoredBackupDoesNotKnowIsRefunded(bool whileClosed)
    {
        SendChallenge();
        Ana.GoOffline();
        if (whileClosed)
        {
            Ana.Close();
        }

        // Empties only Bea's side on the backend. Ana's own record still holds the challenge as
        // sent, and being offline she can't notice before she reconnects or opens the game.
        Ana.Store($"{ChallengesOf(Bea)}/received", "null");
        Ana.GoOnline();
        if (whileClosed)
        {
            Ana.Open();
        }

        Ana.Tap(NoLongerOpen);
        // The fee of 3 has come back, 17 to 20, and her own node must be empty too, which reads as
        // "null".
        Assert.Equal((StartingCherries, "null"), (Ana.Cherries, Ana.Stored(ChallengesOf(Ana))));
        ChooseFriends(Ana);
        Ana.Sees("#Challenge");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEarlierSaveLearnsAgainWhatCameOfAChallenge(bool accepted)
    {
        SendChallenge();
        Ana.Close();
        var save = Path.Combine(Ana.DataFolder, "SaveData.save");
        // Copied while the game is closed and after the sending, so this save knows the challenge
        // as sent but neither its acceptance nor its decline.
        var earlier = File.ReadAllBytes(save);
        Ana.Open();
        if (accepted)
        {
            Bea.AcceptChallenge();
            Ana.Sees("Competing against Bea");
        }
        else
        {
            Decline();
            // The decline is dealt with before the old save returns, which is why the restored
            // game is expected to say NoLongerOpen and not Declined.
            Ana.Tap(Declined);
        }

        Ana.Close();
        File.WriteAllBytes(save, earlier);
        Ana.Open();

        Ana.Sees(accepted ? "Competing against Bea" : NoLongerOpen);
        Assert.Equal(0, Ana.Get(() => CompetitionPlayerChallenges.GetSentCompetitionChallengeCount(Brunch.ServerID)));
    }

    // An older game noted each write before it was sent, and struck it out when its answer had come.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AChallengeWhoseSendingAnOlderGameWasUnsureOfIsPaidOnce(bool arrived)
    {
        SendChallenge();
        // The right side of the tuple is evaluated first, so the sent challenges are copied before
        // their list is emptied. Brunch is bought as well, and that ownership must be gone in the
        // end whichever way the sending went.
        ChangeRecord(Ana, saved =>
        {
            (saved.unconfirmedSends, saved.cachedSentChallenges) = ([.. saved.cachedSentChallenges.Select(WithoutFee)], []);
            Brunch.Buy();
        });
        if (!arrived)
        {
            Ana.Store($"{ChallengesOf(Bea)}/received", "null");
        }

        Ana.Restart();
        if (arrived)
        {
            Bea.AcceptChallenge();
            Ana.Sees("Competing against Bea");
        }
        else
        {
            Ana.Tap(NoLongerOpen);
        }

        // An arrived challenge costs its fee once, 20 - 3 = 17; one that did not arrive leaves all
        // 20.
        Assert.Equal((arrived ? StartingCherries - Fee : StartingCherries, false), (Ana.Cherries, Ana.Get(() => Brunch.IsOwned())));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADuelThatAnOlderGameWasUnsureOfHavingAcceptedIsNotLost(bool arrived)
    {
        var ana = Ana.Uid;
        Ana.Challenge(Bea);
        if (arrived)
        {
            Bea.AcceptChallenge();
        }

        // Takes away Bea's entries without a refund and notes an unconfirmed acceptance instead,
        // so that only the backend can tell whether the duel exists.
        ChangeRecord(Bea, saved =>
        {
            Brunch.GetAllEntries().ForEach(entry => Brunch.FailedToEnter(entry, refund: false));
            saved.unconfirmedAcceptances.Add(
                new() { playerUID = ana, competitionID = Brunch.ServerID, time = MultiplayerController.ServerTime });
        });
        Bea.Restart();

        Bea.Sees(arrived ? "Competing against Ana" : "You have 1 pending challenge");
        Assert.Equal(arrived ? 1 : 0, Bea.Get(() => Brunch.GetAllEntries().Count));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARefundThatAnOlderGameWasUnsureOfIsPaidOnce(bool arrived)
    {
        SendChallenge();
        Decline();
        Ana.Sees(Declined);
        // The due refunds stay in their own list while copies go into the unconfirmed one. Both
        // now name the same refund, yet it may be paid only once.
        ChangeRecord(Ana, saved => saved.unconfirmedRefunds = [.. saved.dueRefunds.Select(due => new UnconfirmedRefund
        {
            playerUID = due.playerUID,
            competitionID = due.competitionID,
            key = due.key,
        })]);
        if (arrived)
        {
            Ana.Store($"{ChallengesOf(Ana)}/declined", "null");
        }

        // Starts twice, since a second payment might come only with a later start.
        for (var start = 0; start < 2; start++)
        {
            Ana.Restart();
            Ana.Wait(3);
            Assert.Equal((StartingCherries, false), (Ana.Cherries, Ana.CanSee(Declined)));
        }
    }

    [Fact]
    public void ADuelThatAnOlderGameHadYetToEndCanBeHadAgain()
    {
        var bea = Bea.Uid;
        Ana.StoreValue($"{ChallengesOf(Ana)}/inProgress/{bea}/101", 1);
        ChangeRecord(Ana, saved => saved.unconfirmedEndings.Add(new() { playerUID = bea, competitionID = Brunch.ServerID }));
        Ana.Restart();
        Ana.Wait(2);

        Assert.Equal("null", Ana.Stored(ChallengesOf(Ana)));
    }

    private static string ChallengesOf(Player player) => $"Default/live/Players/{player.Uid}/challenges";

    /// <summary>
    /// Carries over only the friend and the competition; whatever else the sent challenge held, the
    /// fee included, is left at its default.
    /// </summary>
    private static CachedChallengeData WithoutFee(CachedChallengeData sent) =>
        new() { playerUID = sent.playerUID, competitionID = sent.competitionID };

    private static void ChangeRecord(Player player, Action<CompetitionPlayerChallengesSaveData> change) => player.Do(() =>
        new SavedRecord<CompetitionPlayerChallengesSaveData>(CompetitionPlayerChallenges.ID).Change(change));

    /// <summary>
    /// Waits for the map at the end, so that a caller can close the game or cut the connection
    /// without hitting a scene change.
    /// </summary>
    private void SendChallenge()
    {
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.Tap("OK");
        Arrives(Ana);
    }
}
