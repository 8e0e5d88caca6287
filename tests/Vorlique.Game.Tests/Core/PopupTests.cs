/*
 * Drives popups, the loading overlay, toasts and an unlock popup through a sandbox player and
 * checks what can be seen and tapped. Each test starts its own player, changes the game inside
 * player.Do, lets time pass with Wait or a tap, and then asserts. Being able to tap "Menu" serves
 * in several tests as the sign that nothing covers the scene any more.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;

namespace Vorlique.Game.Tests.Core;

public sealed class PopupTests
{
    [Theory]
    [InlineData("Yes", "yes")]
    [InlineData("No", "no")]
    [InlineData("#Close", null)]
    public void AQuestionIsAnsweredOnceEvenByADoubleTap(string button, string? answer)
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() =>
        {
            var question = YesNoAlertPopup.Ask("Sure?", "There is no way back.", () => heard.Add("yes"))!;
            question.AddNoButtonAction(() => heard.Add("no"));
            question.onClose += () => heard.Add("closed");
        });
        player.Wait(0.5);

        // The button is located once and tapped by position, so the second tap doesn't depend on
        // finding it again. With thenWait at 0 it follows the first at once and must not add a
        // second answer.
        var spot = player.Locate(button);
        player.Tap(spot.X, spot.Y, thenWait: 0);
        player.Tap(spot.X, spot.Y);

        player.DoesNotSee("Sure?");
        // #Close gives no answer but still raises onClose. Otherwise the answer's action comes
        // first and "closed" follows.
        Assert.Equal(answer is null ? ["closed"] : [answer, "closed"], heard);
        Assert.True(player.CanTap("Menu"));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void TheBackdropBlocksTheSceneAndClosesOnlyWhenAsked(bool closeOnBackgroundClick, int stillOpen)
    {
        using var player = Sandbox.Start();
        // Located before the popup opens, so that the later tap aims at the tab underneath the
        // backdrop. "Settings" staying out of sight shows that the tap did not reach it, whether
        // or not it closed the popup.
        var menuTab = player.Locate("Menu");
        player.Do(() => AlertPopup.Show("Oops!", "Something happened.", null, closeOnBackgroundClick));

        player.Tap(menuTab.X, menuTab.Y, thenWait: 1);

        Assert.Equal(stillOpen, player.Popups.Length);
        Assert.False(player.CanSee("Settings"));
    }

    [Fact]
    public void APopupThatFailsOrClosesAtOnceLeavesNothingBehind()
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() =>
        {
            var scene = BaseScene.Instance!;
            // A name that is not found and a popup of the wrong type both throw, and neither may
            // leave the count of open popups raised.
            Assert.Throws<KeyNotFoundException>(() => scene.OpenPopup<Popup>("Popups/Missing"));
            Assert.Throws<InvalidOperationException>(() => scene.OpenPopup<YesNoAlertPopup>(PopupNames.ALERT_POPUP_NAME));
            scene.OpenPopup<AlertPopup>(PopupNames.ALERT_POPUP_NAME, popup =>
            {
                // The popup closes itself inside its own set-up callback, so the count must
                // already be 0 when OpenPopup returns. The later ClosePopups must not raise
                // onClose a second time.
                popup.onClose += () => heard.Add("closed");
                popup.Close();
            });
            Assert.Equal(0, scene.CurrentlyOpenedPopups);
        });
        player.Wait(0.05);
        player.ClosePopups();
        player.Wait(0.5);

        Assert.Equal(["closed"], heard);
        Assert.True(player.CanTap("Menu"));
    }

    [Fact]
    public void TheLoadingOverlayLastsAsLongAsTheFlag()
    {
        using var player = Sandbox.Start();
        player.Do(() => MultiplayerController.LoadingContent = true);
        player.Tap(10, 10, thenWait: 3);
        Assert.False(player.CanTap("Menu"));

        player.Do(() => MultiplayerController.LoadingContent = false);
        player.Wait(0.5);

        Assert.True(player.CanTap("Menu"));
    }

    [Fact]
    public void OfTwoCallsBehindTheOverlayTheLastToEndLowersIt()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            // The calls overlap and end after 1 and 3 seconds. At 2 seconds the first has ended
            // but the overlay must stay; at 4 both have ended and the menu is free. Lowering the
            // overlay at the first ending would fail the earlier check.
            MultiplayerController.WithOverlay(() => EndAfter(1)).Forget();
            MultiplayerController.WithOverlay(() => EndAfter(3)).Forget();
        });
        player.Wait(2);
        Assert.False(player.CanTap("Menu"));

        player.Wait(2);
        Assert.True(player.CanTap("Menu"));

        static async Task<bool> EndAfter(int seconds)
        {
            await Clock.Delay(seconds * 1000);
            return true;
        }
    }

    [Fact]
    public void ANewToastReplacesTheLastAndGetsItsFullTime()
    {
        using var player = Sandbox.Start();
        player.Do(() => ToastSystem.Show("First"));
        player.Wait(2);
        player.Do(() => ToastSystem.Show("Second"));
        player.Wait(0.5);
        Assert.False(player.CanSee("First"));

        // "Second" is now about 2.2 seconds old and "First" would be 4.2, so a timer left over
        // from the first toast would have hidden the second too early. At about 3.4 seconds
        // "Second" must be gone.
        player.Wait(1.7);
        Assert.True(player.CanSee("Second"));
        player.Wait(1.2);
        Assert.False(player.CanSee("Second"));
    }

    [Fact]
    public void AnUnlockPopupShowsHowFarThePlayerIsAndClosesByEscape()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            // One completed competition of the 4 required gives the text "1/4" and a bar filled to
            // 0.25 of its parent's width.
            Statistics.RecordEntered(101);
            Statistics.RecordCompleted(101, won: true, likesGathered: 5, starsReceived: 3);
            BaseUnlockFeaturePopup.Show<UnlockFeatureByCompetitionsCompletedPopup>(
                PopupNames.UNLOCK_LEVEL_REWARDS_FEATURE_POPUP_NAME,
                popup => popup.Setup(4));
        });
        player.Wait(1.5);

        player.Sees("1/4");
        var fill = player.Get(() => Stage.Find<BaseUnlockFeaturePopup>()!.Node.Descendants()
            .Where(node => node.Name == "Fill")
            .Select(node => node.Width / node.Parent!.Width)
            .Single());
        Assert.Equal(0.25f, fill, tolerance: 0.001f);

        player.Press(Key.Escape);
        player.Wait(1);
        Assert.Empty(player.Popups);
    }
}
