/*
 * Shows how far the player has come towards a count that unlocks a feature, as a "reached/needed"
 * text and a bar. BuildProgress creates both and must run before Setup, which asks the count
 * function anew on each call.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>An unlock popup with a bar of the competitions that count towards the feature.</summary>
public abstract class UnlockFeatureByCountPopup(Func<int> count, string caption) : BaseUnlockFeaturePopup
{
    private const float FillDelay = 0.65f;

    private CustomAnimatedImageFill competitionsFill = null!;
    private Label competitionsText = null!;

    public void Setup(int needed)
    {
        var reached = count();
        competitionsText.Text = FormattableString.Invariant($"{reached}/{needed}");
        // The cast keeps the fraction: 3 of 4 fills 0.75, not 0. A needed count of zero or less
        // gives a full bar instead of a division by zero.
        competitionsFill.Setup(animate: true, 0, needed > 0 ? (float)reached / needed : 1, FillDelay);
    }

    protected override Node BuildProgress()
    {
        var fill = new Node("Fill").Filled(Theme.Rose, Box.Round).At(Anchor.Left);
        var track = Kit.Layers(fill).Sized(height: 40).Filled(Theme.Line, Box.Round);
        return Kit.Card(
            Kit.Row(Kit.Caption(caption).AlignedLeft().Flexible(), Kit.Subheading().Bind(out competitionsText)),
            track.With(new CustomAnimatedImageFill(track, fill), out competitionsFill));
    }
}
