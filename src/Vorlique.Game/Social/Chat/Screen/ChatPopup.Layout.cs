/*
 * Builds the node tree that the chat screens share, and keeps it above the keyboard or the bottom
 * menu. A subclass's factory calls Build with its picture, its view for foreign messages and its
 * hint. Build binds the fields that the sending and room code rely on, so it has to run before
 * Setup. Edits in the input bar go to OnInputFieldValueChanged, while the button and the submit
 * key both go to Send.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

public abstract partial class ChatPopup
{
    protected const float PictureSize = 112;

    private readonly SpriteObjectList playerIconSpriteList = PlayerIcon.AllIcons;
    private Node rootRect = null!;
    private Label titleText = null!;
    private Label connectedPlayersText = null!;
    private ChatMessageList messageList = null!;
    private Node currentlyWritingIndicator = null!;
    private Node messageWarning = null!;
    private Label messageWarningText = null!;
    private Node inputBar = null!;
    private TextField inputField = null!;
    private Button sendButton = null!;
    /// <summary>
    /// TakeView draws the player's own messages from this pool and the others from the next one.
    /// ChatMessageList returns its oldest view through that view's PooledObject.
    /// </summary>
    private ObjectPool localMessageViewPool = null!;
    private ObjectPool foreignMessageViewPool = null!;

    protected ChatMessageList Messages => messageList;

    /// <summary>Shown letter for letter.</summary>
    protected string Title { set => titleText.Text = value; }

    /// <summary>Lifts the input bar clear of an on-screen keyboard.</summary>
    public void DetermineKeyboardState()
    {
        var keyboard = MobileKeyboardExtensions.GetRelativeKeyboardHeight(Node, includeInput: true);
        // The larger height wins, not the sum: a keyboard of 600 over a menu of 150 gives 600, and
        // no keyboard gives 150. Without a menu its share is 0.
        var bottom = MathF.Max(keyboard, BottomMenu.Instance is null ? 0 : BottomMenu.BottomMenuHeight);
        // OnFrame calls this each frame, so the offset is written just when it differs.
        if (rootRect.OffsetMin.Y != bottom)
        {
            rootRect.OffsetMin = rootRect.OffsetMin with { Y = bottom };
        }
    }

    protected void ShowInputBar(bool show)
    {
        inputBar.Active = show;
        TakeKeys();
    }

    /// <param name="picture">Stands before the title.</param>
    /// <param name="foreignView">Builds the view of another player's message.</param>
    /// <param name="emptyHint">What a room without messages says.</param>
    /// <param name="extra">Lies under the input bar.</param>
    protected Node Build(Node picture, Func<Node> foreignView, string emptyHint, Node? extra = null)
    {
        var header = Kit.Row(
            picture,
            Kit.Column(0,
                Kit.PlayerName(Theme.Heading).Named("Title").AlignedLeft().Bind(out titleText),
                Kit.Caption("Joining...").AlignedLeft().OneLine().Bind(out connectedPlayersText)).Flexible(),
            Kit.CloseButton(Close));

        var conversation = Kit.Column(0,
                ChatMessageList.Build(Kit.EmptyList(Icons.Chat, "No messages yet", emptyHint))
                    .Bind(out messageList)
                    .Flexible(),
                TypingIndicator.Build().As(out currentlyWritingIndicator).Hidden())
            .Padded(Insets.Symmetric(0, 8))
            .Filled(Theme.PaleLilac, 48);

        // The conversation is flexible, so it is the part that gives up height when the warning
        // row appears or the bottom is lifted.
        var body = Kit.Column(
                header.Padded(Insets.Symmetric(8, 0)),
                conversation.Flexible(),
                Kit.Row(12, Kit.Icon(Icons.Alert, 44, Theme.DeepRose), Kit.Text("", Theme.Strong, Theme.DeepRose))
                    .Bind(out messageWarningText)
                    .As(out messageWarning)
                    .Hidden(),
                BuildInputBar().As(out inputBar),
                extra)
            .Padded(Theme.Gap)
            .Fill(StandardScene.BarInsets)
            .As(out rootRect);

        // Own messages look alike in all rooms, while the foreign view is the subclass's choice.
        var pools = Kit.Layers()
            .With(new ObjectPool(LocalChatMessageView.Build), out localMessageViewPool)
            .With(new ObjectPool(foreignView), out foreignMessageViewPool);

        var screen = Kit.Overlay(this, body).Holding(pools);
        // Added last but sent to the back, or the paper would cover the body.
        screen.AddChild(new Node("Paper").Filled(Theme.Paper).Solid().Fill()).SendToBack();
        return screen;
    }

    private Node BuildInputBar()
    {
        var bar = Kit.Row(
            16,
            Kit.Field("Write a message", Limits.ChatMessageLength).Filled(Theme.White, Box.Round).Flexible().Bind(out inputField),
            Kit.IconButton("Send", Icons.Send, Send, ButtonKind.Main, Theme.ButtonHeight).Bind(out sendButton));
        // The field starts empty, and OnInputFieldValueChanged enables the button at the first
        // text.
        sendButton.Interactable = false;
        inputField.KeepsFocus = true;
        inputField.Changed += OnInputFieldValueChanged;
        // The submitted text is ignored because Send reads the field itself and so applies the
        // same checks as for the button.
        inputField.Submitted += _ => Send();
        return bar;
    }
}
