/*
 * Shows another player's message beside a face that can open her profile. Build comes first, since
 * Setup and the status setters change parts that it makes. A tap goes through
 * OpenPlayerOptionsPopup, which loads the profile and opens the popup; from then on
 * SetOnlineStatus updates both the face and the popup, until the popup closes or the view is set
 * up for another message.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>Another player's message, on the left. Her face shows whether she is in the room, and may open her profile.</summary>
/// <param name="profilePopupName">The popup that a tap on the face opens; null for a face that takes no taps.</param>
public class ForeignChatMessageView(string? profilePopupName) : ChatMessageView(Theme.White, Theme.Ink)
{
    private Node face = null!;
    /// <summary>
    /// Stays null when there is no popup to open.
    /// </summary>
    private Button? playerOptionsButton;
    private Node playerOptionsButtonVisual = null!;
    private PlayerOnlineIndicator onlineStatusIndicator = null!;
    /// <summary>
    /// Kept so that a popup opened later can start with the present status.
    /// </summary>
    private bool online;
    private Action<bool>? popupPlayerOnlineIndicatorCallback;

    /// <summary>
    /// Senders with a moderator role and senders without a UID have no profile to open from here,
    /// whatever the popup name.
    /// </summary>
    private bool OffersProfile => profilePopupName is not null && ChatMessage.sender is { UID: not "", role: ModeratorRole.None };

    public Node Build()
    {
        face = Kit.Portrait(Theme.TapSize).Holding(
            Kit.Emblem(Icons.Plus, 40, Theme.White, Theme.DeepLilac)
                .Bordered(Theme.White)
                .At(Anchor.TopRight, 8, 4)
                .As(out playerOptionsButtonVisual),
            PlayerOnlineIndicator.Build(out onlineStatusIndicator));
        if (profilePopupName is not null)
        {
            playerOptionsButton = face.Tappable(OpenPlayerOptionsPopup).Get<Button>();
        }

        return Build(Anchor.TopLeft, face);
    }

    public override void Setup(ChatMessage message, bool messageOnly, Action<ChatMessage>? onMessageRemoveAction)
    {
        base.Setup(message, messageOnly, onMessageRemoveAction);
        // A popup may still be open for the previous sender; dropping the callback keeps the next
        // sender's status from reaching it.
        popupPlayerOnlineIndicatorCallback = null;
        MakeOptionsButtonClickable(true);
    }

    public override void RefreshBarebonesInfo()
    {
        base.RefreshBarebonesInfo();
        face.Name = $"Face of {Name}";
    }

    /// <summary>A stranger's face carries a small invitation to get to know her.</summary>
    public void SetFriendStatus(bool value) => playerOptionsButtonVisual.Active = OffersProfile && !value;

    public void SetOnlineStatus(bool value)
    {
        online = value;
        onlineStatusIndicator.SetOnlineStatus(value);
        popupPlayerOnlineIndicatorCallback?.Invoke(value);
    }

    /// <summary>
    /// Asking for a clickable face is not enough: it stays off for a sender whose profile is not
    /// offered. Without a button nothing happens.
    /// </summary>
    public void MakeOptionsButtonClickable(bool clickable) => playerOptionsButton?.Enabled = clickable && OffersProfile;

    public void OpenPlayerOptionsPopup()
    {
        if (OffersProfile && !MultiplayerController.LoadingContent)
        {
            // The UID is passed on now, because the view may show another sender's message by the
            // time the profile arrives.
            OpenPlayerOptionsPopupAsync(ChatMessage.sender.UID).Forget();
        }
    }

    private async Task OpenPlayerOptionsPopupAsync(string uid)
    {
        var profile = await MultiplayerController.WithOverlay(PlayerProfiles.GetBasePlayerProfileAsync(uid).OrDefault);
        if (!this.Exists())
        {
            return;
        }

        // A failed load and a missing player both end as null here, which is why the alert names
        // both.
        if (profile is null)
        {
            AlertPopup.Show("OOPS!", "Either something went wrong or this player no longer exists.");
            return;
        }

        // The name cannot be null here, as OffersProfile was checked before the load began.
        BaseScene.Instance?.OpenPopup<PlayerRelationPopup>(profilePopupName!, Prepare, closeOnBackgroundClick: false);

        void Prepare(PlayerRelationPopup popup)
        {
            popup.Setup(profile, online, out popupPlayerOnlineIndicatorCallback);
            // A closed popup must get no more status changes.
            popup.onClose += () => popupPlayerOnlineIndicatorCallback = null;
        }
    }
}
