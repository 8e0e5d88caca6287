using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The player's look and her opponent's, side by side across the screen.</summary>
public sealed class DuelStage : Component
{
    private const float TagRoom = 104;

    private SimpleMavetteController own = null!;
    private SimpleMavetteController rival = null!;

    public SimpleMavetteController Own => own;

    public SimpleMavetteController Rival => rival;

    /// <param name="buildTag">Builds the name tag of a side, given whether it is the player's.</param>
    /// <param name="footer">The height that the scene covers at the bottom.</param>
    /// <param name="underTags">The room for what hangs under the tags.</param>
    public static Node Build(out DuelStage stage, Func<bool, Node> buildTag, float footer, float underTags = 0)
    {
        stage = new DuelStage();
        var share = UIMavetteWidthList.ShareOfScreenWidth(2);
        var seam = new Node("Seam").Filled(Theme.White).Fill().Set(line => (line.AnchorMax, line.Width) = (Anchor.TopLeft, 8));
        var versus = Kit.Layers(Kit.Text("VS", Theme.Heading, Theme.White).Fill())
            .Square(136)
            .Filled(Theme.Rose, Box.Round)
            .Bordered(Theme.White, 8)
            .Shadowed()
            .CenteredOn(Anchor.Left, 0, footer / 2 + 320);
        var margin = new Insets(Top: TopBar.TopBarHeight + TagRoom + underTags, Bottom: footer);
        var ownSide = Side(out stage.own, buildTag(true), margin).Set(side => side.AnchorMax = new Vector2(share, 1));
        var rivalSide = Side(out stage.rival, buildTag(false), margin).Set(side => side.AnchorMin = new Vector2(1 - share, 0));
        return Kit.Layers(ownSide, rivalSide.Holding(seam, versus)).Named(nameof(DuelStage)).Fill().With(stage);
    }

    public void Show(UserData localUser, UserData opponent)
    {
        own.Setup(localUser);
        rival.Setup(opponent);
    }

    private static Node Side(out SimpleMavetteController look, Node tag, Insets margin)
    {
        var stage = SimpleMavetteController.Build(out look).Fill();
        look.UIController = tag.Get<SimpleMavetteUIController>();
        look.Stage.Margin = margin;
        return Kit.Layers(stage, tag.At(Anchor.Top, 0, -TopBar.TopBarHeight - 16)).Named("Side").Fill();
    }
}
