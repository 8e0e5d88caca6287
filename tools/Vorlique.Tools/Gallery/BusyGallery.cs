/*
 * Builds one crowded state of the game and shows it from several screens. Each page goes through
 * Busy, which adds friends, duels, entries, a buff and likes, and only then runs the page's own
 * steps. A change in Busy therefore shows on every page here.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;

namespace Vorlique.Tools;

/// <summary>The everyday screens of a player in the middle of the game, with every kind of notice waiting for her.</summary>
internal sealed class BusyGallery : IGallery
{
    private const string City = "Paris", OpenCompetition = "A Night at the Opera";

    public IEnumerable<GalleryPage> Pages =>
    [
        Busy("CompetitionMapScene-busy", _ => { }),
        Busy("CompetitionMapScene-busy-scrolled", player => player.ScrollTo("Competing against")),
        Busy("CompetitionMapScene-busy-elsewhere", player =>
        {
            player.TapCity("Vancouver");
            player.Tap("#Notifications");
        }),
        Busy("CompetitionMapScene-busy-list-closed", player => player.Tap("#Close")),
        Busy("CompetitionMapScene-busy-explore", player =>
        {
            player.Tap("#Shortcuts");
            player.Tap("Explore");
        }),
        Busy("CompetitionInfoPopup-busy", player => player.Tap($"#{OpenCompetition}")),
        Busy("CompetitionInfoPopup-busy-notices", player =>
        {
            player.Tap($"#{OpenCompetition}", thenWait: 1);
            player.Tap("#Notifications");
        }),
        Busy("DressupScene-busy", DressUp),
        Busy("DressupScene-busy-dressing", player =>
        {
            DressUp(player);
            player.Tap("#Dresses");
        }),
        Busy("RoomScene-busy", player => player.Do(Progress.EnterRoom)),
        Busy("CompetitionTrendsScene-busy", player => player.Tap("You're trending!", thenWait: 3)),
        Busy("LevelRewardsScene-busy", player => player.Do(() => Scenes.Load(SceneNames.LEVEL_REWARDS_SCENE_NAME))),
    ];

    private static GalleryPage Busy(string name, Action<Player> then) => new(name, player =>
    {
        // House players come first, as the world began without them. Bea and Cleo are real players
        // of the same world, so what they do below reaches this player through the backend.
        player.World.SeedHousePlayers();
        var (bea, cleo) = (player.World.Join("Bea").WithEntries(10), player.World.Join("Cleo").WithEntries(10));
        player.Called("Ana").UnlockLeaderboards();
        player.Befriend(bea);
        player.Challenge(bea);
        bea.AcceptChallenge();
        player.Do(EnterThree);
        player.StandIn(City);
        player.Do(() => PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, TimeSpan.MillisecondsPerHour));
        bea.Challenge(player, competition: 1);
        cleo.AskToBeFriends(player);
        player.EarnLikes(4600);
        // The likes have to come back as a notice before the page goes on; the trends page taps
        // this very text.
        player.Sees("You're trending!", seconds: 10);
        player.Wait(2);
        then(player);
    });

    /// <summary>
    /// Enters the first three competitions of the city and backdates them by none, half and all of
    /// their duration, so that one has just begun, one is halfway and one has run its time.
    /// </summary>
    private static void EnterThree()
    {
        foreach (var (index, competition) in CityObjectList.All.Named(City).Competitions.Take(3).Index())
        {
            Statistics.RecordEntered(competition.Id);
            // The multiplication comes first: index / 2 alone would be 0 for the second
            // competition. With a duration of 1000 the shifts are 0, 500 and 1000.
            competition.GetEntrySaveData(MultiplayerController.LocalUserUID).entryTimestamp -= competition.RawDuration * index / 2;
        }
    }

    /// <summary>
    /// Shared by two pages, and leaves the player in the dressing room; the second page goes on
    /// from there to the dresses.
    /// </summary>
    private static void DressUp(Player player)
    {
        player.Tap($"#{OpenCompetition}");
        player.Tap("Dress up", thenWait: 2);
    }
}
