/*
 * Drives the daily bonus dialog from greeting to celebration. Build lays out the nodes and stores
 * them in the popup's fields; Setup must follow, since it supplies the box, the seven cards and
 * the state of the streak. A broken streak leads through RepairIf back to ShowStreak, which swaps
 * the repair button for the claim button. A claim leads through the card selection popup to
 * CelebrateStreak, which closes the dialog. The flags streakBroken and claimStarted steer this
 * path and decide what closing or a change of day does.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Shows the streak and offers today's box. After a skipped day it offers a repair; closing it then gives the streak up.</summary>
public sealed class DailyRewardSimplifiedPopup : Popup
{
    private const int DaysInMonthBar = 28;

    private readonly List<DayCardSimplified> dayCards = [];
    private DailyRewardLootboxObject lootbox = null!;
    private Node boxHolder = null!;
    private Node weekRow = null!;
    private Slider monthDaySlider = null!;
    private Label monthDayText = null!;
    private Label messageText = null!;
    private Node claimButton = null!;
    private Node adButton = null!;
    private Node closeButton = null!;
    private Node streakText = null!;
    private ParticleEmitter confetti = null!;
    /// <summary>
    /// Copied in Setup and not changed by a claim, so CurrentDayCardIndex still points at the
    /// claimed card during the celebration, whatever the claim does to the saved streak.
    /// </summary>
    private int consecutivePlayedDays;
    private bool streakBroken;
    private bool claimStarted;

    private int CurrentDayCardIndex => consecutivePlayedDays % DayCardSimplified.DaysInWeek;

    public static Node Build()
    {
        var popup = new DailyRewardSimplifiedPopup();
        return Kit.Dialog(popup,
                Kit.Title("Daily Bonus"),
                PrizeStage.Build(Kit.Column().As(out popup.boxHolder)).Padded(0),
                Kit.Row(16).As(out popup.weekRow),
                Kit.Row(
                    Kit.Icon(Icons.Calendar, color: Theme.Rose),
                    Kit.Bar().Flexible().Bind(out popup.monthDaySlider),
                    Kit.Text("", Theme.Strong).Bind(out popup.monthDayText)),
                Kit.Paragraph(out popup.messageText),
                Kit.Layers(
                        Kit.MainButton("Claim", popup.BTN_Claim).Fill().As(out popup.claimButton),
                        Kit.MainButton("Repair streak", popup.BTN_ClaimByAdWatch, Icons.Video).Fill().As(out popup.adButton),
                        Kit.Title().Tinted(Theme.Rose).With(new PopIn(fromScale: 0.3f)).Fill().Hidden().As(out popup.streakText))
                    .Sized(height: Theme.ButtonHeight),
                Kit.CornerClose(popup.Close).As(out popup.closeButton))
            .Holding(Kit.Confetti().Bind(out popup.confetti));
    }

    /// <summary>
    /// Call once for each built popup: it appends the box and the cards and clears nothing. The day
    /// count starts at zero, so 0 is the first box.
    /// </summary>
    public void Setup(bool missedStreak, int consecutivePlayedDays)
    {
        this.consecutivePlayedDays = consecutivePlayedDays;
        lootbox = DailyRewardSettings.Rewards[DailyRewardSettings.DailyRewardToGiveIndex];
        boxHolder.AddChild(LootboxView.Build(lootbox, out var box));
        box.ShowDayCard(lootbox);
        box.PlayReadyToCollectAnimation();
        for (var index = 0; index < DayCardSimplified.DaysInWeek; index++)
        {
            // Places today under its own card. With 9 days played the current index is 2, so the
            // first card shows the weekday of two days ago and the last that of four days ahead.
            var date = DailyRewardSettings.LocalDate.AddDays(index - CurrentDayCardIndex);
            weekRow.AddChild(DayCardSimplified.Build(date.DayOfWeek, out var card));
            dayCards.Add(card);
        }

        // Has to come after the loop, because it sets up the cards collected there.
        ShowStreak(missedStreak);
        SoundManager.Instance.Play(Sound.DailyRewardCardAvailable);
    }

    public void BTN_Claim()
    {
        if (!claimStarted)
        {
            claimStarted = true;
            lootbox.OnLootboxClaimFinalized += OnClaimFinalized;
            // The box comes from the shared rewards and can outlive this popup, so the handler
            // must go when the popup does.
            WhenDestroyed(() => lootbox.OnLootboxClaimFinalized -= OnClaimFinalized);
            lootbox.Reward();
        }
    }

    public void BTN_ClaimByAdWatch()
    {
        // A false result means that the repair is granted at once; otherwise it waits for the
        // callback.
        if (!RewardedAd.Show(AdLocation.KEYWORD_DOUBLE_COINS, "daily_bonus_repair", RepairIf))
        {
            RepairIf(true);
        }
    }

    protected override void OnWake() => onClose += () =>
    {
        // Read at the moment of closing, so a repair made in the meantime keeps the streak.
        if (streakBroken)
        {
            DailyRewardSettings.StreakNotRepaired();
        }
    };

    protected override void OnEnable() => this.Listen(EventManager.OnPopupOpenedStateChanged, (popup, opened) =>
    {
        // The celebration waits until the card selection has closed, as it would otherwise play
        // behind it. The count is one higher because today's box is now taken.
        if (claimStarted && popup is LootboxCardSelectionPopup && !opened)
        {
            Run(CelebrateStreak(consecutivePlayedDays + 1));
        }
    });

    // A new day brings a box of its own, which the greeting then offers. One that she is opening stays hers.
    protected override void OnFrame()
    {
        // While an ad is showing the popup stays, since the ad's callback may still repair the
        // streak.
        if (DailyRewardSettings.DayIsOver && !claimStarted && AdServices.state != AdServices.STATE_SHOWING_AD)
        {
            // Cleared before Close, or the onClose handler would give the streak up merely because
            // midnight passed.
            streakBroken = false;
            Close();
        }
    }

    private void OnClaimFinalized() => (claimButton.Active, closeButton.Active) = (false, true);

    private void RepairIf(bool repaired)
    {
        if (repaired)
        {
            DailyRewardSettings.StreakRepaired();
            // The repair is recorded above even if the popup is gone by now; just the redrawing
            // depends on it.
            this.OrNull()?.ShowStreak(broken: false);
        }
    }

    private void ShowStreak(bool broken)
    {
        streakBroken = broken;
        claimButton.Active = !broken;
        // With an unbroken streak there is no close button until the claim is finalized.
        adButton.Active = closeButton.Active = broken;
        messageText.Text = (broken, consecutivePlayedDays) switch
        {
            (true, _) => "You missed a day! Repair your streak, or lose today's box and start again tomorrow.",
            (_, 0) => "A new streak begins: come back every day. The richest box waits on day 28!",
            _ => "Come back every day for richer boxes. The richest waits on day 28!",
        };
        // After a skipped day the count already includes that day. A count of 7 shows as 6/28
        // while broken and as 7/28 once repaired.
        FillMonthBar(broken ? consecutivePlayedDays - 1 : consecutivePlayedDays);
        foreach (var (index, card) in dayCards.Index())
        {
            // Turns a card's place into a box index. With 9 days played the week starts at box 7,
            // and the card at index 2 stands for box 9.
            var state = DailyRewardSettings.Streak.StateOf(consecutivePlayedDays - CurrentDayCardIndex + index);
            card.SetupUI(state, broken, pulses: index == CurrentDayCardIndex);
        }
    }

    private void FillMonthBar(int days)
    {
        monthDayText.Text = Invariant($"{days}/{DaysInMonthBar}");
        // A fill that is still running, such as the one from Setup, would compete with the new one
        // for the slider.
        Tween.CancelAll(monthDaySlider.Node);
        monthDaySlider.FillTo(days / (float)DaysInMonthBar, 0.7f).Eased(Ease.InOutSine);
    }

    private IEnumerable<Wait> CelebrateStreak(int days)
    {
        yield return Wait.Seconds(0.7f);
        FillMonthBar(days);
        yield return Wait.Seconds(1);
        dayCards[CurrentDayCardIndex].SetupUI(DayCardState.Taken, streakBroken: false, pulses: false);
        yield return Wait.Seconds(0.2f);
        SoundManager.Instance.Play(Sound.PopupOpenWhoosh);
        streakText.Get<Label>()!.Text = Invariant($"{days} day streak!");
        streakText.Active = true;
        confetti.Burst(40);
        yield return Wait.Seconds(2.05f);
        Close();
    }
}
