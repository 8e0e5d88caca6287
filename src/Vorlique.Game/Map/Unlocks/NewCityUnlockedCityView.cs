/*
 * Shows one city with its landmark, name and a hidden badge. The popup calls Build for each city
 * and then Setup, which lights the row according to its state. The new city's row starts out
 * looking locked; after the given delay Focus lights and enlarges it, then brings in the badge.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>A city's row in the unlock popup. The new city's swells into focus, and a tap on it selects the city.</summary>
public sealed class NewCityUnlockedCityView : Component
{
    public const float RowHeight = 112;
    /// <summary>
    /// Half the width of the circle's layer. The popup places its line by the same number, so the
    /// line runs through the middle of the circles.
    /// </summary>
    public const float CircleCentre = 96;

    private const float CircleSize = 88;
    private const float FocusGrowth = 56;

    private Label nameText = null!;
    private Box circle = null!;
    private Image landmark = null!;
    private Node newObject = null!;

    public static Node Build(out NewCityUnlockedCityView view)
    {
        // The view must exist before the layout is built, because the bindings below write into
        // its fields.
        view = new NewCityUnlockedCityView();
        var circle = Kit.Layers(Kit.Art(null).Fill(6).Bind(out view.landmark)).Square(CircleSize).Filled(Theme.Disabled, Box.Round);
        return Kit.Row(
                16,
                Kit.Layers(circle.Bind(out view.circle)).Sized(2 * CircleCentre, RowHeight),
                Kit.Text("", Theme.Label with { Size = Theme.Subheading.Size }, Theme.SoftInk).OneLine().Bind(out view.nameText),
                Kit.Layers(Kit.Badge("NEW").At(Anchor.Center).As(out view.newObject).Hidden()).Sized(120, 48))
            .Justified(Align.Start)
            .Sized(height: RowHeight)
            .With(view);
    }

    public void Setup(CityObject city, CityLockedState state, float delayIfNewest)
    {
        (nameText.Text, landmark.Picture) = (city.Name, city.Icon);
        // The row in transition gets 0 here as well, so that Focus has something to light up.
        Light(state == CityLockedState.Unlocked ? 1 : 0);
        if (state == CityLockedState.LockedToUnlockedTransition)
        {
            Node.Named("NewCity").Tappable(() => CityObject.CurrentlySelected = city);
            Tween.Delay(Node, delayIfNewest, Focus);
        }
    }

    private void Light(float amount)
    {
        circle.Color = Color.Lerp(Theme.Disabled, Theme.Rose, amount);
        nameText.Color = Color.Lerp(Theme.SoftInk, Theme.Ink, amount);
        landmark.Alpha = Maths.Lerp(0.3f, 1, amount);
    }

    private void Focus()
    {
        // Kept from before the animation, which overwrites the label's style on every step and
        // needs a fixed size to start from.
        var style = nameText.Style;
        Tween.Value(Node, 0, 1, 0.75f, amount =>
        {
            // The easing swings below 0 and above 1. Clamping holds the row between 112 and 168
            // units and the circle between 88 and 144, so the list doesn't jolt.
            Node.Height = RowHeight + FocusGrowth * Maths.Clamp01(amount);
            circle.Node.Square(CircleSize + FocusGrowth * Maths.Clamp01(amount));
            Light(amount);
        }).Eased(Ease.InOutBack);
        // The typeface style switches at the halfway point while the size moves gradually, cut to
        // whole numbers.
        Tween.Value(Node, 0, 1, 1, amount => nameText.Style = (amount > 0.5f ? Theme.Heading : style) with
        {
            Size = (int)Maths.Lerp(style.Size, Theme.Heading.Size, amount),
        }).Eased(Ease.InOutBack);

        (newObject.Active, newObject.Scale) = (true, Vector2.Zero);
        // The badge grows from nothing between 0.7 and 1.2 seconds, and the pulse starts only once
        // that is done.
        newObject.ScaleTo(1, 0.5f).After(0.7f).Eased(Ease.OutBack).Then(() =>
        {
            var pulse = newObject.Add(new LoopingPulseEffect());
            pulse.Setup(new Vector2(0.035f), new Vector2(0.035f), 0.3f, 0.15f, Vector2.One);
            pulse.DoLoopingPulseEffect();
        });
    }
}
