/*
 * Builds the dialog of a season prize and the folding table in it. Build makes the nodes but
 * leaves the table without rows; SetupRewards then adds a line per challenge and a column per
 * reward. A tap on the hint toggles rootToggleHeight, whose event comes back to
 * OnExpandedStateChanged to reword the hint.
 */
using System.Globalization;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>A season prize, with a table that unfolds to show what each challenge added to it.</summary>
public sealed class GuildRewardsPopup : RewardsPopup
{
    private const float AmountWidth = 160;

    private Label infoText = null!;
    private Node rewardInfoRoot = null!;
    private ToggleHeight rootToggleHeight = null!;

    public static new Node Build()
    {
        var popup = new GuildRewardsPopup();
        // The lambda reads rootToggleHeight at the tap, not here, as the field is only set further
        // down.
        var hint = Kit.Link("", () => popup.rootToggleHeight.Toggle()).Named("Rewards info").Bind(out popup.infoText);
        var table = Kit.Column(8).Padded(Insets.Symmetric(32, 24)).Filled(Theme.White, Theme.CardRadius).As(out popup.rewardInfoRoot);
        // Clipping hides the part of the table that lies outside the fold, which starts at the
        // height of one tap target.
        var fold = Kit.Layers(Kit.Column(0, hint, table).AlongTop().FitHeight())
            .Sized(height: Theme.TapSize)
            .Set(node => node.ClipsChildren = true)
            .With(new ToggleHeight([hint], [hint, table]), out popup.rootToggleHeight);
        popup.rootToggleHeight.OnExpandedStateChanged += popup.OnExpandedStateChanged;
        // The hint was built with no text, so the folded wording is set by hand.
        popup.OnExpandedStateChanged(false);
        return popup.BuildDialog(fold).With(new ClosesWithClub());
    }

    /// <summary>Fills the table; call it once.</summary>
    public void SetupRewards(IReadOnlyList<GuildRewards.Reward> rewardList, IReadOnlyList<Guild.ChallengeDifficulty> completedDifficulties)
    {
        // An unselected difficulty would only add a line of +0; the total is the same without it.
        var challenges = completedDifficulties.Where(difficulty => difficulty != Guild.ChallengeDifficulty.notSelected).ToList();
        rewardInfoRoot.Holding([
            Line("", reward => Kit.Row(Kit.Icon(reward.Type.Icon(), 48))),
            Line("Starting prize", reward => Plus(reward.Starting)),
            .. challenges.Select(difficulty => Line(Starred(difficulty), reward => Plus(reward.For(difficulty)))),
            Kit.Divider(),
            Line("<b>Total</b>", reward => Kit.Amount(reward.Type.Icon(), reward.Total(challenges).ToString(CultureInfo.InvariantCulture))),
        ]);

        Node Line(string name, Func<GuildRewards.Reward, Node> cell)
        {
            var title = Kit.Text(name, Theme.Label).AlignedLeft().Flexible().Bind(out Label label);
            // The sprite=0 tags that Starred writes point to the first entry of this list.
            label.Sprites = [Icons.GoldStar];
            return Kit.Row(0, [title, .. rewardList.Select(reward => cell(reward).Sized(AmountWidth))]);
        }
    }

    /// <summary>
    /// The enum's number is the count of stars: a value of 2 puts two before the title.
    /// </summary>
    private static string Starred(Guild.ChallengeDifficulty difficulty) =>
        string.Concat(Enumerable.Repeat("<sprite=0> ", (int)difficulty)) + difficulty.Title();

    private static Node Plus(int amount) => Kit.Text(FormattableString.Invariant($"+{amount}"), Theme.Label);

    private void OnExpandedStateChanged(bool expanded) =>
        infoText.Text = expanded ? "Click here for less rewards info" : "Click here for more rewards info";
}
