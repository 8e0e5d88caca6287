/*
 * Runs the player's stay in a chat room. Setup starts Enter, which loads the last messages under
 * an overlay, then watches presence and the typing count, subscribes her and shows her messages
 * still waiting in the Outbox. After that, events from the follower add, confirm or mark views,
 * and OnFrame reports whether she is typing. Close and OnDisable both go through Leave, which
 * undoes this. The follower field doubles as a token: code resuming after an await goes on only
 * while its own feed is still there.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>The screen of every kind of chat: it loads a room's last messages, follows the room, and keeps the player in it.</summary>
public abstract partial class ChatPopup : Popup
{
    public const string Unavailable = "Chat service is unavailable";

    private const int InitialMessagesToLoad = 10;

    private readonly HashSet<string> connectedPlayerUIDS = [];
    /// <summary>
    /// Set by the first Setup and kept after Leave, so HasEntered tells whether she is inside, not
    /// this field.
    /// </summary>
    private ChatRoom? room;
    private ListFollower? follower;
    private IDisposable[] listeners = [];
    /// <summary>
    /// The backend's total, which can include the player herself; OnFrame allows for that.
    /// </summary>
    private int cachedWritingCount;

    /// <summary>For how many seconds she has not changed what is in the field.</summary>
    private float typingPause;

    /// <summary>She is in the room, and sees its messages.</summary>
    protected bool HasEntered { get; private set; }

    public int GetConnectedPlayerCount() => connectedPlayerUIDS.Count;

    public bool PlayerConnected(string uid) => connectedPlayerUIDS.Contains(uid);

    public static bool CanOpen() => !BaseScene.Shows<ChatPopup>() && !MultiplayerController.LoadingContent && !Transition.InTransition;

    /// <summary>Opens a chat screen in place of all other popups, if one may open now.</summary>
    public static void Open<T>(string popupName, Action<T> setup)
        where T : ChatPopup
    {
        // Checked before anything is closed, so a refused call leaves the open popups as they are.
        if (CanOpen())
        {
            BaseScene.Instance?.CloseAllPopups();
            BaseScene.Instance?.OpenPopup(popupName, setup, darkenBackground: false, fullscreenBlock: false, closeOnBackgroundClick: false);
        }
    }

    /// <summary>Leaves the open room, if there is one, while the player is still signed in.</summary>
    public static void CloseAny() => BaseScene.Instance?.GetActivePopupOfType<ChatPopup>()?.Close();

    public override void Close()
    {
        // Leaves before the popup closes, while the field can still be read for a draft. When
        // OnDisable calls Leave again, HasEntered is already false and nothing is undone twice.
        Leave();
        base.Close();
    }

    /// <summary>Asks the room to delete a message, which only a moderator may.</summary>
    public void Remove(ChatMessage message) =>
        room?.GetChatDatabaseReferenceToListen().Child(message.Key).Once().RemoveAsync().InBackground();

    /// <summary>Marks a message that the backend has refused. False when it is not of this room.</summary>
    public bool ShowAsLost(SentMessage sent)
    {
        // The open chat may be another room than the refused message's. Then no view has its key,
        // and SentMessage posts an announcement instead.
        var view = Messages.Find(sent.key);
        view?.ShowAsLost();
        return view is not null;
    }

    /// <summary>Ties the screen to its room, once.</summary>
    protected void Setup(ChatRoom chatRoom)
    {
        // Later calls are ignored, so a popup stays with its first room.
        if (room is null)
        {
            room = chatRoom;
            Enter(chatRoom).Forget();
        }
    }

    protected virtual bool CanShowMessage(ChatMessage message) => true;

    /// <summary>A view from one of the screen's pools.</summary>
    protected virtual ChatMessageView TakeView(ChatMessage message) =>
        (message.IsOwn ? localMessageViewPool : foreignMessageViewPool).GetObject().Get<ChatMessageView>()!;

    /// <summary>The line under the title, as markup.</summary>
    protected virtual string DescribePresence() => FormattableString.Invariant($"In the room: <b>{GetConnectedPlayerCount()}</b>");

    protected virtual void OnConfirmedFriendStatusChanged(string friendUID, bool added)
    {
        foreach (var view in Messages.From(friendUID).OfType<ForeignChatMessageView>())
        {
            view.SetFriendStatus(added);
        }
    }

    protected override void OnWake()
    {
        Notifications.Instance?.Hide();
        // Called for its effect, not its result: a cooldown still running from another room locks
        // the field from the start.
        PassesCooldown();
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnConfirmedFriendStatusChanged, OnConfirmedFriendStatusChanged);
        this.Listen(EventManager.OnPopupOpenedStateChanged, OnPopupOpenedStateChanged);
        this.Listen(EventManager.OnModeratorRoleChanged, () => Messages.Views.ToList().ForEach(view => view.SetupModeratorRole()));
    }

    protected override void OnFrame()
    {
        DetermineKeyboardState();
        typingPause += Clock.Delta;
        if (HasEntered)
        {
            // Text left alone for 5 seconds no longer counts as typing. ChatRoom ignores a value
            // that it already wants, so calling this each frame writes just the changes.
            room?.SetAsWriting(sendButton.Interactable && typingPause < LongestTypingPause);
        }

        // While her own entry is changing, nobody can tell whether the count includes her, so the
        // indicator stays as it is. When she is counted, a total of 1 is herself and it takes 2 to
        // show the indicator; when she is not, 1 is enough.
        if (room?.WasPreviouslyWriting is { } counted)
        {
            currentlyWritingIndicator.Active = cachedWritingCount > (counted ? 1 : 0);
        }
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            // No frames run while the game is minimised, so OnFrame could not end her typing. Her
            // subscription stays.
            room?.SetAsWriting(false);
        }
        else
        {
            // The connection may have ended during the pause and taken her entries along.
            room?.RenewPresence();
        }
    }

    protected override void OnDisable() => Leave();

    private async Task Enter(ChatRoom chatRoom)
    {
        // The local copy lets this call see, after the await, whether Leave has cleared the field.
        var feed = follower = chatRoom.GetChatDatabaseReferenceToListen().OrderByChild("ts").LimitToLast(InitialMessagesToLoad).Follow();
        feed.ChildAdded += OnMessageAdded;
        feed.ChildRemoved += OnMessageRemoved;
        var loaded = await MultiplayerController.WithOverlay(() => LoadPreviousMessages(feed).Succeeds());
        // She left during the load. This comes before the check for failure, so no error appears
        // for a chat that she has closed.
        if (follower != feed)
        {
            return;
        }

        if (!loaded)
        {
            Fail();
            return;
        }

        // Set before the listeners and presence entries are made, as Leave undoes those just when
        // it is true. PutDraftBack needs it as well.
        HasEntered = true;
        listeners =
        [
            chatRoom.GetChatSubscribersListReference().WatchChildren(
                player => ShowPresence(player.Key, isHere: true), player => ShowPresence(player.Key, isHere: false), OnShutOut),
            chatRoom.GetChatCurrentlyWritingCountReference().Watch(count => cachedWritingCount = count.AsInt()),
        ];
        // Leave takes this handler off again, or the room would renew her presence after she has
        // gone.
        BackendClient.Current.Reconnected += chatRoom.RenewPresence;
        chatRoom.SetAsSubscribed(true);
        // Messages still queued from an earlier visit get their views back. Those that the load
        // has already brought are skipped by their key.
        foreach (var sent in Outbox.All<SentMessage>().Where(sent => sent.list == ListOf(chatRoom) && Messages.Find(sent.key) is null))
        {
            ShowUnsent(sent);
        }

        PutDraftBack();
    }

    private async Task LoadPreviousMessages(ListFollower feed)
    {
        var last = await feed.Loaded;
        // Leave may have run while the messages were on their way.
        if (follower == feed)
        {
            foreach (var message in last.Children.Select(ChatMessage.From).OfType<ChatMessage>())
            {
                DisplayChatMessage(message);
            }

            // Also called when nothing was loaded, since it is what shows the hint for an empty
            // room.
            Messages.OnLoaded();
        }
    }

    private void Fail()
    {
        Close();
        AlertPopup.Show("Error", Unavailable);
    }

    private void Leave()
    {
        // Done even before she has entered, because the cleared field is what stops an Enter that
        // is still loading.
        follower?.Dispose();
        follower = null;
        if (HasEntered && room is not null)
        {
            // Has to come before HasEntered is cleared, or KeepDraft would save nothing.
            KeepDraft();
            HasEntered = false;
            Array.ForEach(listeners, listener => listener.Dispose());
            BackendClient.Current.Reconnected -= room.RenewPresence;
            room.SetAsWriting(false);
            room.SetAsSubscribed(false);
        }
    }

    private void OnMessageAdded(object? sender, DatabaseEventArgs news)
    {
        // Without a child, a denied permission closes the screen with no message, while other
        // errors also show an alert.
        if (news.Heard() is { } child)
        {
            Receive(child);
        }
        else if (news.Error?.Error == BackendError.PermissionDenied)
        {
            Close();
        }
        else
        {
            Fail();
        }
    }

    private void Receive(DataSnapshot child)
    {
        // A key already on screen is confirmed, not shown twice. An unknown key with the player's
        // own UID is dropped unless its role is System. The sound plays just for a message that
        // got a view.
        if (Messages.Find(child.Key) is { } shown)
        {
            shown.ReceivedOnServer(true);
        }
        else if (ChatMessage.From(child) is { } message
            && (!message.IsOwn || message.sender.role == ModeratorRole.System)
            && DisplayChatMessage(message) is not null)
        {
            SoundManager.Instance.Play(Sound.MessageModel);
        }
    }

    private void OnMessageRemoved(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is { } child)
        {
            // The view stays in the list, marked as removed. A message without a view here needs
            // nothing.
            Messages.Find(child.Key)?.ShowAsRemoved();
        }
    }

    /// <summary>Words are filtered here, by whoever reads them. Gives null for a message that is not shown.</summary>
    private ChatMessageView? DisplayChatMessage(ChatMessage message)
    {
        // The sender's name is checked like the words, and either one failing hides the whole
        // message.
        if (!CanShowMessage(message) || !IsFitToShow(message.sender.username) || !IsFitToShow(message.message))
        {
            return null;
        }

        // Her own messages get the icon she has now, other players' the one stored with the
        // message.
        message.Icon = playerIconSpriteList.GetSpriteByID(message.IsOwn ? PlayerIcon.IconSpriteID : message.sender.iconID);
        var view = TakeView(message);
        Messages.Add(view, message, Remove);
        if (view is ForeignChatMessageView foreign)
        {
            // A pooled view may have shown another sender before, so both states are set for each
            // message. Later events keep them current.
            foreign.SetFriendStatus(PlayerFriends.IsFriend(message.sender.UID));
            foreign.SetOnlineStatus(PlayerConnected(message.sender.UID));
        }

        return view;

        bool IsFitToShow(string text) => InputIsSafe(text, sending: false) == InputRejectionReason.None;
    }

    /// <summary>What a former friend or club mate has written can still be read.</summary>
    private void OnShutOut()
    {
        ShowInputBar(false);
        // Zero is above neither threshold in OnFrame, so the typing indicator goes.
        cachedWritingCount = 0;
        connectedPlayersText.Text = "You can no longer write to each other";
    }

    private void ShowPresence(string uid, bool isHere)
    {
        // Add and Remove return false when nothing changes, so a repeated report redraws nothing.
        // The set is updated before DescribePresence reads it.
        if (isHere ? connectedPlayerUIDS.Add(uid) : connectedPlayerUIDS.Remove(uid))
        {
            connectedPlayersText.Text = DescribePresence();
            foreach (var view in Messages.From(uid).OfType<ForeignChatMessageView>())
            {
                view.SetOnlineStatus(isHere);
            }
        }
    }
}
