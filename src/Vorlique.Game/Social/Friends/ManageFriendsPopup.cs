/*
 * Holds a row for each entry in the player's three lists and shows only those that suit the open
 * tab or the search. Setup adds rows for the ids already listed and then follows the events of
 * PlayerFriends. Tab and search changes go through ShowTab, which stores the state in
 * activeViewType and result, and ShowRows works out from these two what is visible. A search looks
 * among the rows first and asks for a profile only when none matches.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>
/// The order counts twice: values 0 to 2 are the tab indexes, and a search prefers the lowest when
/// a player is in several lists.
/// </summary>
public enum FriendTabType { Friends, Requests, Blocked, None }

/// <summary>The player's friends, requests and blocked players, a tab for each, and the search for someone by her code.</summary>
public sealed partial class ManageFriendsPopup : Popup
{
    /// <summary>
    /// Rows of all tabs together, told apart by Tab. The invite row is not among them.
    /// </summary>
    private readonly List<ManagedPlayerView> managedPlayerViews = [];
    private readonly Dictionary<FriendTabType, Label> countTexts = [];
    private readonly Dictionary<FriendTabType, Node> emptyPlaceholders = [];

    private TabStrip tabs = null!;
    private ScrollView playerViewScrollRect = null!;
    private TextField inputField = null!;
    private Node searchButton = null!;
    private Node clearButton = null!;
    private Node nobodyFound = null!;
    private ManagedPlayerInviteView invitePlayerView = null!;
    private FriendTabType activeViewType = FriendTabType.None;

    /// <summary>Set while the list shows what a search found instead of the whole tab.</summary>
    private SearchResult? result;

    /// <summary>Opens the popup in place of all others, unless it is open already.</summary>
    public static void Open(FriendTabType firstViewType)
    {
        // A popup that is already open keeps its tab; firstViewType is then ignored.
        if (BaseScene.Instance is { } scene && !BaseScene.Shows<ManageFriendsPopup>())
        {
            scene.CloseAllPopups();
            scene.OpenPopup<ManageFriendsPopup>(
                PopupNames.MANAGE_FRIENDS_POPUP_NAME, popup => popup.Setup(firstViewType), closeOnBackgroundClick: false);
        }
    }

    public void Setup(FriendTabType firstViewType)
    {
        Follow(FriendTabType.Friends, PlayerFriends.GetConfirmedFriendList, EventManager.OnConfirmedFriendStatusChanged);
        Follow(FriendTabType.Requests, PlayerFriends.GetPendingFriendList, EventManager.OnPendingFriendStatusChanged);
        Follow(FriendTabType.Blocked, PlayerFriends.GetBlockedPlayerList, EventManager.OnBlockedPlayerStatusChanged);
        // Comes last: until here activeViewType is None, so the rows added above stay hidden.
        ShowTab(firstViewType);
    }

    protected override void OnWake() => Notifications.Instance?.Hide();

    /// <summary>
    /// One player can have rows in several tabs, so each row with her id is renewed.
    /// </summary>
    protected override void OnEnable() => this.Listen(
        EventManager.OnBarebonesPlayerProfileUpdated,
        record => managedPlayerViews.FindAll(row => row.UID == record.UID).ForEach(row => row.Setup(record)));

    /// <summary>Keeps a tab's rows and count in step with one of the player's lists.</summary>
    private void Follow(FriendTabType tab, Func<List<string>> list, GameEvent<string, bool> onChanged)
    {
        list().ForEach(uid => AddRow(tab, uid));
        DisplayCount(tab, list().Count);
        this.Listen(onChanged, (uid, added) =>
        {
            if (added)
            {
                AddRow(tab, uid);
            }
            else if (managedPlayerViews.Find(row => row.Tab == tab && row.UID == uid) is { } gone)
            {
                // The row may already have been removed through its own callback. Then Find gives
                // null and just the count is renewed.
                RemoveRow(gone);
            }

            DisplayCount(tab, list().Count);
        });
    }

    private void DisplayCount(FriendTabType tab, int count)
    {
        var (text, waits) = (countTexts[tab], tab == FriendTabType.Requests && count > 0);
        // 99 is shown as it is, 100 becomes "99+". Only waiting requests get the loud colours;
        // with none left, the badge looks like the others.
        text.Text = count > 99 ? "99+" : count.ToString(CultureInfo.InvariantCulture);
        text.Color = waits ? Theme.White : Theme.DeepLilac;
        text.Node.Parent!.Filled(waits ? Theme.Rose : Theme.White, Box.Round);
    }

    private void AddRow(FriendTabType tab, string uid)
    {
        ManagedPlayerView row = tab switch
        {
            FriendTabType.Friends => new ManagedPlayerFriendView(RemoveRow),
            FriendTabType.Requests => new ManagedPlayerPendingFriendView(RemoveRow),
            _ => new ManagedPlayerBlockedPlayerView(RemoveRow),
        };
        var card = row.Build();
        row.Setup(PlayerProfiles.GetCachedBarebonesPlayerProfile(uid));
        playerViewScrollRect.Content.Holding(card);
        managedPlayerViews.Add(row);
        ShowRows();
    }

    private void RemoveRow(ManagedPlayerView row)
    {
        // Rows call this after an action, perhaps when the popup is gone, and the list's event
        // leads here too. Whichever comes second finds nothing to remove and stops.
        if (!this.Exists() || !managedPlayerViews.Remove(row))
        {
            return;
        }

        row.Node.Destroy();
        // Without this the search would go on showing a row that no longer exists, which leaves
        // the list blank.
        if (result?.Row == row)
        {
            EndSearch();
        }

        ShowRows();
    }

    private void TabClicked(FriendTabType tab)
    {
        // A click on the open tab changes nothing, so a search shown there stays.
        if (tab != activeViewType)
        {
            inputField.Text = "";
            ShowTab(tab);
        }
    }

    /// <summary>
    /// Leaving out found ends a search, since result is then set to null.
    /// </summary>
    private void ShowTab(FriendTabType tab, SearchResult? found = null)
    {
        (activeViewType, result, tabs.SelectedIndex, playerViewScrollRect.Offset) = (tab, found, (int)tab, 0);
        ShowRows();
    }

    private void ShowRows()
    {
        // She sees them here, also those that arrive while she looks.
        if (activeViewType == FriendTabType.Requests)
        {
            Notifications.Cancel(PlayerFriends.PendingFriendRequestNotificationID);
        }

        foreach (var row in managedPlayerViews.Append(invitePlayerView))
        {
            // Rows are hidden, not destroyed. When a search found nobody, result.Row is null and
            // equals no row, so all of them disappear and nobodyFound takes their place.
            row.Node.Active = result is null ? row.Tab == activeViewType : row == result.Row;
        }

        foreach (var (tab, placeholder) in emptyPlaceholders)
        {
            placeholder.Active = tab == activeViewType && result is null && !managedPlayerViews.Exists(row => row.Tab == tab);
        }

        nobodyFound.Active = result is { Row: null };
        (searchButton.Active, clearButton.Active) = (result is null, result is not null);
    }

    private void OnEndedEditingInputField(string code)
    {
        if (Closing || code == "" || code == MultiplayerController.LocalUserUID)
        {
            return;
        }

        // A player who is both in Requests (1) and Blocked (2) is shown under Requests. MinBy
        // gives null when no row has the code, and the lookup starts.
        if (managedPlayerViews.Where(row => row.UID == code).MinBy(row => row.Tab) is { } listed)
        {
            ShowTab(listed.Tab, new(listed));
        }
        else
        {
            LookUp(code).Forget();
        }
    }

    private async Task LookUp(string code)
    {
        var profile = await PlayerProfiles.GetBasePlayerProfileAsync(code).OrDefault();
        // The text may have changed during the wait, through typing, a tab click or the clear
        // button. The answer then belongs to an old search and is dropped.
        if (!this.Exists() || inputField.Text != code)
        {
            return;
        }

        if (profile is not null)
        {
            invitePlayerView.Setup(profile);
        }

        // Someone found this way has no row in any tab, so the result is shown under Friends.
        ShowTab(FriendTabType.Friends, new(profile is null ? null : invitePlayerView));
    }

    private void EndSearch()
    {
        // The invite row can call back after the popup is gone.
        if (this.Exists())
        {
            inputField.Text = "";
            ShowTab(activeViewType);
        }
    }

    /// <param name="Row">Null when the code found nobody.</param>
    private sealed record SearchResult(ManagedPlayerView? Row);
}
