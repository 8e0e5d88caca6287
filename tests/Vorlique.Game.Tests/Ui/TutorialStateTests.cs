using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Tests.Core;
using Vorlique.Game.Ui;
using static Vorlique.Game.Ui.TutorialStatus;

namespace Vorlique.Game.Tests.Ui;

public class TutorialStateTests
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

        foreach (var (from, city, to) in arrivals)
        {
            Assert.Equal(to, player.Get(() =>
            {
                TutorialState.TutorialStatus = from;
                TutorialState.OnCurrentCityChanged(city);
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
            var bucks = BucksSystem.Wallet.Balance;
            TutorialState.TutorialStatus = BeginTravelToThirdCity;
            TutorialState.IncreaseTutorialStatusWhenTravellingToCity("Chicago");
            Assert.Equal(bucks, BucksSystem.Wallet.Balance);

            TutorialState.IncreaseTutorialStatusWhenTravellingToCity("Vancouver");
            TutorialState.IncreaseTutorialStatusWhenTravellingToCity("Vancouver");
            Assert.Equal((TravelingToThirdCity, bucks + 1), (TutorialState.TutorialStatus, BucksSystem.Wallet.Balance));
        });
    }

    [Theory]
    [InlineData(CompetitionEnterSceneOpened, Finish)]
    [InlineData(UsernamePicked, UsernamePicked)]
    public void ASaveWithEntriesButNoNameIsRepairedOnLoading(TutorialStatus saved, TutorialStatus loaded)
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            Stage.Keep(new Node().With(new NoCityProgressionTutorialFix(_ => { })));
            Statistics.RecordEntered(101);
            TutorialState.TutorialStatus = saved;
            FileDatabase.ForceSave();
        });

        player.Await(MultiplayerController.Relaunch);
        player.Until(() => Scenes.ActiveName != Sandbox.First && FileDatabase.Loaded && MultiplayerController.FirebaseAvailable());

        Assert.Equal(loaded, player.Get(() => TutorialState.TutorialStatus));
    }
}
