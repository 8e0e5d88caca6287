/*
 * Checks when the Clubs tab opens, when it carries a badge, and how the operator's switch hides
 * it. Progress and switch are set directly, and the result is read from the screen or the stage.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

public sealed class ClubsTabTests
{
    [Fact]
    public void TheTwentiethEntryOpensTheSceneWithAWelcomeThatNeverReturns()
    {
        using var player = Player.Start();
        // One entry short of the twenty needed: the tap explains the count, and no badge may show
        // yet.
        player.Do(() => Progress.HaveEntered(19));
        player.Tap("Clubs");
        player.Sees("19/20");
        player.Tap("Got it");
        Assert.False(player.Get(HasBadge));

        player.Do(() => Progress.HaveEntered(20));
        player.Until(HasBadge);
        player.Tap("Clubs");
        player.Sees("Welcome to Clubs!");
        player.Tap("Let's go!", thenWait: 1);

        // After the restart the tab must lead straight to the scene, without welcome or badge.
        player.Restart();
        player.Tap("Clubs", thenWait: 2);
        Assert.Equal(SceneNames.GUILD_SCENE_NAME, player.Scene);
        Assert.Empty(player.Popups);
        Assert.False(player.Get(HasBadge));

        // The navigation view must be on the stage, or this throws; a missing indicator simply
        // counts as no badge.
        static bool HasBadge() =>
            Stage.Root.Find<BottomMenuGuildsNavigationView>()!.Node.Find<NotificationIndicator>() is { IsRunning: true };
    }

    [Fact]
    public void TheOperatorsSwitchTakesTheTabAwayAndBringsItBackWithTheNextScene()
    {
        const string Switch = "Default/live/Info/settings/clubsEnabled";
        using var player = Player.Start();
        player.Sees("Clubs");

        player.StoreValue(Switch, false);
        player.DoesNotSee("Clubs");
        player.Restart();
        Assert.False(player.CanSee("Clubs"));

        player.StoreValue(Switch, true);
        player.Wait(1);
        // Switching off works at once, but switching on shows only when another scene is entered.
        player.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        player.Sees("Clubs");
    }
}
