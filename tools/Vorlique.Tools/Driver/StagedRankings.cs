using Vorlique.Backend;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Rankings;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>Brings a player to the leaderboards and the recent winning looks.</summary>
public static class StagedRankings
{
    /// <summary>Lets the house players into a world that began without them, until they have written all that they start with.</summary>
    public static void SeedHousePlayers(this World world)
    {
        using var house = new HousePlayers(ContentCopy.Shipped, seed: 1);
        house.Start(world.Backend);
    }

    public static void UnlockLeaderboards(this Player player) =>
        player.Do(() => Progress.HaveEntered(MultiplayerLeaderboards.COMPETITIONS_TO_ENTER_AMOUNT));

    /// <summary>Adds a result in a random look to the player's row of the day.</summary>
    public static void EarnLikes(this Player player, int likes)
    {
        player.Do(() =>
        {
            var look = new Loadout(Catalogue.InitialBackground, [.. new Stylist(30).RandomClothes()]).ToIds();
            MultiplayerLeaderboards.UpdateLeaderboards(new(MultiplayerController.LocalUserUID, "Camille", look, 1, likes)).Forget();
        });
        player.Wait(0.5);
    }

    /// <summary>Goes through the menu to the covers and, if a board is named, on to its podium.</summary>
    public static void OpenLeaderboards(this Player player, string? board = null)
    {
        player.Tap("Menu");
        player.Tap("#Leaderboards");
        player.ArrivesIn(SceneNames.COMPETITIONTOPS_SCENE_NAME);
        if (board is not null)
        {
            player.Tap($"#{board} cover");
            player.ArrivesIn(SceneNames.COMPETITIONTRENDS_SCENE_NAME);
        }
    }

    /// <summary>Picks a competition of the current city from the menu's trends.</summary>
    public static void ChooseTrends(this Player player, string competition)
    {
        player.Tap("Menu");
        player.Tap("#Trends");
        player.Tap(competition);
    }

    public static void OpenWinningLooks(this Player player, string competition)
    {
        player.ChooseTrends(competition);
        player.ArrivesIn(SceneNames.COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME);
    }

    private static void ArrivesIn(this Player player, string scene) =>
        player.Until(() => SceneNames.IsCurrentScene(scene) && !Transition.InTransition);
}
