/*
 * Extends the row with two states: without an entry it shows the best stars and the way in or the
 * lock, and with one it shows the remaining time, the skip and the results. PerformUpdate compares
 * the competition's LocalEntry with the one that watch holds and replaces watch when they differ.
 * The other methods read watch to tell the states apart, so a tap either runs the callback given
 * to Build or checks the results.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;
using static Vorlique.Game.Ui.TutorialStatus;

namespace Vorlique.Game.Competition;

/// <summary>A competition on the map: the best stars so far or, once it is entered, the countdown, the skip and the results.</summary>
public sealed class SingleCompetitionMapButton : SingleCompetitionButton
{
    private const string CheckResultsString = "TAP TO CHECK RESULTS";
    private const float StarFillDelay = 0.8f;
    private const float SecondsPerStar = 0.2f;
    private const float ResultKeptSeconds = 2;

    private CompetitionStars competitionStars = null!;
    private Node specialOffer = null!;
    private Node entryLines = null!;
    private Label statusText = null!;
    private Slider timeFill = null!;
    private Node skipOffer = null!;
    private Node notificationIndicator = null!;
    /// <summary>
    /// Null exactly while the last update found no entry.
    /// </summary>
    private EntryWatch? watch;

    /// <summary>
    /// The stars and the special offer share one row, and the status and the time bar share one
    /// column, so PerformUpdate can switch each group through its container.
    /// </summary>
    protected override void Decorate(Node card, Node lines)
    {
        lines.Holding(
            Kit.Row(
                    16,
                    CompetitionStars.Build(out competitionStars, 48),
                    Kit.Text("Special offer", Theme.SmallStrong, Theme.DeepRose).As(out specialOffer))
                .Justified(Align.Start),
            Kit.Column(4,
                Kit.Text("", Theme.SmallStrong, Theme.DeepRose).AlignedLeft().Bind(out statusText),
                Kit.Bar(height: 16).Bind(out timeFill)).As(out entryLines));
        card.Holding(
            Kit.Column(0, Kit.Emblem(Icons.Skip, 72, Theme.White, Theme.Lilac), Kit.Text("Skip", Theme.SmallStrong, Theme.DeepLilac))
                .As(out skipOffer),
            NotificationIndicator.Build().CenteredOn(Anchor.TopLeft, 20, -20).As(out notificationIndicator));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen(TutorialState.OnTutorialStatusChanged, _ => PulseForTutorial());
        ShowBestStars();

        // The pulse lies below this node, so it is not enabled yet.
        Tween.Delay(Node, 0, PulseForTutorial);
    }

    // The entry is looked up each frame, because a failed write or a lost duel removes it while the button is on screen.
    protected override void PerformUpdate()
    {
        // When there is neither an entry nor a watch, both sides are null and nothing is rebuilt.
        // Otherwise one watch is kept for as long as the entry stays the same.
        if (CompetitionObject.LocalEntry is var entry && entry != watch?.Entry)
        {
            // The suffix is decided whenever the function runs, from the skips used by then. If
            // MaxSkips were 3, two skips would leave the time as it is and the third would add the
            // suffix.
            watch = entry is null ? null : new EntryWatch(
                CompetitionObject, entry, time => time + (entry.skippedTimes < CompetitionObject.MaxSkips ? "" : ", all skips used"));
        }

        var open = watch is null ? ShowAsOpenOrLocked() : ShowEntry(watch);
        entryLines.Active = watch is not null;
        // Parent is the row that also holds the special offer, so the offer shows only if this row
        // is active too.
        competitionStars.Node.Parent!.Active = watch is null && open;
        specialOffer.Active = CompetitionObject.TemporaryReward is not null;
        skipOffer.Active = MultiplayerController.ServerTimeAvailable && watch is { OffersSkip: true };
        notificationIndicator.Active = MultiplayerController.ServerTimeAvailable && CompetitionObject.HasNews;
    }

    protected override void OnClick()
    {
        if (watch is null)
        {
            base.OnClick();
        }
        else
        {
            watch.CheckResults();
        }
    }

    /// <summary>
    /// Until the server time is known the bar stays at 0 and the text is the watch's own, even for
    /// an ended entry. The result is always true, as an entered competition is never shown as
    /// locked.
    /// </summary>
    private bool ShowEntry(EntryWatch entry)
    {
        var ended = entry.Status == Completed;
        statusText.Text = ended && MultiplayerController.ServerTimeAvailable ? CheckResultsString : entry.TimeText;
        timeFill.Value = MultiplayerController.ServerTimeAvailable ? entry.Progress : 0;
        Show(tappable: ended || entry.OffersSkip, offersEntry: false, locked: false);
        return true;
    }

    /// <summary>The stars of a result that the player has just come back from fill before her eyes.</summary>
    private void ShowBestStars()
    {
        var score = CompetitionStars.CeilToFulls(CompetitionObject.StarsHighScore);
        if (CompetitionObject.LastCompetitionCompletedArgs?.CompetitionObject == CompetitionObject)
        {
            // A score of 5 fills in 5 × 0.2 = 1 second after the delay of 0.8, so it is done at
            // 1.8 seconds, before the result is dropped at 2.
            Tween.Delay(Node, StarFillDelay, () => competitionStars.UpdateStarScore(score, score * SecondsPerStar));
            // Once the result is cleared, enabling the button again shows the stars at once. Until
            // then it would replay the filling.
            Tween.Delay(null, ResultKeptSeconds, () => CompetitionObject.LastCompetitionCompletedArgs = null);
        }
        else
        {
            competitionStars.UpdateStarScore(score);
        }
    }

    /// <summary>
    /// The first competition pulses until it is won, and the second only between reaching the
    /// second city and winning there. Any other name never pulses.
    /// </summary>
    private void PulseForTutorial()
    {
        var isNextStep = CompetitionObject.Name switch
        {
            TutorialState.FirstCompetitionName => !TutorialState.IsAtOrPassedCheckpoint(FirstCompetitionWon),
            TutorialState.SecondCompetitionName =>
                TutorialState.IsAtOrPassedCheckpoint(SecondCityReached) && !TutorialState.IsAtOrPassedCheckpoint(SecondCompetitionWon),
            _ => false,
        };
        // Without a watch the status is null, which differs from Entered, so a competition not yet
        // entered does pulse.
        if (isNextStep && watch?.Status != Entered)
        {
            DoLoopingPulseEffect();
        }
    }
}
