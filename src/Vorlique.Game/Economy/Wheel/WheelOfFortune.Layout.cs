/*
 * Builds the wheel screen as one tree of nodes. Build makes the screen and its prize manager
 * first, then the controls and the page with the wheel in it, and hands them to the standard
 * scene. On the way, Bind and As fill the screen's node, button and particle fields, which the
 * spinning code uses later, so a node that loses its Bind or As leaves a null field behind.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class WheelOfFortune
{
    public static Node Build()
    {
        var screen = new WheelOfFortune();
        // The list is made in full here, so the WheelPrize objects that BuildWheel turns into
        // slices are the same ones the manager fills later. This has to come before the button
        // that takes manager.PlayAd and before BuildWheel, which reads manager.WheelPrizes.
        screen.manager = new WheelPrizeManager([.. WheelTable.Instance.Segments.Select(tier => new WheelPrize(tier))]);
        var price = Kit.Amount(Icons.Token, "1", Theme.Subheading, Theme.White);
        var controls = Kit.Column(
            Kit.Button(ButtonKind.Main, screen.PressedSpinButton, Kit.Heading("Spin").Tinted(Theme.White), price)
                .Named("Spin")
                .Bind(out screen.spinButton),
            Kit.EvenRow(
                Kit.OtherButton("New prizes", screen.manager.PlayAd, Icons.Video).Compact().Bind(out screen.adButton),
                Kit.OtherButton("Get tokens", () => IAPShopPopup.Open(RewardType.Tokens), Icons.Plus).Compact()
                    .Bind(out screen.buyTokensButton)));
        var page = Kit.Column(0,
                Kit.Title("Wheel of Fortune").Tinted(Theme.White),
                Kit.Layers(screen.BuildWheel()).Flexible(),
                controls)
            .Padded(Insets.Symmetric(Theme.Margin, 32))
            .Fill(StandardScene.BarInsets);
        var backdrop = new Node("Backdrop").Filled(Theme.DeepLilac).Graded(Theme.Ink).Fill().Holding(Kit.Twinkles(6).Fill());
        return StandardScene.Build(SceneParts.TopBar | SceneParts.BottomBar, backdrop, page.With(screen.manager).With(screen));
    }

    private Node BuildWheel()
    {
        // Turning the circle by index times SegmentAngle cancels a slice's own rotation and brings
        // that slice upright under the arrow.
        var slices = manager.WheelPrizes
            .Select((prize, index) => prize.Build().Set(slice => slice.Rotation = -index * WheelMotion.SegmentAngle));
        var emptyNotice = Kit.Column(8, Kit.Icon(Icons.Token, 144), Kit.Heading("No tokens left").Tinted(Theme.White))
            .Justified(Align.Center)
            .Square(880)
            .Filled(Theme.Ink.WithAlpha(0.78f), Box.Round)
            .With(new PopIn(fromScale: 1));
        // The slices sit inside the circle, whose rotation follows the motion. The notice, rim,
        // lights and arrow are its siblings, so they do not turn with it.
        return Kit.Layers(
                Kit.Icon(EconomyArt.Load("wheel/rays"), 1500).Set(rays => rays.Opacity = 0.4f).As(out spotlight),
                Kit.Sparkles().Square(700).Bind(out backParticles),
                Kit.Art(EconomyArt.Load("wheel/stand")).Sized(476, 221).At(Anchor.Bottom, 0, -112),
                Kit.Layers(slices).With(new WheelFace(WheelTable.Instance.Segments)).As(out circle),
                Kit.Icon(EconomyArt.Load("wheel/hub"), 200),
                emptyNotice.Hidden().As(out cover),
                Kit.Art(EconomyArt.Load("wheel/rim")).Fill(),
                lights.Build(),
                Kit.Art(EconomyArt.Load("wheel/arrow")).Sized(96, 131).CenteredOn(Anchor.Top, 0, 10)
                    .Set(node => node.Pivot = new(0.5f, 0.67f))
                    .As(out arrow),
                Kit.Confetti().CenteredOn(Anchor.Top, 0, -160).Bind(out confetti))
            .Named("Wheel")
            .Square(1000)
            .CenteredOn(Anchor.Center, 0, 24)
            .With(new WheelOfFortuneSpinArea(OnDragged, OnReleased));
    }
}
