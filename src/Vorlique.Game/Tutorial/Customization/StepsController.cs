/*
 * Shows progress as a row of round boxes and remembers which one is current. Setup has to come
 * first and with at least one step, since the list starts empty and selecting indexes straight
 * into it.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tutorial;

/// <summary>A row of dots, of which the current step's is lit.</summary>
public sealed class StepsController : Component
{
    private const float DotSize = 24;

    private readonly List<Box> steps = [];
    private int currentStep;

    public Color SelectedColor { get; init; } = Theme.Rose;

    public Color DefaultColor { get; init; } = Theme.Disabled;

    public void Setup(int numberOfSteps)
    {
        // Dots are reused and never removed: Setup(2) after Setup(5) keeps five and hides the last
        // three below.
        while (steps.Count < numberOfSteps)
        {
            steps.Add(Node.AddChild(new Node("Step").Square(DotSize)).Add(new Box(DefaultColor, Box.Round)));
        }

        foreach (var (index, dot) in steps.Index())
        {
            (dot.Node.Active, dot.Color) = (index < numberOfSteps, DefaultColor);
        }

        SelectStep(currentStep = 0);
    }

    public void SelectStep(int index) => steps[index].Color = SelectedColor;

    public void DeselectStep(int index) => steps[index].Color = DefaultColor;

    public void SelectNextStep()
    {
        // The old dot is dimmed before the increment loses its index. The current step must not be
        // the last in the list.
        DeselectStep(currentStep);
        SelectStep(++currentStep);
    }
}
