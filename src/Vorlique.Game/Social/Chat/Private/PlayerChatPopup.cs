/*
 * Puts the chat screen on the private room with one other player. Setup notes her id, shows her
 * cached profile, ties the inherited screen to the room from PlayerChat and fetches her profile
 * for a fresher header. Once the room is entered, each frame clears her unread marker.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The private room with one player. It closes when their friendship ends.</summary>
public sealed class PlayerChatPopup : ChatPopup
{
    private Image portrait = null!;

    public string FocusedPlayerUID { get; private set; } = "";

    public static Node Build()
    {
        var popup = new PlayerChatPopup();
        return popup.Build(
            Kit.Portrait(PictureSize).Bind(out popup.portrait),
            () => new ForeignChatMessageView(profilePopupName: null).Build(),
            "Say hello! This chat is for the two of you.");
    }

    public void Setup(string playerUID)
    {
        // Comes first, since the header, the presence line and the clearing of unread markers all
        // go by this id.
        FocusedPlayerUID = playerUID;
        Show(PlayerProfiles.GetCachedBarebonesPlayerProfile(playerUID) ?? new() { username = "" });
        Setup(PlayerChat.RoomWith(playerUID));
        ShowCurrentFace().InBackground();
    }

    protected override string DescribePresence() => PlayerConnected(FocusedPlayerUID) ? "<b>In the chat now</b>" : "Private chat";

    protected override void OnConfirmedFriendStatusChanged(string friendUID, bool added)
    {
        if (!added && friendUID == FocusedPlayerUID)
        {
            Close();
        }
    }

    /// <summary>A minimised game has no frames, so what arrives then is unread until she is back.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (HasEntered)
        {
            // Does nothing unless she counts as unread. A ReadMessages waiting in the Outbox
            // already hides its marker, so repeated frames do not pile up entries.
            PlayerChat.RemoveUnreadMessageIndicatorFromPlayer(FocusedPlayerUID);
        }
    }

    private async Task ShowCurrentFace()
    {
        // The popup may be gone by the time the profile arrives.
        if (await PlayerProfiles.GetBasePlayerProfileAsync(FocusedPlayerUID) is { } profile && this.Exists())
        {
            Show(profile.barebones);
        }
    }

    private void Show(BarebonesPlayerProfile face) =>
        (Title, portrait.Picture) = (face.username, PlayerIcon.AllIcons.GetSpriteByID(face.iconID));
}
