/*
 * Builds and draws a city's marker. Build makes two trees at the city's position: the marker
 * itself, with pin, landmark and name, and its panels, which go into a layer over all markers. The
 * builders keep the nodes they make in fields, and Show, ShowActivity and Resize later restyle
 * those from the locked state, the player's place and whether the marker is open. RattlePadlock
 * and Celebrate play the two halves of an unlock.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

// The marker's node stands on the city's true place; its landmark floats at the end of a pin, so that close neighbours stay apart.
public sealed partial class MapCityMainButton
{
    private const float LockedSize = 116;
    private const float NormalSize = 164;
    private const float OnLocationSize = 204;
    private const float RimWidth = 8;

    // What takes the taps is so much larger than the landmark.
    private const float SideRoom = 16;
    /// <summary>
    /// Added to the landmark's height, so that the name below it is tappable too: a landmark of 164
    /// gives a head 180 wide and 204 high.
    /// </summary>
    private const float NameRoom = 40;
    private const float PanelDrop = 60;

    private Node landmark = null!;
    private Box rim = null!;
    private Node veil = null!;
    private Node padlock = null!;
    private Node dotsGroup = null!;
    private Node badge = null!;
    private Node collider = null!;
    private Label nameText = null!;
    private Box namePlate = null!;
    private ParticleEmitter sparkles = null!;
    private ParticleEmitter confetti = null!;
    /// <summary>
    /// Handle of the latest scale tween on the landmark, so that a new size can cancel it instead
    /// of competing for the same scale.
    /// </summary>
    private int resizing;

    /// <summary>The landmark and the name, which take the taps.</summary>
    public Node Head => collider;

    /// <param name="panels">The layer over all markers, which gets this one's competitions and hint.</param>
    public static Node Build(CityObject city, Node panels)
    {
        var marker = new MapCityMainButton(city);
        // The marker returned below does not contain its panels, which is why Activate has to
        // bring each of the two to the front.
        panels.AddChild(marker.BuildPanels());
        return Kit.Layers(marker.BuildPin(), marker.BuildHead()).Named("Marker").StandingAt(city.Position).With(marker);
    }

    private Node BuildPin() => Kit.Layers(
        new Node("Stem").With(new PinStem(CityObject.Pin) { Color = Theme.Ink }),
        new Node("Place").Square(28).Filled(Theme.Ink, Box.Round).Bordered(Theme.White, 6));

    private Node BuildHead()
    {
        // The badge and the pin emblem share a corner without meeting: the badge needs the player
        // to be elsewhere, the emblem needs her to be here.
        landmark = Kit.Layers(
                Kit.Art(CityObject.Icon).Fill(RimWidth),
                new Node("Veil").Fill(RimWidth).Filled(Theme.PaleLilac.WithAlpha(0.55f), Box.Round).As(out veil),
                Kit.Emblem(Icons.Lock, 60, Theme.White, Theme.SoftInk).Bordered(Theme.White)
                    .CenteredOn(Anchor.TopRight, -16, -20)
                    .As(out padlock),
                NotificationIndicator.Build().CenteredOn(Anchor.TopRight, -22, -22).As(out badge).Hidden(),
                Kit.Emblem(Icons.Pin, 60, Theme.White, Theme.Rose).Bordered(Theme.White)
                    .CenteredOn(Anchor.TopRight, -22, -22)
                    .As(out dotsGroup)
                    .Hidden(),
                Kit.Confetti().Bind(out confetti),
                Kit.Sparkles().Bind(out sparkles))
            .Named("Landmark")
            .Square(NormalSize)
            .At(Anchor.Bottom, y: 32)
            .Filled(Theme.White, Box.Round)
            .Shadowed()
            .Set(node => rim = node.Get<Box>()!);
        // Index counts from 0 and the plate from 1, so the city with index 0 reads "1.".
        var name = Kit.Badge($"{CityObject.Index + 1}. {CityObject.Name.ToUpperInvariant()}")
            .Padded(Insets.Symmetric(20, 0))
            .Shadowed()
            .At(Anchor.Bottom)
            .Bind(out nameText)
            .Bind(out namePlate)
            .Solid();
        return collider = Kit.Layers(landmark, name)
            .Named(CityObject.Name)
            .Sized(NormalSize + SideRoom, NormalSize + NameRoom)
            .CenteredOn(Anchor.Center, CityObject.Pin.X, CityObject.Pin.Y)
            .Set(node => node.Pivot = Anchor.Bottom)
            .Tappable(Toggle);
    }

    private Node BuildPanels()
    {
        // A marker that leans away from a neighbour has its hint lean further still.
        var hint = NextUnlockedCityIndicator.Build(out nextUnlockedCityIndicator)
            .At(Anchor.Bottom, 1.8f * CityObject.Pin.X, CityObject.Pin.Y + OnLocationSize + 12);
        var panels = Kit.Layers(
            hint.Hidden(),
            MapCityCompetitionEnterButton.Build().At(Anchor.Top, y: -PanelDrop).Bind(out competitionEnterButton),
            MapCityCompetitionInfoButton.Build().At(Anchor.Top, y: -PanelDrop).Bind(out competitionInfoButton));
        competitionEnterButton.SetCity(CityObject);
        competitionInfoButton.SetCity(CityObject);
        // Both buttons are built for the same spot, 60 units down, so both start closed and
        // ContextButton later picks the one that suits the player's place.
        CloseContextButtons();
        return panels.Named($"{CityObject.Name} panels").StandingAt(CityObject.Position);
    }

    /// <summary>
    /// Only Locked ignores taps and gets the small size, so the next city to open can already be
    /// tapped for its hint. Veil and padlock stay for every state but Unlocked: a city that has
    /// just opened keeps them until its unlock has been played.
    /// </summary>
    private void Show(CityLockedState state)
    {
        var open = state == CityLockedState.Unlocked;
        var here = open && PlayerIsHere;
        collider.IgnoresPointer = state == CityLockedState.Locked;
        veil.Active = padlock.Active = !open;
        (namePlate.Color, nameText.Color) =
            here ? (Theme.Rose, Theme.White) : open ? (Theme.White, Theme.Ink) : (Theme.PaleLilac, Theme.SoftInk);
        ShowActivity();
        Resize(state == CityLockedState.Locked ? LockedSize : here ? OnLocationSize : NormalSize);
    }

    /// <summary>
    /// Also called without Show when the marker opens or closes. The player's presence outranks an
    /// open marker in the rim's colour, while the emblem gives way as soon as the marker is open.
    /// </summary>
    private void ShowActivity()
    {
        dotsGroup.Active = PlayerIsHere && !Active;
        rim.Color = PlayerIsHere ? Theme.Rose : Active ? Theme.Lilac : Theme.White;
    }

    // The size changes at once and the scale catches up, so that the landmark is drawn from one raster throughout.
    private void Resize(float size)
    {
        // An unchanged size is left alone, so that a repeated Show does not disturb a tween still
        // running.
        if (size != landmark.Width)
        {
            // Keeps the drawn size the same at the moment of the switch: going from 164 to 204 at
            // scale 1, the scale becomes 164 / 204, about 0.8, and then eases back to 1. This must
            // come before Square, which overwrites the old width.
            landmark.Scale *= landmark.Width / size;
            landmark.Square(size);
            collider.Sized(size + SideRoom, size + NameRoom);
            Tween.Cancel(resizing);
            resizing = landmark.ScaleTo(1, 0.3f).Eased(Ease.InOutSine);
        }
    }

    private void RattlePadlock()
    {
        padlock.Tinted(Theme.Gold);
        // The rattle waits 2 s (2.5 - 0.5), which puts its start before Celebrate, since that
        // follows only after the full delay and the camera's movement.
        Tween.Value(padlock, -14, 14, 0.09f, angle => padlock.Rotation = angle).After(UnlockCityDelay - 0.5f).Loop(14, backAndForth: true);
    }

    private void Celebrate()
    {
        SoundManager.Instance.Play(Sound.CityUnlock);
        sparkles.Burst(24);
        confetti.Burst(40);
        landmark.Scale = new Vector2(1.35f);
        // Stored like an ordinary resize, so that a size change during the bounce cancels it.
        resizing = landmark.ScaleTo(1, 0.8f).Eased(Ease.OutElastic);
    }

    private sealed class PinStem(Vector2 head) : Graphic
    {
        /// <summary>
        /// Starts at the marker's origin, the city's true place, and runs 8 units in Y beyond the
        /// pin's end.
        /// </summary>
        public override void Draw(Painter painter) => painter.DrawLine(Vector2.Zero, head + new Vector2(0, 8), 5, Color);
    }
}
