/*
 * Plays the whole tutorial as a newcomer and checks a few moments of it. The journey test runs a
 * text script through PlayScript, while two others use FollowToTheEnd, which calls a hook and then
 * lets the player follow the screen until StatusOf gives Finish. The hooks are where those tests
 * interfere, by restarting her or by taking her money.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Ui;

public class FirstPlayTests
{
    private static readonly PlayerOptions Newcomer = new() { FirstRun = true, WaitsForLoading = false };
    private static readonly TimeSpan LongestFirstPlay = TimeSpan.FromMinutes(10);

    [Fact]
    public void The_journey_reaches_Chicago_in_under_ten_minutes()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join(Newcomer);
        // Read from the folder the tests run in, so the script has to be copied there by the
        // build.
        using var script = File.OpenText(Path.Combine(AppContext.BaseDirectory, "journeys", "first-play.txt"));
        var output = new StringWriter();

        // Run is evaluated before the message, so on a failure the text holds what the script
        // wrote up to that point.
        Assert.True(new PlayScript(player, output).Run(script), output.ToString());

        Assert.Equal((TutorialStatus.Finish, "Chicago"), (StatusOf(player), player.Get(() => CityObject.CurrentlyAt!.Name)));
        Assert.InRange(TimePlayed(player), TimeSpan.Zero, LongestFirstPlay);
        Assert.False(player.CanSee("#HintBox"));
    }

    [Fact]
    public void The_screen_shows_the_way_on_after_a_restart_at_each_checkpoint()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join(Newcomer);
        List<TutorialStatus> checkpoints = [TutorialStatus.IntroScene];

        FollowToTheEnd(player, () =>
        {
            // Skips the first entry and any status outside the sequence, whose index is -1. Noting
            // the status before the restart makes sure that each checkpoint restarts her once and
            // not for ever.
            if (StatusOf(player) is var status && TutorialState.TutorialSequence.IndexOf(status) > 0 && status != checkpoints[^1])
            {
                checkpoints.Add(status);
                player.Restart();
            }
        });

        // Passes only if the statuses came in the order of the sequence, so a restart that loses
        // progress is caught here.
        Assert.Equal(checkpoints.OrderBy(status => TutorialState.TutorialSequence.IndexOf(status)), checkpoints);
        Assert.InRange(checkpoints.Count, 20, TutorialState.TutorialSequence.Length);
    }

    [Fact]
    public void A_player_with_no_money_left_and_nobody_to_vote_on_still_gets_there()
    {
        using var player = Player.Start(Newcomer);
        var cartsOutOfReach = 0;

        FollowToTheEnd(player, () =>
        {
            // Once the balance is zero the condition stays false, so a cart that is on the screen
            // for several steps adds just one to the count.
            if (player.CanTap("Buy all") && player.Get(() => CoinsSystem.Wallet.Balance) > 0)
            {
                cartsOutOfReach++;
                player.Do(() => new[] { CoinsSystem.Wallet, BucksSystem.Wallet, CherriesSystem.Wallet }
                    .ToList()
                    .ForEach(wallet => wallet.TrySpend(wallet.Balance)));
            }
        });

        // An exact count of the carts she meets with coins in hand; a change to the tutorial's
        // purchases may change it.
        Assert.Equal(3, cartsOutOfReach);
    }

    [Fact]
    public void She_keeps_only_the_skin_and_hairstyle_that_she_ends_on()
    {
        using var player = Player.Start(Newcomer);
        player.Tap("Accept");
        player.Tap("No, thanks");
        player.Sees("Appearance", seconds: 20);
        player.Tap("#Item 70005");
        player.Tap("#Item 70003");

        // The second tap of a double tap must not skip the hairstyles.
        var next = player.Locate("Next");
        // Both taps use the position found beforehand, so the second lands there whatever the
        // first has brought up.
        player.Tap(next.X, next.Y, thenWait: 0.1);
        player.Tap(next.X, next.Y, thenWait: 1);
        player.Tap("#Item 60040");
        player.Tap("#Item 60080");
        player.Tap("Next");
        player.Sees("1st Requirement");

        int[] tried = [60000, 60040, 60080, 70000, 70003, 70005];
        // Where keeps the order of tried, so the expected ids follow that order. The pieces she
        // tried and left, 60040 and 70005, must not be owned.
        Assert.Equal([60080, 70003], player.Get(() => tried.Where(id => Catalogue.FindClothing(id)!.IsOwned()).ToArray()));
        Assert.Equal([60080, 70003], player.Get(() => tried.Intersect(Catalogue.PlayerLook.Loadout.Clothes.Select(item => item.Id)).ToArray()));
    }

    [Fact]
    public void The_spotlight_leaves_only_its_control_open_and_goes_when_the_flight_is_waited_out()
    {
        using var player = Player.Start();
        player.StandIn("Ottawa", openUpTo: "Vancouver");
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeginTravelToThirdCity);
        player.FlyTo("Vancouver");

        Assert.True(player.CanTap("#SkipWithBucks"));
        // These controls must refuse taps while the spotlight is on the skip button. Shop is tried
        // again after the flight to show that the block has gone.
        Assert.All(["#Shop", "#Menu", "#Level", "#Shortcuts"], control => Assert.False(player.CanTap(control)));

        player.Skip(TimeSpan.FromSeconds(30));
        player.Sees("to unlock the next city");
        Assert.Empty(player.Popups);
        Assert.True(player.CanTap("#Shop"));
    }

    /// <summary>
    /// Answers None while the database is not loaded, so the loop and the hooks can ask during
    /// start-up.
    /// </summary>
    private static TutorialStatus StatusOf(Player player) =>
        player.Get(() => FileDatabase.Loaded ? TutorialState.TutorialStatus : TutorialStatus.None);

    private static TimeSpan TimePlayed(Player player) => player.World.Time.GetUtcNow() - player.World.Time.Start;

    /// <summary>Plays as someone who knows nothing but what the screen shows her.</summary>
    private static void FollowToTheEnd(Player player, Action beforeEachStep)
    {
        // The time limit is checked at each turn, so a player who is stuck ends in a failure that
        // names her status and shows her screen.
        while (StatusOf(player) != TutorialStatus.Finish)
        {
            if (TimePlayed(player) > LongestFirstPlay)
            {
                Assert.Fail($"She is stuck at {StatusOf(player)}.\n{player.Look()}");
            }

            // Called first, so that Follow acts on whatever the hook has left on the screen.
            beforeEachStep();
            player.Follow();
        }
    }
}
