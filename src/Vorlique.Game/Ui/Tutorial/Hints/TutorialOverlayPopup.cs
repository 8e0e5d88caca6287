/*
 * Lays a shade with a hole over the screen and surrounds the hole with four transparent blockers.
 * Build only assembles the nodes; Setup must follow, because Refresh places nothing until there is
 * a target. Refresh then runs each late frame, so the hole and the blockers follow a control that
 * moves or changes size. A status announced from outside ActiveDuringStates closes the popup.
 */
using Vorlique.Game.Core;
using static Vorlique.Game.Ui.TutorialStatus;

namespace Vorlique.Game.Ui;

/// <summary>Dims and blocks the screen but for one control, and points at it, until the tutorial moves on.</summary>
public sealed class TutorialOverlayPopup : Popup
{
    private const float Padding = 50;

    private static readonly TutorialStatus[] ActiveDuringStates =
    [
        CustomizationFinished,
        BeforeClothingBought,
        AfterClothingBought,
        CompetitionEnterButtonClicked,
        CompetitionEnterSceneOpened,
        UsernamePicked,
        IconPicked,
        FirstCompetitionOKButtonClicked,
        FirstCompetitionEnded,
        BeginTravelToSecondCity,
        SecondCityReached,
        SecondCompetitionEnded,
        TravelingToThirdCity,
        TravelingToFourthCity,
    ];

    /// <summary>The sides of the hole. A blocker lies beyond each.</summary>
    private static readonly Vector2[] Sides = [Anchor.Left, Anchor.Top, Anchor.Right, Anchor.Bottom];

    private readonly Node cutout = new("CutoutImage");
    private readonly Node touchHole = new("TouchHole");
    private readonly PlaceTutorialPointerAtPosition pointer = new();
    private Node? target;

    protected override Sound CloseSound => Sound.None;

    public static Node Build()
    {
        var popup = new TutorialOverlayPopup();
        var shade = new InvertedUIImageMask { Color = Theme.Shade.WithAlpha(0.55f), Hole = popup.cutout, HoleRadius = 84 };
        // The pivot mirrors the anchor, so each blocker grows outward from its side of the hole
        // and never over it.
        var blockers = Sides.Select(side => new Node("Blocker")
            .Filled(Theme.Shade.WithAlpha(0))
            .Solid()
            .At(side)
            .Set(node => node.Pivot = Vector2.One - side));
        return Kit.Layers(new Node("Shade").Fill().With(shade), popup.touchHole.Holding(blockers), popup.cutout.With(popup.pointer))
            .Fill()
            .With(popup);
    }

    /// <param name="offset">From the control's centre to where the finger taps.</param>
    public void Setup(Node focused, Vector2 offset)
    {
        target = focused;
        // The pointer sits on the cutout, so it moves with the hole, and it shares the popup's
        // list of states.
        pointer.Setup(cutout, TutorialPointerType.Finger, ActiveDuringStates, offset, TutorialPointerOrientation.BottomRight);
        Refresh();
    }

    public void Refresh()
    {
        // Once the control is gone, the last layout simply stays.
        if (target.OrNull()?.WorldRect is not { } focus)
        {
            return;
        }

        // The visible hole is 50 wider and higher than the control, 25 on each side, while the
        // touch hole fits the control exactly.
        cutout.WorldPosition = touchHole.WorldPosition = focus.Center;
        (touchHole.SizeDelta, cutout.SizeDelta) = (focus.Size, focus.Size + new Vector2(Padding));
        foreach (var blocker in touchHole.Children)
        {
            // On a 1080 by 1920 screen this is 4800, and even half of it exceeds the longer side,
            // so the blockers cover the screen wherever the hole stands on it.
            blocker.Square(2.5f * MathF.Max(Screen.Size.X, Screen.Size.Y));
        }
    }

    protected override void OnEnable() => this.Listen(TutorialState.OnTutorialStatusChanged, status =>
    {
        if (!ActiveDuringStates.Contains(status))
        {
            Close();
        }
    });

    protected override void OnLateFrame() => Refresh();
}
