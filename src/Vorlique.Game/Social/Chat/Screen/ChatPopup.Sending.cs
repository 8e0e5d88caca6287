/*
 * Takes what the player types from the input field to the Outbox. Send checks the field, then the
 * filter, then the cooldown, queues a SentMessage and shows it at once as unsent; the room's
 * listener later confirms it by its key. Around that, a countdown can lock the field, and drafts
 * carry text over a lock or a closed popup. Drafts and cooldown are static and so outlast the
 * popup.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

public abstract partial class ChatPopup
{
    private const string Consequence = "Doing so might result in a chat ban.";

    /// <summary>Who pauses for longer is reading.</summary>
    private const float LongestTypingPause = 5;

    /// <summary>One limit for all rooms, so that reopening a chat does not end a cooldown.</summary>
    private static readonly CooldownTracker MessageCooldownTracker = new();

    /// <summary>What she was writing as she left each room. She finds it there when she is back.</summary>
    private static readonly Dictionary<NodePath, string> Drafts = [];

    private readonly MessageFilter filter = new(AllowedCharacters.Chat, minimumCharacters: 1, Limits.ChatMessageLength);

    /// <summary>
    /// Raised once the message is queued and shown, not when the server has it.
    /// </summary>
    public event Action? onMessageSent;

    public void Send()
    {
        // A locked field holds the countdown's own text, which must not be sent.
        if (inputField is not { Text: not "" and var text, Interactable: true } || !HasEntered || room is null)
        {
            return;
        }

        inputField.Focus();
        // A refused text does not reach the cooldown tracker, and it stays in the field to be
        // corrected.
        if (InputIsSafe(text, sending: true) is not InputRejectionReason.None and var reason)
        {
            Refuse(reason);
        }
        else if (PassesCooldown())
        {
            var message = ChatMessage.Own(text);
            // The key is made here, before sending, so that Receive can match an arriving child to
            // the view already shown instead of adding a second one.
            var sent = new SentMessage { list = ListOf(room), key = room.GetChatDatabaseReferenceToSend().NewChild().Key, message = message };
            Outbox.Add(sent);
            inputField.Text = "";
            ShowUnsent(sent);
            Messages.FollowNewest();
            SoundManager.Instance.Play(Sound.MessageAgent);
            onMessageSent?.Invoke();
        }
    }

    /// <summary>
    /// Length counts just when sending, and not for a player with a moderator role. Readers pass
    /// false, so a moderator's long message is not hidden from them.
    /// </summary>
    public InputRejectionReason InputIsSafe(string input, bool sending) =>
        filter.InputIsSafe(input, checksLength: sending && MultiplayerModerator.ModeratorRole == ModeratorRole.None);

    public void SetMessageWarningText(string text)
    {
        messageWarningText.Text = text;
        messageWarning.Active = text != "";
    }

    /// <summary>Locks the field, which counts the seconds down.</summary>
    public void DisableMessageBoxForSeconds(float seconds) => Run(CountDown(seconds));

    protected virtual void OnInputFieldValueChanged(string text)
    {
        SetMessageWarningText("");
        sendButton.Interactable = text != "" && inputField.Interactable;
        typingPause = 0;
    }

    /// <summary>
    /// Keys a, b and c give a/b/c. Enter compares this string with the list of each waiting message
    /// to find those of its room.
    /// </summary>
    private static string ListOf(ChatRoom room) => string.Join('/', room.GetChatDatabaseReferenceToSend().Path.Keys);

    private void ShowUnsent(SentMessage sent)
    {
        // The key has to be there before the view is looked up by it. Without a view the message
        // is still queued.
        sent.message.Key = sent.key;
        DisplayChatMessage(sent.message)?.ReceivedOnServer(false);
    }

    private bool PassesCooldown()
    {
        var secondsLeft = MessageCooldownTracker.CheckCooldown(Clock.RealTime);
        if (secondsLeft > 0)
        {
            DisableMessageBoxForSeconds((float)secondsLeft);
        }

        return secondsLeft == 0;
    }

    /// <summary>
    /// Profanity and links bring up a dialog; other reasons give a line in place, which the next
    /// edit clears.
    /// </summary>
    private void Refuse(InputRejectionReason reason)
    {
        switch (reason)
        {
            case InputRejectionReason.Profanity:
                AlertPopup.Show("WARNING", $"We detected that you tried sending a message containing profane language. {Consequence}");
                break;
            case InputRejectionReason.WebLink:
                AlertPopup.Show("WARNING", $"We detected that you tried sending a web link, banned domain or similar. {Consequence}");
                break;
            default:
                SetMessageWarningText(reason switch
                {
                    InputRejectionReason.TooShort => "Message too short",
                    InputRejectionReason.TooLong => "Message too long",
                    _ => "Message contains unsupported symbols",
                });
                break;
        }
    }

    private IEnumerable<Wait> CountDown(float seconds)
    {
        // The draft is kept before the lock because KeepDraft skips a locked field; likewise the
        // field is emptied and unlocked before PutDraftBack. With 2.3 seconds left the text says
        // 3.
        KeepDraft();
        inputField.Interactable = false;
        for (; seconds > 0; seconds -= Clock.Delta)
        {
            inputField.Text = FormattableString.Invariant($"No spamming! Wait {MathF.Ceiling(seconds)} seconds");
            yield return Wait.Frame;
        }

        inputField.Text = "";
        inputField.Interactable = true;
        PutDraftBack();
        TakeKeys();
    }

    private void KeepDraft()
    {
        // Skipping a locked field keeps the countdown's text from replacing the draft saved when
        // the lock began. Once HasEntered is true, room is set.
        if (HasEntered && inputField is { Interactable: true, Text: not "" and var draft })
        {
            Drafts[room!.PlaceOfLocalPlayer] = draft;
        }
    }

    /// <summary>As soon as she is in the room and may write.</summary>
    private void PutDraftBack()
    {
        // Enter and CountDown both call this, since either may finish last. The draft is taken out
        // as it is put back, and its pause starts at the limit, so it does not count as typing
        // until she edits it.
        if (HasEntered && inputField is { Interactable: true, Text: "" } && Drafts.Remove(room!.PlaceOfLocalPlayer, out var draft))
        {
            (inputField.Text, typingPause) = (draft, LongestTypingPause);
        }
    }

    private void OnPopupOpenedStateChanged(Popup popup, bool open)
    {
        if (popup is not LoadingPopup)
        {
            TakeKeys();
        }
    }

    /// <summary>The field has the keyboard whenever no dialog lies over it.</summary>
    private void TakeKeys()
    {
        // The chat itself is one popup and a LoadingPopup a second. Two open popups therefore blur
        // the field, unless one of them is the LoadingPopup. Without a scene the comparison is
        // false, and the field takes focus.
        if (BaseScene.Instance?.CurrentlyOpenedPopups > (BaseScene.Shows<LoadingPopup>() ? 2 : 1))
        {
            inputField.Blur();
        }
        else
        {
            inputField.Focus();
        }
    }
}
