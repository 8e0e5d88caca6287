/*
 * Fills a popup with one tab per competition, holding views of the challenges that the player has
 * received or sent. OnWake shows what is cached, and the listeners set in OnEnable feed later
 * changes through the same path. ShowReceived and ShowSent reduce the two kinds of challenge to
 * common arguments for Show, which finds or builds the tab, hands it the view and decides whether
 * the placeholder is seen. A choice on a received challenge goes to ChallengeDialogs.Answer, while
 * one on a sent challenge does nothing.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static Vorlique.Game.Duels.CompetitionChooseFriendViewStatus;

namespace Vorlique.Game.Duels;

/// <summary>The challenges that the player has received and sent, by competition. It follows them while it is open.</summary>
public sealed class CompetitionPlayerChallengesPopup : Popup
{
    /// <summary>
    /// A tab stays here once built, even while its node is inactive, so the number of entries does
    /// not tell whether the list is empty.
    /// </summary>
    private readonly Dictionary<CompetitionObject, CompetitionPlayerChallengeTab> competitionChallengeTabs = [];
    private Node content = null!;
    private Node emptyPlaceholder = null!;

    public static Node Build()
    {
        var popup = new CompetitionPlayerChallengesPopup();
        var empty = Kit.EmptyList(
            Icons.Duel,
            "No challenges waiting",
            "To challenge a friend, tap <b>Duel</b> in your city.");
        return DuelSheet.Build(popup, "Challenges", header: null, out popup.content, empty.As(out popup.emptyPlaceholder));
    }

    /// <summary>Opens it in place of all other popups, unless it is open.</summary>
    public static void Open()
    {
        if (!BaseScene.Shows<CompetitionPlayerChallengesPopup>())
        {
            BaseScene.Instance?.CloseAllPopups();
            BaseScene.Instance?.OpenPopup<Popup>(PopupNames.COMPETITION_PLAYER_CHALLENGES_POPUP_NAME, closeOnBackgroundClick: false);
        }
    }

    protected override void OnWake()
    {
        Notifications.Instance?.Hide();
        CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().ForEach(received => ShowReceived(received, added: true));
        ShowAllSent();
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnCompetitionPlayerChallengeStatusChanged, ShowReceived);
        this.Listen(EventManager.OnCachedChallengeDataStateChanged, ShowSent);
        // Sent challenges are shown again when a profile is updated, so that a cached name can
        // replace the "Your friend" fallback.
        this.Listen(EventManager.OnBarebonesPlayerProfileUpdated, _ => ShowAllSent());
    }

    /// <summary>
    /// While the player dresses for the current competition, enters it or sees its results, its
    /// challenges are neither added nor removed here.
    /// </summary>
    private static bool IsPlayerBusyWith(CompetitionObject competition) => competition == CompetitionObject.Current
        && SceneNames.IsCurrentScene(
            SceneNames.DRESSUP_SCENE_NAME,
            SceneNames.COMPETITIONENTER_SCENE_NAME,
            SceneNames.COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME,
            SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME);

    private void ShowReceived(CompetitionPlayerChallenge challenge, bool added) => Show(
        challenge.Competition,
        (challenge.UserData.UID, ChallengeReceived),
        challenge.UserData.name,
        added,
        accept => ChallengeDialogs.Answer(challenge, accept));

    private void ShowAllSent() => CompetitionPlayerChallenges.Sent.ForEach(challenge => ShowSent(challenge, added: true));

    private void ShowSent(CachedChallengeData challenge, bool added) => Show(
        CompetitionPlayerChallenges.FindCompetition(challenge.competitionID),
        (challenge.playerUID, ChallengeSent),
        "Your friend",
        added,
        _ => { });

    /// <param name="unknown">The friend's name, should nothing be known of her yet.</param>
    private void Show(
        CompetitionObject? competition,
        (string FriendUID, CompetitionChooseFriendViewStatus Status) challenge,
        string unknown,
        bool added,
        Action<bool> onChosen)
    {
        if (competition is null || IsPlayerBusyWith(competition))
        {
            return;
        }

        if (!competitionChallengeTabs.TryGetValue(competition, out var tab))
        {
            content.Holding(CompetitionPlayerChallengeTab.Build(out tab, competition));
            competitionChallengeTabs.Add(competition, tab);
        }

        var face = PlayerProfiles.GetCachedBarebonesPlayerProfile(challenge.FriendUID) ?? new() { username = unknown };
        // A null view stands for a challenge that is gone. The friend's UID and the status
        // together name it, so a received and a sent challenge of one friend stay apart.
        tab.Show(challenge, added ? ChooseFriendView.Build(face, challenge.Status, onChosen) : null);
        // With no tabs Any gives false and the placeholder shows; one active tab is enough to hide
        // it.
        emptyPlaceholder.Active = !competitionChallengeTabs.Values.Any(each => each.Node.Active);
    }
}
