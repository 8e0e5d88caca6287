/*
 * Lays out the row of a club member, with buttons both for members and for join requests. Build
 * creates the tab first, because the button handlers call it and the layout calls store the parts
 * in its fields, and attaches it to the finished row last. It fills in no member's data. Each of
 * the two challenge bars is a Share, which is given its numbers later through Show.
 */
using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildMemberTab
{
    public static Node Build()
    {
        var tab = new GuildMemberTab();
        var crown = Kit.Emblem(Icons.Crown, 52, Theme.Ink, Theme.Gold).Named("Moderator").Bordered(Theme.White).At(Anchor.TopLeft, -10, 8);
        var unread = NotificationIndicator.Build().Named("Unread").CenteredOn(Anchor.TopRight, -10, -10).As(out tab.unreadMark);
        var person = Kit.Row(
            Kit.Portrait().Bind(out tab.profilePicture).Holding(crown.As(out tab.moderator)),
            Kit.Column(4,
                Kit.PlayerName(Theme.Strong).AlignedLeft().Bind(out tab.playerName),
                Kit.Caption().Literal().AlignedLeft().AtMostLines(4).Bind(out tab.messageText),
                Share.Build(Kit.Icon(Icons.GoldStar, 40), Theme.Gold, out tab.weeklyChallengeProgress),
                Share.Build(Kit.Icon(Icons.Pin, 40, Theme.DeepLilac), Theme.Lilac, out tab.cityChallengeProgress)).Flexible());
        // Only the person part carries the profile button, so the icon buttons beside it keep
        // their own actions.
        return Kit.Row(16,
                person.Named("Profile").Flexible().With(new Button(() => tab.PressedProfile().Forget()), out tab.profileButton),
                Kit.IconButton("Write", Icons.Chat, tab.OpenChatWithMember, ButtonKind.Quiet).Holding(unread).As(out tab.chatButton),
                Kit.IconButton("Kick", Icons.RemoveFriend, tab.TryRemovingPlayer, ButtonKind.Quiet).As(out tab.removeButton),
                Kit.IconButton("Decline", Icons.Close, tab.RemoveRequest, ButtonKind.Quiet).As(out tab.declineRequestButton),
                Kit.IconButton("Accept", Icons.Check, tab.PressedRequestAccepter, ButtonKind.Main).As(out tab.acceptRequestButton))
            .Padded(Insets.Symmetric(8, 20))
            .With(tab);
    }

    /// <summary>How much of her share a member has collected, with a tick once it is full.</summary>
    private sealed class Share(Slider bar, Label text, Node done) : Component
    {
        /// <summary>
        /// The row's arguments are evaluated before With, so bar, text and done are already set
        /// when the Share is constructed from them.
        /// </summary>
        public static Node Build(Node icon, Color color, out Share share) => Kit.Row(12,
                icon,
                Kit.Bar(color, 20).Flexible().Bind(out Slider bar).Holding(
                    Kit.Emblem(Icons.Check, 40, Theme.White, Theme.Mint).Named("Part done").CenteredOn(Anchor.Right).As(out var done)),
                Kit.Caption().OneLine().AlignedTo(Anchor.Right).Sized(128).Bind(out Label text))
            .With(new Share(bar, text, done), out share);

        /// <summary>
        /// With counts false, only the bare number appears, beside an empty bar and no tick.
        /// </summary>
        public void Show(int got, ChallengeDifficultyStats? stats, bool counts)
        {
            // At least 1, so missing stats or a need of 0 can't cause a division by zero; a member
            // with 0 then reads "0/1".
            var needed = Math.Max(1, stats?.needed ?? 0);
            done.Active = counts && got >= needed;
            // The cast keeps the fraction that integer division would drop: 30 of 40 fills 0.75.
            // With 50 of 40 the bar stops at 1, while the text still says "50/40" and the tick
            // shows.
            bar.Value = counts ? Math.Min(1, (float)got / needed) : 0;
            text.Text = counts ? FormattableString.Invariant($"{got}/{needed}") : got.ToString(CultureInfo.InvariantCulture);
        }
    }
}
