/*
 * Builds the popup's nodes and binds them to the fields that the rest of the class works with.
 * Build creates the instance first and then lets it fill in its tabs, search field and list. This
 * must be done before Setup runs, because the counts, rows and placeholders are written through
 * these fields.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

public sealed partial class ManageFriendsPopup
{
    public static Node Build()
    {
        var popup = new ManageFriendsPopup();
        var margin = new Insets(Theme.Gap, TopBar.TopBarHeight + Theme.Gap, Theme.Gap, BottomMenu.BottomMenuHeight + Theme.Gap);
        return Kit.Sheet(
            popup, "Friends", popup.Close, margin, popup.BuildTabs(), popup.BuildSearch(), popup.BuildList(), YourUniqueCodeView.Build());
    }

    private Node BuildTabs()
    {
        // The index is cast straight to FriendTabType, so the labels must keep the order of the
        // enum: "Requests" is index 1 in both.
        var strip = Kit.Tabs(index => TabClicked((FriendTabType)index), "Friends", "Requests", "Blocked").Bind(out tabs);
        foreach (var (index, tab) in strip.Children.Index())
        {
            tab.Holding(Kit.Badge().Bind(out Label count));
            countTexts[(FriendTabType)index] = count;
        }

        return strip;
    }

    private Node BuildSearch()
    {
        var field = Kit.Field("Paste a friend's code", Limits.KeyLength).Named("Code").Bind(out inputField).Flexible();
        inputField.SearchesWith(OnEndedEditingInputField);
        return Kit.Row(
            16,
            field,
            Kit.IconButton("Search", Icons.Search, () => OnEndedEditingInputField(inputField.Text), ButtonKind.Other, Theme.ButtonHeight)
                .As(out searchButton),
            Kit.IconButton("Clear", Icons.Close, EndSearch, ButtonKind.Quiet, Theme.ButtonHeight).As(out clearButton));
    }

    private Node BuildList()
    {
        // This one row serves each search for an unlisted player, so its callback ends the search
        // instead of removing the row.
        invitePlayerView = new ManagedPlayerInviteView(_ => EndSearch());
        emptyPlaceholders[FriendTabType.Friends] = Kit.EmptyList(
            Icons.Friends,
            "No friends yet",
            "Send the code below to someone who plays on your server, or paste theirs above.");
        emptyPlaceholders[FriendTabType.Requests] = Kit.EmptyList(
            Icons.AddFriend, "No requests", "Give your code to someone who plays on the same server. Their request will wait here.");
        emptyPlaceholders[FriendTabType.Blocked] = Kit.EmptyList(
            Icons.Block, "Nobody is blocked", "Players you block in a chat are listed here. They can't ask to be your friend.");
        nobodyFound = Kit.EmptyList(
            Icons.Search, "Nobody found", "Check the code and your connection. A code only finds someone on the same server as you.");

        // The cards of listed players are added to this column later, below the invite row.
        var rows = Kit.Column(16, invitePlayerView.Build()).Padded(new Insets(20, 8, 20, Theme.Gap));
        // The placeholders lie over the list. ShowRows activates one of them at most.
        return Kit.Layers([
            Kit.ScrollDown(rows).Bind(out playerViewScrollRect).Fill(),
            .. emptyPlaceholders.Values.Append(nobodyFound).Select(placeholder => placeholder.Fill())]).Flexible();
    }
}
