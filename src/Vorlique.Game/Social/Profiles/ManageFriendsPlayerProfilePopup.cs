/*
 * Shows a profile card with a text and a single button that runs an optional action and closes the
 * popup. Open leads to Setup, which fills the card, passes on a changed name or icon and stores
 * the action for ConfirmButtonClicked. Without a current scene Open does nothing.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>A player's profile over a question or a piece of news, and one button.</summary>
public sealed class ManageFriendsPlayerProfilePopup : PlayerBaseProfilePopup
{
    private Label descriptionText = null!;
    private Label confirmButtonText = null!;
    private Action? onConfirmButtonClicked;

    /// <summary>
    /// A tap on the background doesn't close this popup; the button and the corner close do.
    /// </summary>
    public static void Open(BasePlayerProfile profile, string description, string button, Action? onConfirm = null) =>
        BaseScene.Instance?.OpenPopup<ManageFriendsPlayerProfilePopup>(
            PopupNames.MANAGE_FRIENDS_PLAYER_PROFILE_POPUP_NAME,
            popup => popup.Setup(profile, description, button, onConfirm),
            closeOnBackgroundClick: false);

    public static Node Build()
    {
        var popup = new ManageFriendsPlayerProfilePopup();
        return popup.BuildProfile(
            Kit.Paragraph(out popup.descriptionText),
            Kit.MainButton("", popup.ConfirmButtonClicked).Named("Confirm").Bind(out popup.confirmButtonText));
    }

    public void Setup(BasePlayerProfile baseProfile, string description, string button, Action? onConfirm)
    {
        Setup(baseProfile);
        // The profile may be newer than the cached face, so a difference is passed on. A player
        // who isn't in the cache is left out of it.
        if (PlayerProfiles.GetCachedBarebonesPlayerProfile(baseProfile.UID) is { } known && !known.Equals(baseProfile.barebones))
        {
            PlayerFriends.UpdateBarebonesPlayerProfile(baseProfile.UID, baseProfile.barebones);
        }

        (descriptionText.Text, descriptionText.Node.Active) = (description, description != "");
        (confirmButtonText.Text, onConfirmButtonClicked) = (button, onConfirm);
    }

    private void ConfirmButtonClicked()
    {
        onConfirmButtonClicked?.Invoke();
        // Cleared so that another tap before the popup is gone finds nothing to run.
        onConfirmButtonClicked = null;
        Close();
    }
}
