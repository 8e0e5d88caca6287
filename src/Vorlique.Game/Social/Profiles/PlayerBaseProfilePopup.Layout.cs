/*
 * Builds the dialog around a player's card and stores its controls in the fields that Setup fills.
 * BuildProfile stacks the card, the derived popup's own nodes and the close button, and has to run
 * before Setup, which writes to those controls.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

public abstract partial class PlayerBaseProfilePopup
{
    /// <summary>The dialog, with this popup on it: the player's card, then whatever a derived popup adds.</summary>
    protected Node BuildProfile(params IEnumerable<Node?> below) => Kit.Dialog(this, [BuildCard(), .. below, Kit.CornerClose(Close)]);

    /// <summary>
    /// The badges and texts start without content; each Bind hands one to its field, and without it
    /// Setup would meet a null.
    /// </summary>
    private Node BuildCard() => Kit.Column(
            16,
            BuildPortrait(),
            Kit.PlayerName(Theme.Title).Bind(out playerUsernameText),
            Kit.Row(
                16,
                Kit.Badge("", Theme.PaleGold, Theme.DeepGold).Restyled(Theme.Small).Bind(out levelTagText),
                FriendCountTag.Build().Bind(out friendsTag)),
            Kit.Row(12, Kit.Icon(Icons.Club, 44, Theme.DeepLilac), Kit.Paragraph().AtMostLines(2).Bind(out guildText)),
            Kit.Caption().Bind(out lastOnlineText))
        .Padded(new Insets(32, 40, 32, 40))
        .Filled(Theme.PaleLilac, 40)
        .Graded(Theme.White)
        .Shadowed();

    /// <summary>
    /// The 288 portrait leaves 24 units of the 312 square to the white round backing.
    /// </summary>
    private Node BuildPortrait() => Kit.Layers(
            Kit.Portrait(288).Bind(out playerIconImage),
            Kit.Emblem(Icons.Crown, 88, Theme.Ink, Theme.Gold).Bordered(Theme.White, 6).At(Anchor.TopRight).As(out premiumIndicator),
            PlayerOnlineIndicator.Build(out playerOnlineStatusIndicator, 64).At(Anchor.BottomRight, -16, 16))
        .Square(312)
        .Filled(Theme.White, Box.Round)
        .Shadowed();
}
