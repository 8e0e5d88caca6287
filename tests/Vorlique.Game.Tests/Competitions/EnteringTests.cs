/*
 * Plays a competition entry through the screens: dressing, paying, sending the look, the countdown
 * with its skips, and the results. The helpers build on each other, from Dress through Submit and
 * Enter to EnterAndWaitItOut, so that a test can begin at the stage it is about. Trouble is caused
 * by lag, a lost connection, a killed game or an overwritten database node. The tests then compare
 * what the screens say with the wallet, the local entry and the stored duel, mainly to show that
 * she pays once and loses neither entry nor look.
 */
using System.Text.Json.Nodes;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.TrialContent;

namespace Vorlique.Game.Tests.Competition;

/// <summary>
/// xUnit builds the fixture once for the class but the class anew for each test case, so the
/// content is shared while the player is not.
/// </summary>
public sealed class EnteringTests(TrialContent content) : IClassFixture<TrialContent>, IDisposable
{
    /// <summary>
    /// What she owns before the first entry. The tests expect this less one Fee, however many
    /// attempts an entry has taken.
    /// </summary>
    private const int StartingCherries = 20;
    private const int Jeans = 19000, Sneakers = 28100;
    private const int Boutique = 1100, OttawaTulips = 1102, MumbaiWaterfront = 1110;
    private const string Results = "TAP TO CHECK RESULTS";

    private readonly Player player = content.Start();

    private bool HasEntry => player.Get(() => Trial.LocalEntry is not null);
    /// <summary>
    /// Where a running duel that she has started is stored: under her own user id, in competition
    /// 190. Ended duels lie under S in place of A.
    /// </summary>
    private string OwnNode => Duels.Node($"A/{player.Uid}", 190);

    public void Dispose() => player.Dispose();

    [Fact]
    public void ALookMustMeetTheRequirementsAndBePaidFor()
    {
        player.Tap("#Trial");
        player.Tap("Dress up");
        player.Tap("Enter");
        player.Sees("Can't Submit");
        player.Tap("Show what's missing");
        player.Tap($"#Item {RedTop}");

        // The red top meets the requirement but is not hers yet, so Enter offers the purchase and
        // holds back the submission.
        player.Tap("Enter");
        player.Sees("Buy all");
        player.DoesNotSee("Submit Look");
    }

    [Fact]
    public void SheIsAskedOnceBeforeSheBuysOrEntersHalfALook()
    {
        player.Do(() => Catalogue.PlayerLook.UpdateClothes([Catalogue.FindClothing(RedTop)!]));
        player.Tap("Enter");
        player.Sees("Almost Dressed");
        player.Tap("Keep dressing");
        Assert.False(player.CanSee("Submit Look"));

        // With the top owned there is nothing left to buy. The look is still half a look, but that
        // question has been asked once and does not come again.
        player.Do(() => Catalogue.FindClothing(RedTop)!.Unlock());
        player.Tap("Enter");
        player.Sees("Submit Look");
    }

    [Fact]
    public void EnteringPaysOnceAndSurvivesACrash()
    {
        Enter();
        // Index 1 is the entrant; her opponent stands at index 0.
        Assert.Equal("\"Nina\"", player.Stored($"{OwnNode}/usrs/1/name"));
        // Entering takes the look off the model for the next competition, while she keeps wearing
        // it in her room.
        Assert.DoesNotContain(RedTop, player.Get(() => Catalogue.PlayerLook.Loadout.ToIds()));
        Assert.Contains(RedTop, player.Get(() => Catalogue.RoomLook.Loadout.ToIds()));
        player.Sees("Ottawa - Trial");

        // Kill ends the game without the orderly Close, so only what was saved by now can be found
        // after Open.
        player.Kill();
        player.Open();
        GoToControls(player);
        Dress();
        player.Tap("Enter");

        player.Sees("You have already entered this competition");
        Assert.Equal((StartingCherries - Fee, 1), (player.Cherries, player.Get(() => Trial.TimesEntered)));
    }

