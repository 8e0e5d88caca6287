/*
 * Adds a report and a ban button to the relation popup. Reporting hands over to the open city
 * chat, where a message is picked, then to the reason popup, and ends in an alert with the
 * outcome. The ban button appears only if a moderator role is held when Setup runs. From then on a
 * watch on the player's ban entry keeps the caption and the banned flag current, and that flag
 * decides whether a tap lifts the ban or asks for a reason.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>The profile of a player met in a city's chat, who can also be reported and, by a moderator, banned.</summary>
public sealed class ChatPlayerProfilePopup : PlayerRelationPopup
{
    private Node banButton = null!;
    private Label banButtonText = null!;
    private bool banned;

    public static Node Build()
    {
        var popup = new ChatPlayerProfilePopup();
        return popup.BuildDialog(
            Kit.QuietButton("Report", popup.ReportPlayerButtonClicked, Icons.Flag).Compact(),
            Kit.OtherButton("Ban", popup.BanPlayerButtonClicked, Icons.Shield)
                .Compact()
                .Bind(out popup.banButtonText)
                .As(out popup.banButton)
                .Hidden());
    }

    public override void Setup(BasePlayerProfile baseProfile, bool online, out Action<bool> onOnlineStatusChanged)
    {
        base.Setup(baseProfile, online, out onOnlineStatusChanged);
        if (MultiplayerModerator.ModeratorRole != ModeratorRole.None)
        {
            banButton.Active = true;
            // The watch ends when the popup is disabled, so that later changes don't reach its
            // controls.
            WhenDisabled(CityChat.GetPlayerBannedReference(FocusedUID).Watch(ban => ShowBan(ban.Exists)).Dispose);
        }
    }

    /// <summary>
    /// Uses nothing of this popup, since ReportPlayerButtonClicked closes it once the chat has
    /// taken over.
    /// </summary>
    private static async Task Report(ChatMessage message, PlayerChatOffense reason)
    {
        var outcome = await PlayerFeedback.SendReportAsync(message, reason);
        // Connection and Other share the last arm, so an outdated build or a refused report reads
        // as a plain failure.
        var (title, text) = outcome switch
        {
            ReportPlayerMessageFailureReason.None => ("SUCCESS", "Player reported successfully."),
            ReportPlayerMessageFailureReason.Waiting => ("NO CONNECTION", "Your report goes out as soon as you are online."),
            ReportPlayerMessageFailureReason.AlreadyReported => ("FAILURE", "You have already reported this message."),
            ReportPlayerMessageFailureReason.TooManyReports => ("FAILURE", "You have reported too many messages recently."),
            _ => ("FAILURE", "Failed to report player."),
        };
        AlertPopup.Show(title, text);
    }

    private void ReportPlayerButtonClicked()
    {
        // Without an open city chat there is no message to pick, and the tap does nothing.
        if (BaseScene.Instance?.GetActivePopupOfType<CityChatPopup>() is { } chat)
        {
            chat.SetupChatForReportingMessagesState(FocusedUID, AskForReason);
            Close();
        }

        void AskForReason(ChatMessage message) => PlayerOffenseReasonSelectionPopup.Open(
            reason =>
            {
                // Whichever way the reason popup closes, the chat must leave its reporting state:
                // here after a choice, and through the last argument on a cancel.
                chat.RestoreChatFromReportingMessagesState();
                Report(message, reason).Forget();
            },
            chat.RestoreChatFromReportingMessagesState);
    }

    /// <summary>
    /// Called by the watch and not by Ban, so the caption and the flag follow what the database
    /// holds, including a ban set by another moderator.
    /// </summary>
    private void ShowBan(bool exists) => (banned, banButtonText.Text) = (exists, exists ? "Unban" : "Ban");

    private void BanPlayerButtonClicked()
    {
        if (banned)
        {
            // None as the reason lifts the ban, so no reason is asked for.
            Act(() => Ban(PlayerChatOffense.None));
        }
        else
        {
            PlayerOffenseReasonSelectionPopup.Open(reason => Act(() => Ban(reason)));
        }
    }

    private async Task Ban(PlayerChatOffense reason)
    {
        if (await MultiplayerController.WithOverlay(() => CityChat.SetPlayerBannedStatusAsync(FocusedUID, reason)))
        {
            AlertPopup.Show("Success", "Operation completed successfully!");
        }
        else
        {
            AlertPopup.Show("Oops!", "Something went wrong when performing this operation.");
        }
    }
}
