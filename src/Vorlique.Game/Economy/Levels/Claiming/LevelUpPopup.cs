/*
 * Celebrates a level and hands out its unclaimed rewards. Setup writes the texts and makes one
 * view per unclaimed slot; the claim button then tells each view to claim and closes the popup.
 * The corner button only closes it, which leaves the rewards unclaimed for later.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Celebrates a new level and claims its rewards with one button, except for one that she has from the ladder.</summary>
public sealed class LevelUpPopup : Popup
{
    /// <summary>
    /// Filled by Setup and walked by the claim button, so what is shown and what gets claimed are
    /// the same slots.
    /// </summary>
    private readonly List<LevelUpPopupRewardView> views = [];
    private Label titleText = null!;
    private Label cheerText = null!;
    private Label badgeText = null!;
    private Node viewRow = null!;
    private Node clockHint = null!;
    private ParticleEmitter confetti = null!;

    public static Node Build()
    {
        var popup = new LevelUpPopup();
        var badge = Kit.Art(EconomyArt.Load("level-badge"))
            .Sized(480, 400)
            .Holding(Kit.Text("", Theme.Display, Theme.White).Fill().Bind(out popup.badgeText));
        return Kit.Dialog(popup,
                PrizeStage.Build(badge).Padded(0),
                Kit.Column(0, Kit.Title().Bind(out popup.titleText), Kit.Paragraph(out popup.cheerText)),
                Kit.Row().As(out popup.viewRow),
                Kit.Caption("The clock starts when you claim. Only what you\nstart after that counts. Close this to claim later.")
                    .As(out popup.clockHint),
                Kit.MainButton("Claim all", popup.ClaimButtonClicked),
                Kit.CornerClose(popup.Close))
            .Holding(Kit.Confetti().Bind(out popup.confetti));
    }

    /// <summary>
    /// Needs a built popup and should run once on it: views and cards are added, not replaced, so a
    /// second call would show and claim slots twice.
    /// </summary>
    public void Setup(PlayerLevel level)
    {
        titleText.Text = Invariant($"Level {level.LevelID}!");
        cheerText.Text = level.Cheer;
        badgeText.Text = Invariant($"{level.LevelID}");
        foreach (var slot in level.Rewards.Where(slot => !slot.IsClaimed))
        {
            var view = new LevelUpPopupRewardView(level, slot);
            views.Add(view);
            // The view is already in the list, so the count starts at 1: the first card gets 0.2
            // and the second 0.4, and they pop in one after the other.
            viewRow.AddChild(view.Build().With(new PopIn(0.2f * views.Count, fromScale: 0.4f)));
        }

        // Only an unclaimed reward with a duration calls for the hint; a timed one already claimed
        // on the ladder does not.
        clockHint.Active = level.Rewards.Any(slot => slot is { IsClaimed: false, LevelReward.Duration: > 0 });
        SoundManager.Instance.Play(Sound.LevelUp);
        confetti.Burst(70);
    }

    public void ClaimButtonClicked()
    {
        // A press while the popup is closing does nothing, so the rewards aren't granted a second
        // time.
        if (!Closing)
        {
            views.ForEach(view => view.Claim());
            SoundManager.Instance.Play(Sound.Reward);
            ToastSystem.Show("Claimed!");
            Close();
        }
    }
}
