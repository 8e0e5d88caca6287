/*
 * Keeps a switch's state and shows it by the knob's place and the track's colour; Flip changes it
 * and then tells the owner.
 */
namespace Vorlique.Game.Ui;

public sealed class Toggle(Box track, Node knob, Action<bool>? onChanged) : Component
{
    /// <summary>
    /// Measured either way from the centre, so the knob covers 56 in all.
    /// </summary>
    private const float Travel = 28;

    /// <summary>Setting it moves the knob without telling the owner.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            var color = value ? Theme.Mint : Theme.Disabled;
            var position = new Vector2(value ? Travel : -Travel, 0);
            // Both tweens below belong to the knob, so this stops an unfinished slide and colour
            // change together.
            Tween.CancelAll(knob);
            if (IsRunning)
            {
                // The present colour, so a flip halfway through does not jump.
                var start = track.Color;
                knob.MoveTo(position, Theme.Quick).Eased(Ease.OutBack);
                Tween.Value(knob, 0, 1, Theme.Quick, share => track.Color = Color.Lerp(start, color, share)).Eased(Ease.InOutSine);
            }
            else
            {
                (knob.Position, track.Color) = (position, color);
            }
        }
    }

    public void Flip()
    {
        IsOn = !IsOn;
        onChanged?.Invoke(IsOn);
    }
}
