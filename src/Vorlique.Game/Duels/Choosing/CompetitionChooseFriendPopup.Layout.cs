/*
 * Builds the popup's nodes and keeps the header, rows and placeholder in fields, because Setup and
 * RefreshViews fill or toggle them later.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

public sealed partial class CompetitionChooseFriendPopup
{
    public static Node Build()
    {
        var popup = new CompetitionChooseFriendPopup();
        var empty = Kit.EmptyList(
            Icons.Friends,
            "No friends to challenge",
            GameHost.WayToOthers("Swap codes with a player on your server under <b>Friends</b> in the menu."));
        popup.header = Kit.Column().Padded(Insets.Symmetric(12, 0));
        return DuelSheet.Build(popup, "Choose a friend", popup.header, out popup.rows, empty.As(out popup.emptyPlaceholder));
    }
}
