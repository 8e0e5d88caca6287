/*
 * Gives tests two extra competitions whose price, requirement and rewards they can rely on,
 * together with a scene that holds little more than the controls for entering. Start launches a
 * player on the altered copy of the content, opens both competitions on the backend and calls
 * GoToControls, which tests can call again to return or to switch to the Sequel. The copy belongs
 * to this object, so dispose of it only when the player is done with it.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Competition;

/// <summary>The shipped content plus competitions of known terms in Ottawa, and a bare scene with the controls that enter them.</summary>
public sealed class TrialContent : IDisposable
{
    /// <summary>
    /// These constants repeat numbers from the JSON below and must be changed together with it.
    /// RedTop is the one item that meets Trial's requirement, PrizeTop is its clothing reward, and
    /// Fee is its price in cherries.
    /// </summary>
    public const int RedTop = 90001;
    public const int PrizeTop = 90002;
    public const int Fee = 3;

    private const string Scene = "TrialScene";

    /// <summary>
    /// Sequel names 190 in canEnterIfEntered, so it depends on Trial having been entered. The red
    /// top can be bought for 80 coins, while the navy one is locked behind competitions.
    /// </summary>
    private readonly ContentCopy content = new ContentCopy()
        .With("catalogue/clothes/zz-tests.json", """
            [{ "template": "ringer-tee", "name": "Tee", "type": "Top", "colourways": [
              { "id": 90001, "colour": "cherry", "level": 1, "lock": "Coins", "price": 80 },
              { "id": 90002, "colour": "navy", "lock": "Competitions" } ] }]
            """)
        .With("competitions/cities/02-ottawa.json", """
            { "city": 2, "competitions": [
              { "id": 190, "serverID": 190, "name": "Trial", "description": "Wear the red top.", "level": 1,
                "duration": "00:10:00", "price": { "contentLock": "Cherries", "amount": 3 },
                "requirements": [{ "types": ["Top"], "filters": ["Requirement1"] }], "handPicked": { "Requirement1": [90001] }, "theme": [],
                "rewards": [{ "type": "Coins", "amount": 70 }, { "type": "ClothingItem", "id": 90002 }] },
              { "id": 191, "serverID": 191, "name": "Sequel", "description": "", "level": 1,
                "duration": "00:10:00", "price": { "contentLock": "Ads" }, "requirements": [], "theme": [], "rewards": [],
                "canEnterIfEntered": [190], "backgrounds": [1114, 1110] } ] }
            """);

    /// <summary>Inside the game only.</summary>
    public static CompetitionObject Trial => CompetitionObjectList.All.Named("Trial");

    public static void GoToControls(Player player, string competition = "Trial")
    {
        // A scene change that is still running has to finish before another scene is loaded.
        player.Until(() => !Transition.InTransition);
        player.Do(() =>
        {
            // The scene is registered on the first visit only, which allows repeated calls in one
            // game.
            if (!Scenes.Names.Contains(Scene))
            {
                Scenes.Register(Scene, BuildScene);
            }

            // The competition and the look are chosen before the scene loads, so they are in place
            // when BuildScene creates its controls.
            CompetitionObject.Current = CompetitionObjectList.All.Named(competition);
            LoadoutObject.Current = Catalogue.PlayerLook;
            Transition.LoadSceneInstantly(Scene);
            var list = BaseScene.Instance!.Node.Find<MapCityCompetitionButton>()!;
            // The city is looked up through Trial whatever competition was asked for; this works
            // because Sequel belongs to the same city.
            list.SetCity(CityObjectList.All.FindCityFromCompetition(Trial)!);
            list.SimulateButtonClick();
        });
        player.Wait(0.5);
    }

    public Player Start()
    {
        var player = Player.Start(new PlayerOptions { ContentFolder = content.Folder });

        // The backend knows the shipped competitions, and others once they have a node.
        player.Store("Default/live/Comps/190/open", "true");
        player.Store("Default/live/Comps/191/open", "true");
        player.Do(() => PlayerUsername.Username = "Nina");
        GoToControls(player);
        return player;
    }

    public void Dispose() => content.Dispose();

    private static Node BuildScene() => BaseScene.Build(
        MapCityCompetitionEnterButton.Build().At(Anchor.Top, 0, -200),
        ProceedToEnterCompetition.Build().AlongBottom(Theme.ButtonHeight));
}
