/*
 * Supplies the gallery pages for the game's general screens, such as loading, alerts, toasts,
 * unlock popups, notifications and settings. Most are GalleryPage.Of entries, where one action
 * inside the game opens the screen and nothing else is needed. Pages that must tap or scroll
 * afterwards take the player itself, and the two loading pages have no steps at all and differ
 * only in when the picture is taken.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class FrameGallery : IGallery
{
    /// <summary>
    /// The player must not wait for loading to finish, or the loading scene would be gone before
    /// its pictures are taken at 0.2 and 2 seconds.
    /// </summary>
    private static readonly PlayerOptions Offline = new() { StartsOffline = true, WaitsForLoading = false };

    public IEnumerable<GalleryPage> Pages =>
    [
        new("LoadingScene-logo", _ => { }) { Options = Offline, Seconds = 0.2 },
        new("LoadingScene", _ => { }) { Options = Offline, Seconds = 2 },
        GalleryPage.Of("BlankScene", () => Scenes.Load(SceneNames.BLANK_SCENE_NAME)),
        GalleryPage.Of(
            "AlertPopup", () => AlertPopup.Show("Oops!", "You need to unlock and go to Chicago to be able to change your avatar.")),
        GalleryPage.Of("AlertPopup-tall", ShowTallAlert),
        GalleryPage.Of("YesNoAlertPopup", () => YesNoAlertPopup.Ask("Sign out?", "Your progress is saved to your account first.", null)),
        GalleryPage.Of("YesNoTopDownAlertPopup", () => YesNoAlertPopup.Ask(
            "Leave voting?",
            "You only earn the reward if you finish the round.",
            onYes: null,
            yes: "Keep voting",
            no: "Leave without it",
            stacked: true)),
        GalleryPage.Of("LoadingPopup", () => MultiplayerController.LoadingContent = true),
        GalleryPage.Of("ToastMessagePrefab", () => ToastSystem.Show("Signed in!")),
        GalleryPage.Of("ToastMessagePrefab-long", () => ToastSystem.Show("This item is a reward. Win the Denim Party to wear it!")),
        GalleryPage.Of("UnlockVotingPopup", () => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_VOTING_FEATURE_POPUP_NAME)),
        GalleryPage.Of("UnlockRoomPopup", () => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_ROOM_POPUP_NAME)),
        GalleryPage.Of("UnlockWheelOfFortunePopup", () => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_WHEEL_OF_FORTUNE_POPUP_NAME)),
        GalleryPage.Of("UnlockLevelRewardsPopup", () => BaseUnlockFeaturePopup.Show<UnlockFeatureByCompetitionsCompletedPopup>(
            PopupNames.UNLOCK_LEVEL_REWARDS_FEATURE_POPUP_NAME,
            popup => popup.Setup(2))),
        GalleryPage.Of("Notifications", ScheduleNotices),
        GalleryPage.Of("ContextualMenu", EventManager.RequestToggleContextualMenu),
        new("ReviewSheet", player =>
        {
            player.Do(AppReviewPopup.Show);
            // The star exists only once the review sheet is open, so Show has to run first.
            player.Tap("#Star4");
        }),
        GalleryPage.Of("SettingsPopup", SettingsPopup.Open),
        new("SettingsPopup-end", player =>
        {
            player.Do(SettingsPopup.Open);
            // The end of the list is reached through this label, not by a distance, so renaming
            // the entry means changing it here too.
            player.ScrollTo("Contact support");
        }),
    ];

    /// <summary>
    /// Opens the popup through OpenPopup because its callback can also set the height and the close
    /// button, which the plain AlertPopup page leaves alone.
    /// </summary>
    private static void ShowTallAlert() => BaseScene.Instance!.OpenPopup<AlertPopup>(PopupNames.ALERT_POPUP_NAME, popup =>
    {
        popup.SetTitle("Error");
        popup.SetText("Could not save progress to server, sign out was cancelled.");
        popup.SetHeight(800);
        popup.DisplayClosePopupButton(true);
    });

    private static void ScheduleNotices()
    {
        // Both notices are scheduled for the present moment, so they are already due during the
        // default 1.5 seconds before the picture.
        Notifications.ScheduleActionableNotification("Welcome to Ottawa!", "Your flight has landed.", Clock.Now, null, "arrival");
        Notifications.ScheduleActionableNotification(
            "An exclusive reward", "Enter the Denim Party today to win a jacket that no shop sells.", Clock.Now, null, "reward");
    }
}
