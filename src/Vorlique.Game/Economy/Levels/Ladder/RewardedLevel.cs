/*
 * Builds one row of the level ladder, a round number marker between the free and the premium
 * reward, and recolours the marker when its level is reached. Build creates the component first,
 * lets the layout calls fill its disc and label, then paints it and attaches it to the row. Later
 * changes come through OnLevelPopupIDReached, whose id each row compares with its own.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>One rung of the level ladder: the level's number between its two rewards.</summary>
public sealed class RewardedLevel(int levelID) : Component
{
    private Box disc = null!;
    private Label numberText = null!;

    public static Node Build(PlayerLevel level, bool reached)
    {
        var row = new RewardedLevel(level.LevelID);
        // A running total over the level table, not the cost of this level alone: with costs of 0,
        // 3 and 5 stars, level 3 shows 8. Level 1 costs 0 and so gets no badge.
        var stars = PlayerLevelSystem.GetScoreNeededForLevel(level.LevelID);
        var marker = Kit.Layers(
                Kit.Subheading(Invariant($"{level.LevelID}")).Fill().Bind(out row.numberText),
                stars == 0 ? null : Threshold(stars).CenteredOn(Anchor.Bottom, 0, -20))
            .Square(112)
            .Filled(Theme.White, Box.Round)
            .Bordered(Theme.Line, 6)
            .Bind(out row.disc);
        // Must follow the marker, whose Bind calls fill the two fields that Show writes to.
        row.Show(reached);
        return Kit.Row(48,
                RewardedLevelItem.Build(level.FreeTierReward, level.LevelID, reached, free: true),
                marker,
                RewardedLevelItem.Build(level.PremiumTierReward, level.LevelID, reached, free: false))
            .Named(Invariant($"Level {level.LevelID}"))
            .Sized(height: LevelRewardsPopupLikesBar.LevelIncrement)
            .With(row);
    }

    protected override void OnEnable() => this.Listen(EventManager.OnLevelPopupIDReached, OnLevelReached);

    private static Node Threshold(int stars) =>
        Kit.Amount(Icons.GoldStar, Invariant($"{stars}"), Theme.SmallStrong)
            .Spaced(4)
            .Padded(new Insets(8, 2, 14, 2))
            .Filled(Theme.White, Box.Round)
            .Shadowed()
            .FitContent();

    private void OnLevelReached(int reachedID)
    {
        if (reachedID == levelID)
        {
            Show(reached: true);
            disc.Node.AddChild(Kit.Sparkles().Bind(out ParticleEmitter sparkles));
            sparkles.Burst(24);
        }
    }

    private void Show(bool reached) =>
        (disc.Color, disc.BorderColor, numberText.Color) =
            reached ? (Theme.Rose, Theme.Gold, Theme.White) : (Theme.White, Theme.Line, Theme.SoftInk);
}
