/*
 * Turns an existing button into the entrance to voting, with a locked face and a badge laid over
 * it. OnFrame decides anew each frame whether voting is open, and a click acts on that last
 * decision: it opens the invitation or offers to skip the wait. Both rest on TimeLeft, which
 * compares a cached end time with the server's clock.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The map's way into voting. It shows the cooldown and offers to skip it; during a trip it is always ready.</summary>
public sealed class VoteButton : Component
{
    /// <summary>
    /// In milliseconds: with 1500 left the button still counts down, with 1000 or less it counts as
    /// ready.
    /// </summary>
    private const long ReadyMargin = 1000;

    private readonly Func<bool> isTravelling;
    private Node badge = null!;
    private Node lockedFace = null!;
    private VotingTimerText countdown = null!;
    /// <summary>
    /// Null until TimeLeft first asks the manager for it; from then on only the listener in OnWake
    /// replaces it, so without that listener a changed timer would go unnoticed.
    /// </summary>
    private long? timeWhenVotingIsAvailable;
    private bool votingEnabled;

    private VoteButton(Func<bool> isTravelling) => this.isTravelling = isTravelling;

    private long TimeLeft =>
        (timeWhenVotingIsAvailable ??= CompetitionVotingManager.GetNextVoteTimer()) - MultiplayerController.ServerTime;

    /// <summary>Makes a kit button without an action of its own the vote button. What it shows already is the ready face.</summary>
    public static Node Build(Node button, Func<bool> isTravelling)
    {
        // The given node must already carry a Button component, or attaching the click handler
        // fails.
        var vote = new VoteButton(isTravelling);
        button.Get<Button>()!.Clicked += vote.OnButtonClicked;
        var timer = Kit.Text("", Theme.Strong, Theme.SoftInk)
            .Bind(out Label timerText)
            .With(new VotingTimerText(timerText), out vote.countdown);
        var lockedFace = Kit.Row(8, Kit.Icon(Icons.Lock, 44, Theme.SoftInk), timer.Hidden())
            .Filled(Theme.Line, button.Get<Box>()?.Radius ?? Theme.CardRadius);
        return button.With(vote).Holding(
            lockedFace.Fill().As(out vote.lockedFace),
            NotificationIndicator.Build().CenteredOn(Anchor.TopRight, -16, -8).Hidden().As(out vote.badge));
    }

    public void OnButtonClicked()
    {
        if (Transition.IsBusy)
        {
            return;
        }

        EventManager.VoteButtonClicked();
        if (!MultiplayerController.RequireServed(closeOnBackgroundClick: false))
        {
            return;
        }

        if (votingEnabled)
        {
            TutorialState.Reach(TutorialStatus.SkipWithVotingButtonClicked);
            OpenInvitation();
        }
        else
        {
            OfferSkip();
        }
    }

    protected override void OnWake() =>
        this.ListenUntilDestroyed(CompetitionVotingManager.OnVotingTimerChanged, time => timeWhenVotingIsAvailable = time);

    protected override void OnFrame()
    {
        // Without server time the button is locked but shows no countdown, as there is nothing to
        // measure against; TimeLeft is then not read at all.
        var timeKnown = MultiplayerController.ServerTimeAvailable;
        var coolingDown = timeKnown && TimeLeft > ReadyMargin && !isTravelling();
        // Being served is needed only to become ready. Once ready, the button stays so through a
        // lost connection, until a cooldown starts or the server time goes; OnButtonClicked checks
        // the connection again.
        votingEnabled = timeKnown && !coolingDown && (votingEnabled || MultiplayerController.IsServed);
        (badge.Active, lockedFace.Active, countdown.Node.Active) = (votingEnabled, !votingEnabled, coolingDown);
        if (coolingDown)
        {
            countdown.DisplayTimer(TimeLeft);
        }
    }

    private static void OpenInvitation() => BaseScene.Instance?.OpenPopup<AlertPopup>(PopupNames.BEFORE_VOTING_POPUP_NAME);

    /// <summary>
    /// Skipping sets the end of the wait to the present server time. The offer stands only while
    /// more than ReadyMargin remains, the same limit by which OnFrame locks the button.
    /// </summary>
    private void OfferSkip() => SkipOffer.Open(
        "voting_timer_skipped",
        "SKIP TIMER",
        () => "You can vote again right now.",
        skip: () => CompetitionVotingManager.SetNextVoteTimer(MultiplayerController.ServerTime),
        goOn: OpenInvitation,
        stillStands: () => TimeLeft > ReadyMargin).Forget();
}
