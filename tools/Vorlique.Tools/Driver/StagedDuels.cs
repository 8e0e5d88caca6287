using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Services;
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>Brings a player to the voting and results scenes, with well-dressed competitors and without the wait.</summary>
public static class StagedDuels
{
    /// <summary>Puts duels between strangers into the backend, four to a competition from the first on, and gives their nodes.</summary>
    public static List<string> SeedDuels(this Player player, int count) => [.. Enumerable.Range(0, count).Select(index =>
    {
        var (node, json) = player.Get(() =>
        {
            CompetitionUserData[] pair = [Stranger(2 * index, likes: index % 3), Stranger(2 * index + 1, likes: 1)];
            var duel = new CompetitionEntry("", pair, 0, MultiplayerController.ServerTime);
            var competition = CompetitionObjectList.All.ElementAt(index / 4);
            return (Invariant($"Default/live/Comps/{competition.ServerID}/A/{pair[1].UID}"), RecordJson.Write(duel));
        });
        player.World.Backend.SetAsync(node, json).GetAwaiter().GetResult();
        return node;
    })];

    /// <summary>Opens the voting scene on whatever duels the backend holds.</summary>
    public static void StartVoting(this Player player)
    {
        player.Do(ProceedToVotingScene.OnButtonClick);
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.VOTE_SCENE_NAME) && !Transition.InTransition);
    }

    /// <summary>Waits for the next duel, passes its competition's banner if there is one, and taps a look.</summary>
    public static void Vote(this Player player, string look = "#LeftLook", double thenWait = 2)
    {
        if (player.CanTap("Let's vote"))
        {
            player.Tap("Let's vote");
        }

        player.Tap(look, thenWait);
    }

    /// <summary>Gives the player an ended duel in the first competition, and opens its results.</summary>
    public static void OpenResults(this Player player, int likes, int rivalLikes, int shows = 9)
    {
        player.Do(() =>
        {
            var competition = CompetitionObjectList.Initial;
            var entry = GiveEntry(likes, rivalLikes, shows);
            entry.entryTimestamp -= competition.RawDuration;
            competition.CheckResults(entry, null, tryToSkipTime: false);
        });
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME) && !Transition.InTransition);
    }

    /// <summary>Gives the player a result of so many stars, which she takes. She ends on the map.</summary>
    public static void TakeResult(this Player player, int stars)
    {
        player.OpenResults(likes: 2 * stars, rivalLikes: 10 - 2 * stars);
        player.Tap("Next");
        player.Tap(player.CanSee("Continue") ? "Continue" : "Collect");
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME) && !Transition.InTransition);
    }

    /// <summary>A running entry of the player's in the first competition, with its duel downloaded. Inside the game only.</summary>
    public static CompetitionEntrySaveData GiveEntry(int likes, int rivalLikes, int shows)
    {
        var me = new CompetitionUserData(MultiplayerController.LocalUserUID, "Camille", Stranger(30, 0).ids, likes);
        var entry = CompetitionObjectList.Initial.GetEntrySaveData(me.UID);
        entry.loadedCompetitionEntry = new CompetitionEntry(me.UID, [Stranger(31, rivalLikes), me], shows, entry.entryTimestamp)
        {
            remark = Remark.Write(likes > rivalLikes ? new Remark("Perfect", ["Dress"], []) : new Remark("Casual", ["Shoes"], [[43020]])),
        };
        return entry;
    }

    private static CompetitionUserData Stranger(int number, int likes)
    {
        var background = Catalogue.Backgrounds.ElementAt(number % Catalogue.Backgrounds.Count);
        var look = new Loadout(background, [.. new Stylist(number).RandomClothes()]);
        return new CompetitionUserData(Invariant($"Stranger{number:D16}"), $"{(FakeModelNames)number}", look.ToIds(), likes);
    }
}
