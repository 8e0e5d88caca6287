/*
 * Brings the city map, and a few scenes and popups tied to travel, into the states that the
 * gallery shows. Each page is a script that drives a Player: it places her in a city, opens
 * further cities if needed, then flies, taps, skips time or waits. The steps depend on their
 * order, since a flight or tap acts on the state that the lines before it left. Survey, Finish and
 * Unlock hold the sequences that would clutter the list.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class MapGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        new("CompetitionMapScene", player => player.OpenMap()),
        new("CompetitionMapScene-far", player => Survey(player, "Chicago", "Chicago", distance: 40)),
        new("CompetitionMapScene-close", player => Survey(player, "Montreal", "Vancouver", distance: 10)),
        new("CompetitionMapScene-shortcuts", player =>
        {
            Survey(player, "Marrakesh", "Paris", distance: 34);
            player.Tap("#Shortcuts");
        }),
        new("CompetitionMapScene-next-city", player =>
        {
            player.StandIn("Vancouver");
            player.TapCity("Chicago");
        }),
        new("CompetitionMapScene-offer", player =>
        {
            player.StandIn("Chicago", openUpTo: "Mexico City");
            player.TapCity("Mexico City");
        }),
        new("CompetitionMapScene-flight", player =>
        {
            player.StandIn("Marrakesh", openUpTo: "Paris");
            player.FlyTo("Paris");
            // One minute is skipped here, against five on the arrival page, so that this page
            // shows the flight and that one its end.
            player.Skip(TimeSpan.FromMinutes(1));
        }),
        new("CompetitionMapScene-no-connection", player =>
        {
            player.StandIn("Marrakesh", openUpTo: "Paris");
            player.FlyTo("Paris");
            player.LoseServerTime();
        }),
        new("CompetitionMapScene-first-flight", player =>
        {
            player.StandIn("Montreal", openUpTo: "Ottawa");
            // The tutorial status is set after she is placed and before she flies, so that the
            // flight starts with it already in force. The third-city page keeps the same order.
            player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeginTravelToSecondCity);
            player.FlyTo("Ottawa");
        }) { Seconds = 0 },
        new("CompetitionMapScene-arrival", player =>
        {
            player.StandIn("Chicago");
            player.FlyTo("Ottawa");
            player.Skip(TimeSpan.FromMinutes(5));
        }),
        new("RoomScene-arrival", player =>
        {
            player.StandIn("Ottawa");
            player.FlyTo("Montreal");
            player.Do(() => Transition.LoadScene(SceneNames.ROOM_SCENE_NAME));
            player.Sees("Arrived in:", seconds: 30);
        }),
        new("CompetitionMapScene-tutorial-flight", player =>
        {
            player.StandIn("Ottawa", openUpTo: "Vancouver");
            player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeginTravelToThirdCity);
            player.FlyTo("Vancouver");
            player.Wait(8);
        }),
        new("CompetitionMapScene-suggestion", player =>
        {
            Survey(player, "Montreal", "Chicago", distance: 24);
            // Montreal's competitions are won only after she stands there, and the view moves on
            // to Ottawa last.
            player.Do(() => Finish("Montreal"));
            player.LookAt("Ottawa");
        }),
        new("CompetitionMapScene-gift-elsewhere", player =>
        {
            // She is not placed in Vancouver first, which is the difference from the next page.
            player.LookAt("Vancouver");
            player.Tap("#Vancouver gift");
        }),
        new("CompetitionMapScene-gift", player =>
        {
            player.StandIn("Vancouver");
            player.Tap("#Vancouver gift", thenWait: 2);
        }),
        new("NewCityUnlockedPopup", player => Unlock(player, "Montreal", "Ottawa", seconds: 2.5)),
        new("NewCityUnlockedPopup-late", player => Unlock(player, "Mumbai", "Tokyo", seconds: 6)),
    ];

    /// <summary>
    /// Placing comes before looking, and the view is centred on the city she stands in. Only the
    /// distance and the cities differ between the pages that call this.
    /// </summary>
    private static void Survey(Player player, string city, string openUpTo, float distance)
    {
        player.StandIn(city, openUpTo);
        player.LookAt(city, distance);
    }

    /// <summary>
    /// Records a win for each competition of the city directly in the statistics, without playing
    /// any. It touches game state, so its caller runs it through player.Do.
    /// </summary>
    private static void Finish(string city) =>
        CityObjectList.All.Named(city).Competitions.ForEach(each => Statistics.RecordCompleted(each.Id, won: true, 0, 5));

    /// <summary>
    /// The city is rewarded before the map opens, so the map finds it already unlocked. The wait
    /// then picks the moment: 2.5 seconds for the early page, 6 for the late one.
    /// </summary>
    private static void Unlock(Player player, string from, string city, double seconds)
    {
        player.StandIn(from);
        player.Do(() => CityObjectList.All.Named(city).Reward());
        player.OpenMap();
        player.Wait(seconds);
    }
}
