/*
 * Shows the chat of one city and closes it when the player has not typed for MAX_AFK_TIME seconds.
 * Build makes the parts, with the report bar hidden, and Setup must follow to give them a city and
 * a room. For a report, SetupChatForReportingMessagesState trades the input bar for the report bar
 * and leaves one player's messages to tap; RestoreChatFromReportingMessagesState, which Cancel
 * also calls, brings the ordinary chat back.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>A city's room. It gives up the place of a player who stops typing, and lets her pick a message to report.</summary>
public sealed class CityChatPopup : ChatPopup
{
    private const float MAX_AFK_TIME = 300;

    /// <summary>With no more seconds left than these, a player who returns to the game is not put back into the room.</summary>
    private const float LastMoments = 5;

    private Image landmark = null!;
    private Node reportBar = null!;
    /// <summary>
    /// Seconds since the text in the input field last changed. Reading or scrolling does not reset
    /// it.
    /// </summary>
    private float afkTimer;

    public static Node Build()
    {
        var popup = new CityChatPopup();
        return popup.Build(
            Kit.Art(null).Square(PictureSize).Bind(out popup.landmark),
            () => new ForeignCityChatMessageView().Build(),
            "Say hello! Everyone who opens this city's chat can read it.",
            Kit.Row(
                    Kit.Emblem(Icons.Flag, Theme.TapSize),
                    Kit.Text("Tap the message to report", Theme.Strong).AlignedLeft().Flexible(),
                    Kit.QuietButton("Cancel", popup.RestoreChatFromReportingMessagesState))
                .As(out popup.reportBar)
                .Hidden());
    }

    public void Setup(CityObject city)
    {
        (Title, landmark.Picture) = ($"{city.Name.ToUpperInvariant()} CHAT", city.Icon);
        Setup(CityChat.RoomOf(city));
    }

    /// <summary>Shows one player's messages only, and hands over the first that is tapped.</summary>
    public void SetupChatForReportingMessagesState(string playerUID, Action<ChatMessage>? onMessageSelected)
    {
        ShowInputBar(false);
        reportBar.Active = true;
        Messages.ShowIncomingMessages = false;
        foreach (var view in Messages.Views)
        {
            // Removed messages are left out, as their text is no longer shown and could not be
            // judged.
            view.Node.Active = view.ChatMessage.sender.UID == playerUID && !view.Removed;
            if (view.Node.Active)
            {
                (view as ForeignCityChatMessageView)?.MakeChatMessageClickable(Pick);
            }
        }

        Messages.JumpToNewest();

        // The callback is cleared before it is called, so a second tap, even one during the call,
        // delivers nothing.
        void Pick(ChatMessage message)
        {
            var deliver = onMessageSelected;
            onMessageSelected = null;
            deliver?.Invoke(message);
        }
    }

    public void RestoreChatFromReportingMessagesState()
    {
        // A caller may hold on to the popup after it has closed, so a late call must do nothing.
        if (!this.Exists())
        {
            return;
        }

        foreach (var view in Messages.Views.OfType<ForeignCityChatMessageView>())
        {
            view.MakeChatMessageClickable(null);
        }

        reportBar.Active = false;
        ShowInputBar(true);
        Messages.ShowAllMessages();
    }

    protected override bool CanShowMessage(ChatMessage message) => !PlayerFriends.IsPlayerBlocked(message.sender.UID);

    protected override void OnInputFieldValueChanged(string text)
    {
        base.OnInputFieldValueChanged(text);
        afkTimer = 0;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        afkTimer += Clock.Delta;
        // Without the test of Closing, the alert would be shown again on each frame that the popup
        // takes to close.
        if (afkTimer >= MAX_AFK_TIME && !Closing)
        {
            Close();
            AlertPopup.Show("Oops!", "You have been disconnected from the chat due to inactivity.");
        }
    }

    protected override void OnPause(bool paused)
    {
        // With 300 and 5, a player who returns at 295 seconds or more finds the room closed,
        // without the alert. One who returns at 294 stays and has six seconds left to type.
        if (!paused && afkTimer >= MAX_AFK_TIME - LastMoments)
        {
            Close();
        }

        base.OnPause(paused);
    }
}