    [Fact]
    public void WhileAnEntryIsOnItsWaySheDressesForTheNextAndMayCloseTheGame()
    {
        // The lag holds back the database's answer, which leaves time to act while the entry is on
        // its way.
        player.SetLag(2);
        Enter();
        GoToControls(player);
        Assert.True(player.CanTap("#Sequel"));
        Assert.False(player.CanTap("#Trial"));

        // She dresses before the answer arrives. Its arrival must free the competition again
        // without taking off what she has put on since.
        Dress();
        player.Wait(2);
        Assert.True(player.CanTap("#Trial"));
        GoToControls(player);
        Assert.Contains(RedTop, player.Get(() => Catalogue.PlayerLook.Loadout.ToIds()));

        GoToControls(player, "Sequel");
        Submit();
        player.WatchToTheEnd();
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME));
        // Killed as soon as the map appears, with the lag still on; both entries must be counted
        // all the same.
        player.Kill();
        player.Open();
        Assert.Equal(2, player.Get(Statistics.TotalEnteredCompetitionsDuringLifetime));
    }

    [Fact]
    public void TheFirstCompetitionIsFreeScriptedAndKeptFromTheDatabase()
    {
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeforeClothingBought);
        GoToControls(player, TutorialState.FirstCompetitionName);
        player.Do(() =>
        {
            // Requirement1 is the filter for what the current competition asks for, so the dress
            // fits whatever the content names.
            var dress = Catalogue.Clothes.First(item => item.HasFilter(Filter.Requirement1));
            dress.Unlock();
            Catalogue.PlayerLook.UpdateClothes([dress, Catalogue.FindClothing(28100)!]);
        });
        player.Tap("Enter");
        player.Tap("Submit");
        player.Restart();
        player.Sees(Results, seconds: 15);

        Assert.Equal(TutorialStatus.FirstCompetitionEnded, player.Get(() => TutorialState.TutorialStatus));
        // The likes come from the script: 3 for the rival and 10 for her, which makes her win.
        Assert.Equal([3, 10], player.Get(() => Duels.Brunch.LocalEntry!.loadedCompetitionEntry.usrs.ConvertAll(user => user.lc)));
        // No cherries are spent, and no running duel of this competition is stored.
        Assert.Equal((StartingCherries, "null"), (player.Cherries, player.Stored(Duels.Node("A"))));
    }

    [Fact]
    public void APlayerWithoutANameGivesOneBeforeShePaysAndEntersUnderIt()
    {
        player.Do(() => FileDatabase.RemoveEntry("localUsername"));
        Submit();
        player.Tap("#Your name");
        player.Type(" the Bold");
        // At this point the name is typed but not confirmed, so nothing may have been paid or
        // entered.
        Assert.Equal((StartingCherries, false), (player.Cherries, HasEntry));

        player.Tap("Continue", thenWait: 3);

        Assert.Equal(StartingCherries - Fee, player.Cherries);
        Assert.Contains(" the Bold", player.Stored(OwnNode));
    }

    [Fact]
    public void TooFewCherriesEnterNothing()
    {
        // Spending 20 - Fee + 1 of her 20 cherries leaves Fee - 1, exactly one too few.
        player.Do(() => CherriesSystem.Wallet.Spend(StartingCherries - Fee + 1));
        Submit();

        Assert.Contains("NotEnoughCherriesPopup", player.Popups);
        Assert.Equal((Fee - 1, false), (player.Cherries, HasEntry));
    }

    [Fact]
    public void APricePaidWithoutAConnectionIsNotTakenAgain()
    {
        player.GoOffline();
        Submit();
        player.Sees("No connection");
        Assert.False(HasEntry);

        // The restart shows that the payment was saved and not just remembered by the running
        // game.
        player.GoOnline();
        player.Restart();
        GoToControls(player);
        Dress();
        player.Tap("Enter");
        // The text after the label is the price. It is 0 because the first attempt has been paid
        // for.
        Assert.Equal("0", player.Texts.SkipWhile(text => text != "Entry fee").ElementAt(1));
        player.Tap("Submit", thenWait: 2);

        Assert.Equal((StartingCherries - Fee, true), (player.Cherries, HasEntry));
    }

    [Fact]
    public void SheFindsHerselfAsSheWasLastDressedForEachCompetitionAndFirstAtAFittingPlaceOfHers()
    {
        Submit();
        player.Until(() => Trial.LocalEntry is not null);
        player.Kill();
        player.Open();
        // The first visit to this competition: none of the look from the other one, and a
        // background that suits it. The background's id comes first in the list.
        var bare = StartFor("Sequel");
        Assert.Equal((false, MumbaiWaterfront), (bare.Contains(RedTop), bare[0]));
        player.Do(() => EventManager.RequestNewBackground(Catalogue.FindBackground(OttawaTulips)!));
        player.Do(() => EventManager.EquipClothingObject(Catalogue.FindClothing(Jeans)!));
        // Leaving for the room and restarting shows that the look is saved for the competition,
        // though she has not entered it.
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        player.Restart();
        Assert.Contains(Jeans, StartFor("Sequel"));

        var former = StartFor("Trial");
        Assert.Equal((true, Boutique), (former.Contains(RedTop), former[0]));
        // Removing the clothes changes the saved look of Trial alone, as the next two visits show.
        player.Tap("#Remove clothes");
        var chosen = StartFor("Sequel");
        Assert.Equal((true, OttawaTulips), (chosen.Contains(Jeans), chosen[0]));
        Assert.DoesNotContain(RedTop, StartFor("Trial"));
    }

    [Theory]
    [InlineData(SceneNames.COMPETITIONMAP_SCENE_NAME)]
    [InlineData(SceneNames.ROOM_SCENE_NAME)]
    public void ARefusedEntryIsToldWhereSheIsGivesBackHerLookAndPaysForTheNext(string scene)
    {
        // The rival's id is malformed, so the database refuses the duel that contains it.
        player.Do(() => Trial.LoadedUsers = [new("not a user id", "Rival", [1100], 0)]);
        // Without the lag the refusal would come before she has reached the scene in which she
        // should be told.
        player.SetLag(2);
        Enter();
        player.GoTo(scene);

        player.Sees("Something went wrong when trying to enter this competition. You won't have to pay anything additionally.");
        player.DoesNotSee("Ottawa - Trial");
        Assert.Equal((false, 0), (HasEntry, player.Get(() => Trial.TimesEntered)));
        Assert.Contains(RedTop, StartFor("Trial"));

        // The second try succeeds and the balance is still only one Fee lower, so the refused
        // payment was carried over.
        GoToControls(player);
        Enter();
        Assert.Equal((StartingCherries - Fee, true), (player.Cherries, HasEntry));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEntryLeftUnansweredIsLookedUpBeforeASkipIsSold(bool arrived)
    {
        player.SetLag(2);
        Enter();
        var node = OwnNode;
        player.Kill();
        // Emptying the node makes it look as if the entry had never reached the database, though
        // the game was killed while waiting for the answer.
        if (!arrived)
        {
            player.StoreValue(node, new { });
        }

        player.Open();
        player.SetLag(0);
        player.Tap("Ottawa - Trial");
        if (arrived)
        {
            // The duel was found, so the skip is sold and counted.
            player.Tap("Pay 1 Buck");
            player.Until(() => Trial.LocalEntry!.skippedTimes == 1);
            return;
        }

        player.Sees("You won't have to pay anything additionally.");
        // No entry, but the competition counts as owned: her payment stands and the next try is
        // free. Her look is back on the model too.
        Assert.Equal((false, true, 0), (HasEntry, player.Get(() => Trial.IsOwned()), player.Get(() => Trial.TimesEntered)));
        Assert.Contains(RedTop, player.Get(() => Catalogue.PlayerLook.Loadout.ToIds()));
    }

    [Fact]
    public void AnEntryPricedInAdvertisementsNeedsOneWatchedToItsEnd()
    {
        GoToControls(player, "Sequel");
        Submit();
        // Closing the advertisement early must not enter her. Only the second try, watched to its
        // end, is counted below.
        player.Tap("#Close");
        player.Sees("You did not finish watching the ad. Can't enter competition");

        GoToControls(player, "Sequel");
        Submit();
        player.WatchToTheEnd();
        player.Until(() => CompetitionObject.Current!.TimesEntered == 1);
    }

    [Fact]
    public void TheListCountsDownAndTakesThreeSkips()
    {
        player.Sees("Enter Trial to unlock");
        Assert.False(player.CanTap("#Sequel"));
        Enter();
        GoToControls(player);
        Assert.True(player.CanTap("#Sequel"));
        Assert.Contains(player.Texts, text => text.StartsWith("9m 5", StringComparison.Ordinal));

        // Three skips follow, the middle one paid for with an advertisement, so only two bucks may
        // be missing at the end.
        var bucks = player.Bucks;
        player.Tap("#Trial");
        player.Sees("Skip 1 of 3");
        player.Tap("Pay 1 Buck");
        player.Tap("Watch Ad");
        player.WatchToTheEnd();
        player.Sees("Skip 3 of 3");
        player.Tap("Pay 1 Buck");
        player.DoesNotSee("SKIP TIME");
        player.Restart();
        GoToControls(player);

        Assert.Equal(bucks - 2, player.Bucks);
        // The skips take a half, a quarter and a ninth of the ten minutes: 600,000 - 300,000 -
        // 150,000 - 66,667 leaves about 83,333 ms. The lower bound allows for the time that the
        // test itself takes.
        Assert.InRange(player.Get(() => Trial.TimeLeft(Trial.LocalEntry!)), 50_000, 83_334);
        Assert.False(player.CanTap("#Trial"));
        player.Sees("all skips used");
    }

    [Fact]
    public void ASkipIsSoldForTheTimeThatItSavesAndTheOneThatEndsTheWaitOpensTheResults()
    {
        Enter();
        // Six minutes are left. The first skip takes half of the full ten, so it saves 5m; the
        // second could take 2m 30s, but not quite a minute remains, so it is offered for fifty-odd
        // seconds.
        player.Skip(TimeSpan.FromMinutes(4));
        player.Tap("Ottawa - Trial");
        player.Sees("come 5m sooner.");
        player.Tap("Pay 1 Buck");
        Assert.Matches("come 5[0-9]s sooner", string.Join('|', player.Texts));
        player.Tap("Pay 1 Buck");

        // No tap comes before this: the skip that ends the wait leads to the results by itself.
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALostConnectionKeepsTheResultsForLater(bool whileReading)
    {
        EnterAndWaitItOut();
        if (whileReading)
        {
            // The line is cut between the read of the running duels and that of the ended ones.
            player.StoreValue(OwnNode.Replace("/A/", "/S/", StringComparison.Ordinal), JsonNode.Parse(player.Stored(OwnNode))!);
            // With the running duel gone, the check has to go on to the ended ones, and that
            // second read is the one that fails.
            player.StoreValue(OwnNode, new { });
            player.Do(() => Trial.CheckResults(Trial.LocalEntry!, null, tryToSkipTime: false));
            player.GoOffline();
        }
        else
        {
            player.GoOffline();
            player.Tap(Results);
        }

        player.Sees("No connection", seconds: 30);
        // The loading state must be over after the failure, so that the results can be tapped
        // again.
        Assert.False(player.Get(() => MultiplayerController.LoadingContent));
        player.GoOnline();
        player.Tap("OK");
        player.Tap(Results);

        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME));
    }

    [Fact]
    public void ADuelThatTheDatabaseHasLostIsRefunded()
    {
        EnterAndWaitItOut();
        // Nothing is stored under the ended duels either, so the entry cannot be found anywhere.
        player.StoreValue(OwnNode, new { });
        player.Tap(Results);
        player.Sees("Sorry, this competition entry doesn't exist anymore.");
        player.Tap("OK");

        player.Tap("#Trial");
        player.Sees("Dress up");
        Assert.True(player.Get(() => Trial.IsOwned()));
    }

    [Fact]
    public void TheCardShowsDoubledRewardsAndNoPrizeThatSheHas()
    {
        player.Tap("#Trial");
        player.Sees("+70");
        player.Sees("10m");
        // One slot for the coins and one for the top. Once she owns the top, only the coins are
        // left.
        Assert.Equal(2, RewardSlots());

        player.Tap("#Close");
        player.Do(() =>
        {
            PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, 60_000);
            PlayerBuffsSystem.AddBuff(BuffType.HalfCompetitionTime, 60_000);
            Catalogue.FindClothing(PrizeTop)!.Unlock();
        });
        // The card is opened anew, as the buffs and the unlocked prize came after it was closed.
        player.Tap("#Trial");
        player.Sees("+140");
        player.Sees("5m");
        Assert.Equal(1, RewardSlots());
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void APrizeThatTheScoresHaveEarnedIsHandedOverAtTheNextStart(int stars, bool owned)
    {
        // The score is recorded directly, as if the results had never handed over the prize. It
        // takes four stars, so three must leave the top locked.
        player.Do(() => Statistics.RecordCompleted(Trial.Id, won: true, 0, stars));
        player.Restart();
        player.Wait(2);

        Assert.Equal(owned, player.Get(() => Catalogue.FindClothing(PrizeTop)!.IsOwned()));
    }

    /// <summary>What the model wears as she begins to dress for that competition.</summary>
    private List<int> StartFor(string competition)
    {
        player.Do(() => CompetitionObjectList.All.Named(competition).BeginEnteringCompetition());
        // Waits for the transition to end as well, so that the look is read only once the dressing
        // room is ready.
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.DRESSUP_SCENE_NAME) && !Transition.InTransition);
        return player.Get(() => Catalogue.PlayerLook.Loadout.ToIds());
    }

    private int RewardSlots() => player.Get(() => BaseScene.Instance!.Node.FindAll<RewardedItem>().Count());

    /// <summary>
    /// Unlocks the clothes directly, which costs nothing and skips the shop, and puts on a full
    /// look so that no question about a missing garment comes up.
    /// </summary>
    private void Dress() => player.Do(() =>
    {
        List<ClothingObject> clothes = [.. new[] { RedTop, Jeans, Sneakers }.Select(id => Catalogue.FindClothing(id)!)];
        clothes.ForEach(item => item.Unlock());
        Catalogue.PlayerLook.UpdateClothes(clothes);
    });

    /// <summary>
    /// Does not wait for an outcome, so it also serves tests in which a popup or a failure follows.
    /// </summary>
    private void Submit()
    {
        Dress();
        player.Tap("Enter");
        player.Tap("Submit");
    }

    /// <summary>
    /// Waits for the map and not for the database. Under lag the entry may still be unanswered when
    /// this returns.
    /// </summary>
    private void Enter()
    {
        Submit();
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME) && !Transition.InTransition);
    }

    private void EnterAndWaitItOut()
    {
        Enter();
        // Ten minutes is the full duration of Trial.
        player.Skip(TimeSpan.FromMinutes(10));
        GoToControls(player);
        player.Sees(Results);
    }
}
