/*
 * Checks how the tutorial status moves with arrivals, competitions and flights, and how a stored
 * status is corrected on loading. The status and the current city are shared static state, so each
 * test sets its starting status itself before acting. Some steps advance it through a property
 * assignment, others through explicit Increase calls, and the last test goes through a save and a
 * restart.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using static Vorlique.Game.Ui.TutorialStatus;

namespace Vorlique.Game.Tests.Ui;

public sealed class TutorialStateTests
{
    [Fact]
    public void ArrivalsMoveTheTutorialOnAndNeverBack()
    {
        using var player = Sandbox.Start();
        (TutorialStatus From, string City, TutorialStatus To)[] arrivals =
        [
            (TravelingToSecondCity, "Ottawa", SecondCityReached),
            (SecondCompetitionEntered, "Ottawa", SecondCompetitionEntered),
            (SkipWithBucksButtonClicked, "Vancouver", ThirdCityReached),
            (TravelingToThirdCity, "Vancouver", ThirdCityReached),
            (ThirdCompetitionWon, "Vancouver", ThirdCompetitionWon),
            (TravelingToFourthCity, "Chicago", Finish),
            (FirstCompetitionWon, "Montreal", FirstCompetitionWon),
        ];

        // Rows whose two statuses are equal cover arrivals that must change nothing: reaching
        // Ottawa with SecondCompetitionEntered does not fall back to SecondCityReached.
        foreach (var (from, city, to) in arrivals)
        {
            Assert.Equal(to, player.Get(() =>
            {
                // Assigning the city is what moves the tutorial, so the starting status has to be
                // set before it. Clearing the city first makes the arrival a change even where
                // neighbouring rows name the same city.
                CityObject.CurrentlyAt = null;
                TutorialState.TutorialStatus = from;
                CityObject.CurrentlyAt = CityObjectList.All.Single(candidate => candidate.Name == city);
                return TutorialState.TutorialStatus;
            }));
        }
    }

    [Fact]
    public void CheckpointsCompareByTheirPlaceInTheScript()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            TutorialState.TutorialStatus = CustomizationFinished;
            Assert.True(TutorialState.IsAtOrPassedCheckpoint(CustomizationStarted));
            Assert.False(TutorialState.IsAtOrPassedCheckpoint(BeforeClothingBought));

            // These calls build on one another and only the status after the third is checked. The
            // travel answers below depend on it.
            TutorialState.IncreaseTutorialStatusAfterCompletedCompetition("Denim Party");
            TutorialState.IncreaseTutorialStatusAfterEnteredCompetition("Brunch with Girlies");
            TutorialState.IncreaseTutorialStatusAfterCompletedCompetition("Any other");
            Assert.Equal(SecondCompetitionWon, TutorialState.TutorialStatus);

            Assert.True(TutorialState.CanTravelToCity("Vancouver", "Montreal"));
            Assert.False(TutorialState.CanTravelToCity("Montreal", "Ottawa"));
            Assert.False(TutorialState.CanTravelToCity("Paris", "Tokyo"));
        });
    }

    [Fact]
    public void TheFlightToVancouverComesWithTheBuckToSkipIt()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            // The balance is compared with this reading, so the test does not depend on how many
            // bucks a new player gets.
            var bucks = BucksSystem.Wallet.Balance;
            TutorialState.TutorialStatus = BeginTravelToThirdCity;
            TutorialState.IncreaseTutorialStatusWhenTravellingToCity("Chicago");
            Assert.Equal(bucks, BucksSystem.Wallet.Balance);

            TutorialState.IncreaseTutorialStatusWhenTravellingToCity("Vancouver");
            // The second call must not pay again: a balance of 7 becomes 8, not 9. The Chicago
            // call above must pay nothing at all.
            TutorialState.IncreaseTutorialStatusWhenTravellingToCity("Vancouver");
            Assert.Equal((TravelingToThirdCity, bucks + 1), (TutorialState.TutorialStatus, BucksSystem.Wallet.Balance));
        });
    }

    /// <summary>
    /// Both cases have a recorded entry. The first is moved to Finish with four cities open; the
    /// second already stands at UsernamePicked and keeps its status and its single open city.
    /// </summary>
    [Theory]
    [InlineData(CompetitionEnterSceneOpened, Finish, 4)]
    [InlineData(UsernamePicked, UsernamePicked, 1)]
    public void ASaveWithEntriesButNoNameIsRepairedOnLoading(TutorialStatus saved, TutorialStatus loaded, int unlockedCities)
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            CityObject.CurrentlyAt = CityObjectList.All.First();
            // Puts the locks back to their initial state before saving, so that cities found open
            // after the restart were opened by loading.
            CityObjectList.All.GetList().ForEach(city => city.Locked = city.InitiallyLocked);
            Statistics.RecordEntered(101);
            TutorialState.TutorialStatus = saved;
            // Writes the state out at once, so that the restart reads this status and not an
            // earlier save.
            FileDatabase.ForceSave();
        });

        player.Restart();

        Assert.Equal(loaded, player.Get(() => TutorialState.TutorialStatus));
        Assert.Equal(unlockedCities, player.Get(() => CityObjectList.All.Count(city => !city.Locked)));
    }
}
