/*
 * Builds and paints one day of the week row. Build creates the card with its weekday letter but no
 * picture, so SetupUI has to follow; it may be called again whenever the state changes, as after a
 * repair or a claim.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public enum DayCardState
{
    /// <summary>
    /// A past box that was left unclaimed. It keeps the picture of a current one, in the disabled
    /// colour.
    /// </summary>
    None,
    Current,
    Missed,
    Taken,
    Locked,
    /// <summary>
    /// The week's seventh box from today on, at index 6, 13 and so forth. It takes precedence over
    /// Current, even on its own day.
    /// </summary>
    LockedMedal,
}

/// <summary>One of the seven days of the streak's week.</summary>
public sealed class DayCardSimplified : Component
{
    public const int DaysInWeek = 7;

    private Box background = null!;
    private Image inside = null!;
    private LoopingPulseEffect pulse = null!;

    public DayCardState DayCardState { get; private set; }

    public static Node Build(DayOfWeek day, out DayCardSimplified card)
    {
        card = new DayCardSimplified();
        var face = Kit.Layers(Kit.Icon(null, 72).Bind(out card.inside))
            .Sized(104, 128)
            .Filled(Theme.White, 28)
            .Shadowed()
            .Bind(out card.background)
            .With(new LoopingPulseEffect { MaxScaleOffset = new(0.1f), MinScaleOffset = default, ScaleDownTimer = 0.4f }, out card.pulse);
        return Kit.Column(12, Kit.Text(day.ToString()[..1], Theme.Strong, Theme.SoftInk), face).Named(day.ToString()).With(card);
    }

    /// <summary>
    /// Past days keep their colours when the streak is broken, because their cases come before the
    /// one that greys out the rest.
    /// </summary>
    public void SetupUI(DayCardState state, bool streakBroken, bool pulses)
    {
        DayCardState = state;
        inside.Picture = EconomyArt.Load("days/" + state switch
        {
            DayCardState.Current or DayCardState.None => "current",
            DayCardState.Missed => "missed",
            DayCardState.Taken => "taken",
            DayCardState.LockedMedal => "medal",
            _ => "locked",
        });
        (background.Color, inside.Color) = state switch
        {
            DayCardState.None => (Theme.White, Theme.Disabled),
            DayCardState.Missed => (Theme.White, Theme.Ink),
            DayCardState.Taken => (Theme.White, Theme.Rose),
            _ when streakBroken => (Theme.Disabled, Theme.White),
            DayCardState.Current => (Theme.Rose, Theme.White),
            DayCardState.LockedMedal => (Theme.Mint, Theme.White),
            _ => (Theme.Blush, Theme.SoftInk),
        };

        // Stopped first, so that a repeated call neither starts a second pulse nor leaves an old
        // one running.
        pulse.Stop();
        if (pulses)
        {
            pulse.DoLoopingPulseEffect();
        }
    }
}
