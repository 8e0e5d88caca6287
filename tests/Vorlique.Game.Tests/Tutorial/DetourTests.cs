/*
 * Plays the tutorial to its end while disturbing it in one given way. Play loops until HasArrived:
 * at each place not seen before, Take performs the detour and ComeBack closes what it opened, then
 * the player votes or follows the guide by one step. A detour is a path of steps joined by " > ",
 * each either a key of Mishaps or something to tap on the screen. The nested classes only supply
 * such paths, grouped by where they start.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Tutorial;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Tutorial;

/// <summary>
/// The first play of a curious newcomer, once for each thing that can distract her. Wherever she gets to, she first takes that detour, closes
/// what it has opened, and then does as the finger says; and so she must reach Chicago.
/// </summary>
public static class DetourTests
{
    /// <summary>
    /// Guards against a test that passes without testing: a path whose steps can never be tapped
    /// would leave the count at 0 and fail the final range check.
    /// </summary>
    private const int FewestDetours = 3;

    /// <summary>More than the longest flight of the first play.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    /// <summary>
    /// Order matters, as the first entry that can be tapped wins: closing and cancelling are tried
    /// before #Back and #Map, which move between scenes.
    /// </summary>
    private static readonly string[] WaysBack = ["#Close", "#ContextualMenuRaycastCatcher", "Cancel", "#Back", "#Map"];

    /// <summary>
    /// Steps that happen to the player instead of being tapped. A key hides any screen element of
    /// the same name, because Take looks here first.
    /// </summary>
    private static readonly Dictionary<string, Action<Player>> Mishaps = new()
    {
        ["restart"] = player => player.Restart(),
        ["crash"] = player =>
        {
            player.Kill();
            player.Open();
        },
        ["connection lost"] = player =>
        {
            // Two guided steps are tried while offline, so the loss also meets actions and not
            // just an idle screen.
            player.GoOffline();
            player.Follow();
            player.Wait(2);
            player.Follow();
            player.GoOnline();
        },
        ["lag"] = player => player.SetLag(2),
        ["pause"] = player => player.Skip(TimeSpan.FromSeconds(5)),
        ["an hour"] = player => player.Skip(TimeSpan.FromHours(1)),
        ["a day"] = player => player.Skip(TimeSpan.FromDays(1)),
    };

    private static void Play(string detour)
    {
        using var world = World.WithHousePlayers();
        world.Pace = TimeSpan.FromSeconds(1) / 20;
        world.IsShared.Value = true;
        // Without waiting for loading, the loop below also runs during the loading scene, where
        // Place gives null and no detour is taken.
        var player = world.Join(new PlayerOptions { FirstRun = true, WaitsForLoading = false });
        HashSet<string> places = [];
        var (taken, arrival) = (0, world.Played);
        while (!player.Get(HasArrived))
        {
            // Add is false for a place already seen, so each one gets a single detour, even if the
            // detour itself leads back to it.
            if (player.Get(Place) is { } place && places.Add(place))
            {
                if (Take(detour, player))
                {
                    taken++;
                    ComeBack(player);
                }

                // Set after the detour, so that skipping a day, say, does not use up the two
                // minutes she has to reach the next new place.
                arrival = world.Played;
            }

            if (player.CanTap("#LeftLook"))
            {
                player.Vote();
            }
            else
            {
                player.Follow();
            }

            // Repeating old places does not reset the clock, so going round in circles fails as
            // surely as standing still.
            if (world.Played - arrival > Patience)
            {
                Assert.Fail($"She is stuck after {places.LastOrDefault()}\n{player.Look()}");
            }
        }

        // Places where no step was possible count in places but not in taken.
        Assert.InRange(taken, FewestDetours, places.Count);
    }

    /// <summary>Goes as far along the path as the screen allows.</summary>
    private static bool Take(string detour, Player player)
    {
        // A step that cannot be tapped is skipped, not the end of the path. In "#Level > #Map >
        // crash" the crash comes even where neither button can be reached, and one step carried
        // out is enough to return true.
        var taken = false;
        foreach (var step in detour.Split(" > "))
        {
            if (Mishaps.GetValueOrDefault(step) is { } mishap)
            {
                mishap(player);
                taken = true;
            }
            else if (player.Get(() => ScreenReader.AimAt(step)) is { Obstacle: null, Point: var point })
            {
                // The wait lets what this tap opens appear before the next step looks for its
                // target.
                player.Tap(point.X, point.Y, thenWait: 1.5);
                taken = true;
            }
        }

        return taken;
    }

    /// <summary>
    /// Gives up quietly after eight tries; if she is still away, the main loop goes on and its time
    /// limit decides.
    /// </summary>
    private static void ComeBack(Player player)
    {
        for (var tries = 0; tries < 8 && player.Get(IsAway); tries++)
        {
            if (WaysBack.FirstOrDefault(player.CanTap) is { } way)
            {
                player.Tap(way, thenWait: 1);
            }
            else
            {
                // With no way back in reach, following the guide may still move her on.
                player.Follow();
            }
        }
    }

    /// <summary>
    /// Loaded is checked first, so the status is not read while a restart or crash has the saved
    /// data still loading.
    /// </summary>
    private static bool HasArrived() => FileDatabase.Loaded && TutorialState.TutorialStatus == TutorialStatus.Finish;

    /// <summary>
    /// Away means that the guide is missing or that something lies open over the scene. A popup,
    /// menu or filter whose instance does not exist counts as closed.
    /// </summary>
    private static bool IsAway() => Stage.Find<TutorialGuide>() is null
        || BaseScene.Instance is { CurrentlyOpenedPopups: > 0 }
        || ContextualMenu.Instance is { IsOpen: true }
        || Stage.Find<ClothingFilterMenuController>() is { IsOpen: true };

    /// <summary>
    /// The hint's text is part of the key, so two hints in one scene and status are two places,
    /// each with its own detour. Null means that she is between places.
    /// </summary>
    private static string? Place() => FileDatabase.Loaded && !Transition.IsBusy && Scenes.ActiveName != SceneNames.LOADING_SCENE_NAME
        ? $"{TutorialState.TutorialStatus}, {Scenes.ActiveName}: {Stage.Find<TutorialHintBox>()?.Message}"
        : null;

    public sealed class Interruptions
    {
        /// <summary>
        /// Each row is a whole first play, hence LongTheory, which lets the rows run side by side.
        /// The strings must equal keys of Mishaps, or they would be sought on the screen.
        /// </summary>
        [LongTheory]
        [InlineData("restart")]
        [InlineData("crash")]
        [InlineData("connection lost")]
        [InlineData("lag")]
        [InlineData("pause")]
        [InlineData("an hour")]
        [InlineData("a day")]
        public void DoNotStopHer(string mishap) => Play(mishap);
    }

    public sealed class TheLevel
    {
        [LongTheory]
        [InlineData("#Level")]
        [InlineData("#Level > #Map")]
        [InlineData("#Level > #Map > crash")]
        [InlineData("#Level > #Vote")]
        [InlineData("#Level > #Shop")]
        [InlineData("#Level > #Wheel")]
        [InlineData("#Level > #Clubs")]
        [InlineData("#Level > #Menu > #Settings > Sign in")]
        [InlineData("#Level > #Menu > #Settings > Delete account > I'm sure")]
        public void LeadsHerBack(string path) => Play(path);
    }

    public sealed class TheBars
    {
        [LongTheory]
        [InlineData("#Coins counter")]
        [InlineData("#Bucks counter")]
        [InlineData("#Cherries counter")]
        [InlineData("#Tokens counter")]
        [InlineData("#Notifications")]
        [InlineData("#Map")]
        [InlineData("#Vote")]
        [InlineData("#Shop")]
        [InlineData("#Wheel")]
        [InlineData("#Clubs")]
        [InlineData("#Menu > #Avatar")]
        [InlineData("#Menu > #My Room")]
        [InlineData("#Menu > #Friends")]
        [InlineData("#Menu > #Challenges")]
        [InlineData("#Menu > #Leaderboards")]
        [InlineData("#Menu > #Trends")]
        [InlineData("#Menu > #Level Rewards")]
        [InlineData("#Menu > #Settings")]
        public void LeadHerBack(string path) => Play(path);
    }

    public sealed class TheWardrobe
    {
        /// <summary>
        /// Longer paths rely on earlier steps: the colours lock comes within reach only once hair
        /// and colour are chosen.
        /// </summary>
        [LongTheory]
        [InlineData("#Back > Leave")]
        [InlineData("#Requirements")]
        [InlineData("#Hair > Judges love")]
        [InlineData("#Packs > Parisian Chic")]
        [InlineData("#Packs > Parisian Chic > #Item 13002")]
        [InlineData("#Places")]
        [InlineData("#Dresses")]
        [InlineData("#Accessories > #Type Hat")]
        [InlineData("#Hair > #Item 60060 > #Colour 60061 > #Colours lock")]
        [InlineData("#Filter")]
        [InlineData("#Filter > #Owned > #White")]
        [InlineData("#Remove clothes")]
        [InlineData("#Cart > #Remove")]
        [InlineData("#Hair > #Item 60060 > #Colour 60061 > #Cart > CLAIM > #Map")]
        [InlineData("#Enter")]
        public void LeadsHerBack(string path) => Play(path);
    }

    public sealed class TheMap
    {
        /// <summary>
        /// Paths may reach past the tutorial's own course, such as into another city's events, and
        /// she must still find her way back.
        /// </summary>
        [LongTheory]
        [InlineData("#Shortcuts")]
        [InlineData("#Close")]
        [InlineData("#City Trends")]
        [InlineData("#City Duel")]
        [InlineData("#City Chat")]
        [InlineData("#Montreal > #Brunch with Girlies")]
        [InlineData("#Ottawa")]
        [InlineData("#Vancouver")]
        [InlineData("#Denim Party")]
        [InlineData("#Cold Day > #Tulip Festival > #Rainy Day in Gastown > #Dress up")]
        [InlineData("#Montreal > #Jazz Festival Night > #Dress up > #Enter")]
        [InlineData("#Chicago gift")]
        public void LeadsHerBack(string path) => Play(path);
    }
}
