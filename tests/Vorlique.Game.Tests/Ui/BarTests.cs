/*
 * Checks the top bar and the bottom menu in a sandbox: which tab is in focus, which tabs are
 * locked, and how the menu, the shop and the notices give way to one another. The tests tap by
 * label or node name and then read the screen, the list of popups or TabInFocus. Locks and
 * settings are written straight into game state through player.Do before the tap that depends on
 * them.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Ui;

public sealed class BarTests
{
    [Fact]
    public void TheMenuShowsThePlayerAndGivesWayToATapBesideItOrAPopup()
    {
        using var player = Sandbox.Start();
        // The tag in the name must show up as plain text instead of being taken for markup.
        player.Do(() => PlayerUsername.Username = "<b>Zoë");
        player.Tap("Menu");
        player.Sees("<b>Zoë");
        player.Tap(20, 300);
        player.DoesNotSee("<b>Zoë");

        player.Tap("Menu");
        player.Tap("Settings");

        player.Sees("Music");
        player.DoesNotSee("<b>Zoë");
        // The menu's content has gone, but its tab keeps the focus while the popup that it opened
        // is up.
        Assert.Equal("Menu", player.Get(TabInFocus));
    }

    [Fact]
    public void DuringTheTutorialVotingTheRoomAndTheAvatarAreLocked()
    {
        using var player = Sandbox.Start();
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.ThirdCityReached);

        player.Tap("Vote");
        player.Sees("Voting is locked");
        // Each notice has to be closed before the next tap, and the menu has to be opened again
        // after it.
        player.Tap("Got it");
        player.Tap("Menu");
        player.Tap("My Room");
        player.Sees("My Room is locked");
        player.Tap("Got it");
        player.Tap("Menu");
        player.Tap("#Avatar");

        player.Sees("You need to unlock and go to Chicago to be able to change your avatar.");
    }

    [Fact]
    public void TheWheelOpensWithChicago()
    {
        using var player = Sandbox.Start();
        // Sets the lock by hand, so the same player can try the wheel before and after without
        // playing up to Chicago.
        player.Do(() => CityObjectList.All.Single(city => city.Name == "Chicago").Locked = true);
        player.Tap("#Wheel");
        player.Sees("The wheel is locked");
        player.Tap("Got it");

        player.Do(() => CityObjectList.All.Single(city => city.Name == "Chicago").Locked = false);
        player.Tap("#Wheel");

        player.Until(() => Scenes.ActiveName == SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME, seconds: 2);
    }

    [Fact]
    public void VotingNeedsACurrentBuildAndAConnection()
    {
        using var player = Sandbox.Start();
        player.Do(() => MultiplayerSettings.SettingsDescriptionID = 26);
        player.Tap("Vote");
        Assert.Equal(["UpdateGamePopup"], player.Popups);

        player.ClosePopups();
        player.GoOffline();
        // Going offline need not be noticed at once, so the test waits until the controller
        // reports it before tapping.
        player.Until(() => !MultiplayerController.FirebaseAvailable());
        player.Tap("Vote");
        // Asks just for this popup, because the setting of 26 from the first half is still in
        // force.
        Assert.Contains("NoInternetPopup", player.Popups);
    }

    [Fact]
    public void TheShopTakesTheHighlightFromTheScenesTabAndPutsTheNoticesAway()
    {
        using var player = Sandbox.Start();
        player.GoTo(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME);
        Assert.Equal("Wheel", player.Get(TabInFocus));
        player.Tap("#Shop");
        Assert.Equal("Shop", player.Get(TabInFocus));
        // The second tap on the same tab closes the shop, and the focus returns to the tab of the
        // scene beneath.
        player.Tap("#Shop");
        Assert.Equal("Wheel", player.Get(TabInFocus));

        player.GoTo(Sandbox.First);
        player.Do(() => Notifications.ScheduleActionableNotification("Landed", "", Clock.Now, null, "arrival"));
        player.Sees("Landed");
        player.Tap("#Shop");
        // Opens and closes the shop again. The notice must stay folded afterwards, not come back
        // with the scene.
        player.Tap("#Shop", thenWait: 1);
        Assert.False(player.CanSee("Landed"));
    }

    [Fact]
    public void ATabBringsItsScreenOutFromUnderTheMenu()
    {
        using var player = Sandbox.Start();
        player.GoTo(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME);
        player.Tap("Menu");
        player.Tap("#Wheel");
        // "Settings" is an entry of the menu, so its absence shows that the menu has closed.
        player.DoesNotSee("Settings");

        player.Tap("#Shop");
        player.Tap("Menu");
        player.Tap("#Shop");
        player.DoesNotSee("Settings");
        // With the menu on top, tapping Shop uncovers the shop that is already open. It neither
        // closes it, as a second tap does without the menu, nor opens another.
        Assert.Equal(["IAPShopPopup"], player.Popups);

        player.WithEntries(50).GoTo(SceneNames.COMPETITIONTOPS_SCENE_NAME);
        player.Tap("Menu");
        player.Tap("#Leaderboards");
        player.DoesNotSee("Settings");
    }

    [Fact]
    public void TheBarsKeepClearOfNotches()
    {
        using var player = Sandbox.Start();
        // Set before the scene change, so that the bars are laid out with these insets.
        player.Do(() => Screen.SafeAreaInsets = new Insets(Top: 88, Bottom: 34));
        player.GoTo(Sandbox.Second);

        player.Do(() =>
        {
            // Y grows upwards here. The top bar starts 88 below the screen's edge, but its height
            // is counted from the edge itself, so TopBarHeight includes the notch.
            // BottomMenuHeight includes the lower 34 in the same way.
            Assert.Equal(Screen.Height - 88, TopBar.Transform!.WorldRect.Top);
            Assert.Equal(Screen.Height - TopBar.TopBarHeight, TopBar.Transform.WorldRect.Bottom);
            Assert.Equal(34, BottomMenu.Instance!.Root.WorldRect.Bottom);
            Assert.Equal(BottomMenu.BottomMenuHeight, BottomMenu.Instance.Root.WorldRect.Top);
        });
    }

    /// <summary>
    /// Single throws when no tab or more than one is in focus, so each use also checks that exactly
    /// one is.
    /// </summary>
    private static string TabInFocus() => BottomMenu.Instance!.Buttons.Single(tab => tab.InFocus()).Node.Name;
}
