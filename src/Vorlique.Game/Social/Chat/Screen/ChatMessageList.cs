using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The views of a room's latest messages, oldest at the top. It follows the newest until the player scrolls up.</summary>
public sealed class ChatMessageList(ScrollView scroll, Node emptyPlaceholder) : Component
{
    public const int MostViews = 101;

    private const float Spacing = 8;
    private const float Springiness = 16;

    /// <summary>How near the end still counts as at the end.</summary>
    private const float Slack = 8;

    private readonly List<ChatMessageView> views = [];
    private bool following = true;
    private float lastOffset;

    public IReadOnlyList<ChatMessageView> Views => views;

    /// <summary>While false, new messages arrive hidden and no old one goes.</summary>
    public bool ShowIncomingMessages { get; set; } = true;

    public static Node Build(Node emptyPlaceholder)
    {
        // The room at the bottom is for the line under the last message, so that nothing moves when that comes or goes.
        var content = Kit.Column(Spacing).Padded(new Insets(Theme.Gap, 8, Theme.Gap, ChatMessageView.FooterHeight + 12));
        return Kit.ScrollDown(content)
            .Bind(out ScrollView scroll)
            .Named("Messages")
            .Holding(emptyPlaceholder.Fill().Hidden())
            .With(new ChatMessageList(scroll, emptyPlaceholder));
    }

    public ChatMessageView? Find(string key) => views.Find(view => view.ChatMessage.Key == key);

    public IEnumerable<ChatMessageView> From(string uid) => views.Where(view => view.ChatMessage.sender.UID == uid);

    /// <summary>Shows a message in a view at the end, and gives its sender's earlier messages the name and icon that she has now.</summary>
    public void Add(ChatMessageView view, ChatMessage message, Action<ChatMessage> remove)
    {
        while (ShowIncomingMessages && views.Count >= MostViews)
        {
            DropOldest();
        }

        foreach (var earlier in From(message.sender.UID))
        {
            (earlier.ChatMessage.Icon, earlier.ChatMessage.sender.username) = (message.Icon, message.sender.username);
            earlier.RefreshBarebonesInfo();
        }

        var previous = views.LastOrDefault();
        previous?.IsNewest = false;
        views.Add(view);
        view.Node.SetParent(scroll.Content);
        view.Setup(message, messageOnly: previous?.ChatMessage.sender.UID == message.sender.UID, remove);
        view.Node.Active = ShowIncomingMessages;
        emptyPlaceholder.Active = false;
    }

    /// <summary>The room's last messages have been added.</summary>
    public void OnLoaded()
    {
        emptyPlaceholder.Active = views.Count == 0;
        JumpToNewest();
    }

    public void ShowAllMessages()
    {
        views.ForEach(view => view.Node.Active = true);
        ShowIncomingMessages = true;
        JumpToNewest();
    }

    public void FollowNewest()
    {
        scroll.StopMotion();
        (following, lastOffset) = (true, scroll.Offset);
    }

    public void JumpToNewest()
    {
        Node.LayoutNow();
        scroll.NormalizedPosition = 0;
        FollowNewest();
    }

    protected override void OnLateFrame()
    {
        var behind = scroll.Range - scroll.Offset;
        following = behind <= Slack || (following && scroll.Offset >= lastOffset - 1);
        if (following && behind > 0)
        {
            scroll.Offset += behind < 1 ? behind : behind * (1 - MathF.Exp(-Springiness * Clock.Delta));
        }

        lastOffset = scroll.Offset;
    }

    /// <summary>The next view takes the top with its header, and what she is reading stays where it is.</summary>
    private void DropOldest()
    {
        var (oldest, next) = (views[0], views[1]);
        var lost = oldest.Height + Spacing + next.Height;
        views.RemoveAt(0);
        oldest.Node.Get<PooledObject>()!.Pool.ReturnObject(oldest.Node);
        next.ShowHeader();
        lost = MathF.Min(lost - next.Height, MathF.Max(0, scroll.Offset));
        scroll.Offset -= lost;
        lastOffset -= lost;
    }
}
