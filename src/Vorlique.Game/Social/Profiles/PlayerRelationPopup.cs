/*
 * Builds the friend, answer and block controls on another player's profile and keeps them in step
 * with the relation. A subclass lays them out through BuildDialog, which fills the control fields;
 * Setup must come after it, because ShowRelation uses those fields at once. Taps go through Act to
 * a task behind the loading overlay. The tasks do not switch the controls over themselves:
 * ShowRelation runs from Setup and from the three status events, and a watch on the outgoing
 * request sets the send button's text.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The profile of a player met in a chat or a club, who can be asked to be a friend, answered, blocked or unblocked.</summary>
public abstract class PlayerRelationPopup : PlayerBaseProfilePopup
{
    private Button sendFriendRequestButton = null!;
    private Label sendFriendRequestButtonText = null!;
    private Node acceptCancelFriendRequestButtonGroup = null!;
    private Node blockPlayerButton = null!;
    private Label blockButtonText = null!;

    protected string FocusedUID => FocusedBasePlayerProfile.UID;

    /// <param name="onOnlineStatusChanged">For the opener to call when the player comes or goes.</param>
    public virtual void Setup(BasePlayerProfile baseProfile, bool online, out Action<bool> onOnlineStatusChanged)
    {
        // FocusedUID is read from here on, so the focused profile has to be in place before
        // ShowRelation and the request lookup below.
        Setup(baseProfile);
        ShowOnline(online);
        onOnlineStatusChanged = ShowOnline;
        ShowRelation();

        this.Listen(EventManager.OnConfirmedFriendStatusChanged, (_, _) => ShowRelation());
        this.Listen(EventManager.OnPendingFriendStatusChanged, (_, _) => ShowRelation());
        this.Listen(EventManager.OnBlockedPlayerStatusChanged, (_, _) => ShowRelation());
        this.Listen(EventManager.OnPopupOpenedStateChanged, CloseWithChat);
        // The reference is bound to the player focused now. While a request exists the button
        // reads "Request sent" and is disabled; without one, null restores "Add friend". Handing
        // Dispose to WhenDisabled ends the watch with the popup.
        var ownRequest = PlayerFriends.GetForeignPlayerFriendRequestReference(FocusedUID);
        WhenDisabled(ownRequest.Watch(request => ShowWhyNotToSend(request.Exists ? "Request sent" : null)).Dispose);
    }

    /// <summary>The dialog, with this popup on it. Further controls share the last row with the block button.</summary>
    protected Node BuildDialog(params IEnumerable<Node?> controls) => BuildProfile(
        Kit.MainButton("Add friend", () => Act(SendRequest), Icons.AddFriend)
            .Bind(out sendFriendRequestButton)
            .Bind(out sendFriendRequestButtonText),
        Kit.Column(
                16,
                Kit.Paragraph("Wants to be your friend"),
                Kit.EvenRow(Kit.QuietButton("Decline", () => Act(Decline)), Kit.MainButton("Accept", () => Act(Accept))))
            .As(out acceptCancelFriendRequestButtonGroup),
        Kit.EvenRow([
            Kit.QuietButton("Block", () => Act(ToggleBlock), Icons.Block).Compact().As(out blockPlayerButton).Bind(out blockButtonText),
            .. controls]).Spaced(16));

    /// <summary>Runs a control's action, unless another is under way behind the loading overlay.</summary>
    protected static void Act(Func<Task> action)
    {
        // A tap during loading is dropped, not queued.
        if (!MultiplayerController.LoadingContent)
        {
            action().Forget();
        }
    }

    private void CloseWithChat(Popup popup, bool open)
    {
        // Only the closing of a chat takes the profile with it; opening one leaves it alone.
        if (popup is ChatPopup && !open)
        {
            Close();
        }
    }

    private void ShowRelation()
    {
        // A friend sees none of these controls, so blocking is not offered for one. A stranger who
        // has asked gets Accept and Decline in place of the send button, and a blocked one who has
        // not asked gets Unblock alone. A house player can be neither asked nor blocked here.
        var isFriend = PlayerFriends.IsFriend(FocusedUID);
        var hasAsked = PlayerFriends.IsPendingFriend(FocusedUID);
        var isBlocked = PlayerFriends.IsPlayerBlocked(FocusedUID);
        var isStranger = !isFriend && !PlayerProfiles.IsHousePlayer(FocusedUID);
        sendFriendRequestButton.Node.Active = isStranger && !hasAsked && !isBlocked;
        acceptCancelFriendRequestButtonGroup.Active = !isFriend && hasAsked;
        blockPlayerButton.Active = isStranger;
        blockButtonText.Text = isBlocked ? "Unblock" : "Block";
    }

    /// <summary>
    /// Sets the text and whether the button reacts, while ShowRelation alone decides whether it is
    /// visible. A null reason means that sending is possible.
    /// </summary>
    private void ShowWhyNotToSend(string? reason)
    {
        // SendRequest comes here after an await, by which time the popup may be gone.
        if (this.Exists())
        {
            (sendFriendRequestButtonText.Text, sendFriendRequestButton.Interactable) = (reason ?? "Add friend", reason is null);
        }
    }

    private async Task SendRequest()
    {
        var status = await MultiplayerController.WithOverlay(() => PlayerFriends.SendFriendRequestAsync(FocusedUID));
        // Success writes nothing, as the watch from Setup shows the sent request. Any other status
        // disables the button and gives the reason on it.
        if (status != RequestStatus.Success)
        {
            ShowWhyNotToSend(status switch
            {
                RequestStatus.LimitReached => "Friend limit reached",
                RequestStatus.Waiting => "Goes out when online",
                _ => "Can't send friend request",
            });
        }
    }

    private async Task Accept() =>
        FriendAlerts.ExplainAccepting(await MultiplayerController.WithOverlay(() => PlayerFriends.AcceptFriendRequestAsync(FocusedUID)));

    private async Task Decline()
    {
        var status = await MultiplayerController.WithOverlay(() => PlayerFriends.DeclineFriendRequestAsync(FocusedUID));
        // Waiting counts as done here, so only the remaining statuses raise the alert.
        if (status is not (RequestStatus.Success or RequestStatus.Waiting))
        {
            AlertPopup.Show("Oops!", "Could not decline friend request. Try again later");
        }
    }

    private async Task ToggleBlock()
    {
        // Read before the await, because the call may change the answer and the first case below
        // needs to know what was asked for.
        var block = !PlayerFriends.IsPlayerBlocked(FocusedUID);
        switch (await MultiplayerController.WithOverlay(() => PlayerFriends.BlockPlayer(FocusedBasePlayerProfile.barebones, block)))
        {
            // Closes after a block only. A successful unblock matches no case and leaves the
            // profile open.
            case PlayerBlockFailureReason.None when block && this.Exists():
                Close();
                break;
            case PlayerBlockFailureReason.LimitReached:
                AlertPopup.Show("Oops!", "You've blocked too many players already. Unblock some to be able to block others.");
                break;
            case PlayerBlockFailureReason.Failed:
                AlertPopup.Show("Oops!", "Something went wrong and the action you tried to make failed.");
                break;
        }
    }
}
