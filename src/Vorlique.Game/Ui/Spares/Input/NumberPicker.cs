/*
 * Keeps a number and its label in step by sending the start value and both buttons through one
 * setter.
 */
using System.Globalization;

namespace Vorlique.Game.Ui;

/// <summary>A number that two buttons step up and down within limits.</summary>
public sealed class NumberPicker(Label numberText, int startingNumber = 1, int minNumber = 0, int maxNumber = 9) : Component
{
    public bool TextEmptyWhenZero { get; init; } = true;

    public int SelectedNumber
    {
        get;
        private set
        {
            // With limits 0 to 9, a step up from 9 asks for 10 and is clamped back to 9.
            field = Math.Clamp(value, minNumber, maxNumber);
            numberText.Text = field == 0 && TextEmptyWhenZero ? "" : field.ToString(CultureInfo.InvariantCulture);
        }
    }

    public void UpButtonClicked() => SelectedNumber++;

    public void DownButtonClicked() => SelectedNumber--;

    protected override void OnWake() => SelectedNumber = startingNumber;
}
