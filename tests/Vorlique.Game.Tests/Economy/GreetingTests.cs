/*
 * Plays one visit to the map on which a level-up, the daily bonus and a new city are all waiting,
 * and taps through them in turn until only the city popup is left.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class GreetingTests
{
    [Fact]
    public void ALevelUpTheDailyBonusAndANewCityCanAllBeReadOnOneVisitToTheMap()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            // The three are set up while a blank scene is loaded, so the map finds them waiting
            // when it loads.
            Scenes.Load(SceneNames.BLANK_SCENE_NAME);
            Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(2));
            DailyRewardSettings.Unlocked = true;
            CityObjectList.All.Get(1)!.Reward();
            Scenes.Load(SceneNames.COMPETITIONMAP_SCENE_NAME);
        });
        player.Wait(8);
        player.Sees("Level 2!");
        player.Tap("Claim all");
        player.Sees("Daily Bonus");
        player.Tap("Claim", thenWait: 5);
        player.Tap("#Envelope", thenWait: 1.5);
        player.Tap("#Envelope", thenWait: 2.5);
        player.Tap("#Close", thenWait: 10);

        Assert.Contains("NewCityUnlockedPopup", Assert.Single(player.Popups), StringComparison.Ordinal);
    }
}
