/*
 * Asks an addition question on a panel and runs one of the waiting control's actions, depending on
 * how the question ends. Show keeps the control's lock in guarded, and the answer and close
 * methods read it back, so Show has to come first. Each of them goes through End, which runs the
 * chosen action and hides the panel. With parentalGateOn false, Show takes the right-answer path
 * at once and the panel never opens.
 */
using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>Puts a sum between a child and a guarded action. A wrong answer closes the gate.</summary>
public sealed class ParentalGate(Node panel, Label question, IReadOnlyList<Label> answerLabels) : Component
{
    private ParentalGateButtonLock? guarded;
    private int result;

    public bool parentalGateOn { get; init; } = true;
    public string questionText { get; init; } = "What is";
    public int min { get; init; } = 1;

    /// <summary>Each addend is less than this. The range must allow as many sums as there are answers.</summary>
    public int max { get; init; } = 9;

    public void Show(ParentalGateButtonLock buttonLock)
    {
        guarded = buttonLock;
        if (!parentalGateOn)
        {
            CorrectAnswer();
            return;
        }

        ResetScale();
        panel.Active = true;
        panel.ScaleTo(1, Theme.Quick);
        GenerateQuestion();
    }

    public void Hide() => panel.Active = false;

    public void ResetScale() => panel.Scale = Vector2.Zero;

    /// <summary>
    /// The label's text is compared with the sum, so both must be written by AsText.
    /// </summary>
    public void SubmitAnswer(Label answer) => End(answer.Text == AsText(result) ? guarded?.onCorrectAnswer : guarded?.onWrongAnswer);

    public void CorrectAnswer() => End(guarded?.onCorrectAnswer);

    public void WrongAnswer() => End(guarded?.onWrongAnswer);

    public void Close() => End(guarded?.onClose);

    public void GenerateQuestion()
    {
        var (first, second) = (Dice.Range(min, max), Dice.Range(min, max));
        result = first + second;
        question.Text = $"{questionText} {first} + {second} = ?";
        foreach (var (label, answer) in answerLabels.Zip(GenerateAnswerValues()))
        {
            label.Text = AsText(answer);
        }
    }

    /// <summary>The right answer among distinct wrong ones, ascending.</summary>
    public IReadOnlyCollection<int> GenerateAnswerValues()
    {
        // Addends run from min to max - 1, so the sums run from 2 * min to 2 * max - 2. With 1 and
        // 9 that is 2 to 16, or 15 different sums. With more labels than sums the loop below would
        // never end.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(answerLabels.Count, 2 * (max - min) - 1);
        SortedSet<int> answers = [result];
        while (answers.Count < answerLabels.Count)
        {
            // The set ignores a sum it already holds, so the loop draws again until each label has
            // its own number.
            answers.Add(Dice.Range(min, max) + Dice.Range(min, max));
        }

        return answers;
    }

    protected override void OnWake() => Hide();

    private static string AsText(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void End(Action? outcome)
    {
        outcome?.Invoke();
        Hide();
    }
}
