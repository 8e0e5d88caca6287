/*
 * Shows one row for each confirmed friend, sorted by how things stand with her in the chosen
 * competition. Open clears other popups and hands the competition to Setup, which stores it, heads
 * the list and calls RefreshViews. While the popup is enabled, changes to friends, challenges or
 * entries rebuild the rows. A tapped button ends in OnChosen, which either answers a received
 * challenge or opens the competition's card to send one.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using static Vorlique.Game.Duels.CompetitionChooseFriendViewStatus;

namespace Vorlique.Game.Duels;

/// <summary>The player's friends, to pick one for a duel in one competition.</summary>
public sealed class CompetitionChooseFriendPopup : Popup
{
    /// <summary>
    /// The position is the sort key, so challenges that await an answer come first. A status
    /// missing here would get -1 and jump ahead of them.
    /// </summary>
    private static readonly List<CompetitionChooseFriendViewStatus> Order = [ChallengeReceived, Free, ChallengeSent, InChallenge];

    private Node header = null!;
    private Node rows = null!;
    private Node emptyPlaceholder = null!;

    public CompetitionObject Competition { get; private set; } = null!;

    public static Node Build()
    {
        var popup = new CompetitionChooseFriendPopup();
        var empty = Kit.EmptyList(
            Icons.Friends,
            "No friends to challenge",
            "Swap codes with a player on your server under <b>Friends</b> in the menu.");
        popup.header = Kit.Column().Padded(Insets.Symmetric(12, 0));
        return DuelSheet.Build(popup, "Choose a friend", popup.header, out popup.rows, empty.As(out popup.emptyPlaceholder));
    }

    /// <summary>Opens it in place of all other popups.</summary>
    public static void Open(CompetitionObject competition)
    {
        BaseScene.Instance?.CloseAllPopups();
        Notifications.Instance?.Hide();
        BaseScene.Instance?.OpenPopup<CompetitionChooseFriendPopup>(
            PopupNames.COMPETITION_CHOOSE_FRIEND_POPUP, popup => popup.Setup(competition), closeOnBackgroundClick: false);
    }

    public void Setup(CompetitionObject competition)
    {
        // This must come before RefreshViews, because StatusOf reads it for each friend.
        Competition = competition;
        header.Holding(CompetitionBanner.Build(competition, competition.Name.ToUpperInvariant()));
        RefreshViews();
    }

    public void RefreshViews()
    {
        rows.DestroyChildren();
        var friends = PlayerFriends.GetConfirmedFriendList();
        // OrderBy is stable, so friends with equal status keep the order of the friend list.
        foreach (var (uid, status) in friends.Select(uid => (uid, Status: StatusOf(uid))).OrderBy(friend => Order.IndexOf(friend.Status)))
        {
            // Without a cached profile the row is built from the UID alone, so the friend is still
            // listed.
            var face = PlayerProfiles.GetCachedBarebonesPlayerProfile(uid) ?? new() { UID = uid };
            rows.Holding(ChooseFriendView.Build(face, status, accept => OnChosen(uid, accept)));
        }

        emptyPlaceholder.Active = friends.Count == 0;
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnConfirmedFriendStatusChanged, (_, _) => RefreshViews());
        this.Listen(EventManager.OnCompetitionPlayerChallengeStatusChanged, (_, _) => RefreshViews());
        this.Listen(EventManager.OnCachedChallengeDataStateChanged, (_, _) => RefreshViews());
        this.Listen(EventManager.OnCompetitionEntered, (_, _) => RefreshViews());
    }

    /// <summary>
    /// The first match wins: a running or accepted duel hides any challenge that is still cached,
    /// and a received challenge outranks a sent one.
    /// </summary>
    private CompetitionChooseFriendViewStatus StatusOf(string friendUID) =>
        Competition.HasDuelWith(friendUID) || CompetitionPlayerChallenges.IsAccepted(friendUID, Competition.ServerID) ? InChallenge
        : CompetitionPlayerChallenges.ChallengeExistsFromPlayer(Competition, friendUID) ? ChallengeReceived
        : CompetitionPlayerChallenges.ChallengeExistsToPlayer(Competition, friendUID) ? ChallengeSent
        : Free;

    private void OnChosen(string friendUID, bool accept)
    {
        // The challenge is looked up again at the tap instead of relying on the row's status.
        // Without one, accept is ignored and the tap leads to sending.
        if (CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenge(friendUID, Competition.ServerID) is { } challenge)
        {
            ChallengeDialogs.Answer(challenge, accept);
        }
        else
        {
            OpenCompetitionInfoPopup(friendUID);
        }
    }

    private void OpenCompetitionInfoPopup(string friendUID) => BaseScene.OpenOnce<CompetitionInfoPopup>(
        PopupNames.COMPETITION_INFO_POPUP_NAME,
        card =>
        {
            // Set ahead of Setup, so the card has the friend by the time it is set up.
            card.FriendDuel = new SendingChallenge(friendUID);
            card.Setup(Competition, onCompetitionEnterStarted: () =>
            {
                // Once the entry starts, the city selection is cleared and both the card and this
                // popup close.
                CityObject.CurrentlySelected = null;
                card.Close();
                Close();
            });
        });
}
