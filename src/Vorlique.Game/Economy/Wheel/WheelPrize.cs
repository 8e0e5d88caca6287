/*
 * Holds one segment's tier, its current reward and the nodes that show it. Build makes the picture
 * and the label once; Setup then fills them, and can do so again whenever the wheel is laid out
 * anew. Build has to come first, because Setup writes to the icon and label that Build binds.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>One segment of the wheel and the prize laid out on it.</summary>
public sealed class WheelPrize(PrizeTier tier) : Component
{
    private Image icon = null!;
    private Label amountText = null!;

    public PrizeTier Tier => tier;

    /// <summary>
    /// Holds the default value until the first Setup. The manager copies it to the opposite
    /// segment, and a spin takes its prize from it.
    /// </summary>
    public WheelReward Reward { get; private set; }

    public Node Icon => icon.Node;

    /// <summary>The picture and the amount, pointing up from the wheel's centre.</summary>
    public Node Build() =>
        new Node("Segment")
            .Sized(176, WheelFace.Radius)
            .CenteredOn(Anchor.Center)
            .Set(node => node.Pivot = Anchor.Bottom)
            .With(this)
            .Holding(
                Kit.Icon(null, 100).At(Anchor.Top, 0, -20).Bind(out icon),
                Kit.Text("", Theme.Subheading).OneLine().Sized(170, 60).CenteredOn(Anchor.Top, 0, -208)
                    .AlignedTo(Anchor.Right)
                    .Set(node => node.Rotation = 90)
                    .Bind(out amountText));

    public void Setup(WheelReward reward)
    {
        Reward = reward;
        // Currencies in the tiers below epic get the small icon; clothes, and everything from epic
        // up, get the illustration.
        icon.Picture = reward.Type.IsCurrency() && tier < PrizeTier.Epic ? reward.Type.Icon() : reward.Type.Illustration();
        amountText.Text = reward.Amount == 0 ? "" : Invariant($"{reward.Amount}");
        amountText.Color = tier >= PrizeTier.Epic ? Theme.White : reward.Type.AmountColor();
    }
}
