/*
 * Shows a rating dialog over a suspended stage and hands the answer back as a task. AskAsync
 * builds the sheet, suspends the stage with it and returns the task, which Answer completes after
 * it has resumed the stage. A tap on a star goes to Rate, which keeps the rating that Submit later
 * sends.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>Stands in for a store's review sheet. Like one, it pauses the game while it is up.</summary>
public sealed class ReviewSheet : Component
{
    private const int MaxStars = 5;

    private readonly TaskCompletionSource<int?> answer = new();
    private readonly List<Image> stars = [];
    private Button submit = null!;
    private int rating;

    /// <summary>The stars that the player gave; null when she declined.</summary>
    public static Task<int?> AskAsync()
    {
        var sheet = new ReviewSheet();
        Stage.Suspend(sheet.Build());
        return sheet.answer.Task;
    }

    /// <summary>
    /// Rate(0) comes last because it uses submit, which is bound only while the dialog's contents
    /// are built. It starts the sheet with no star filled and Submit disabled, so a rating of 0 is
    /// not sent.
    /// </summary>
    private Node Build() => Kit.Layers(Kit.Dialog(
            this,
            Kit.Art(Picture.Load("art/loading/logo")).Sized(450, 200),
            Kit.Heading("Enjoying Vorlique?"),
            Kit.Paragraph("Tap a star to rate the game."),
            Kit.Row(Enumerable.Range(1, MaxStars).Select(BuildStar)),
            Kit.EvenRow(
                Kit.QuietButton("Not now", () => Answer(null)),
                Kit.MainButton("Submit", () => Answer(rating)).Bind(out submit))))
        .Named(nameof(ReviewSheet))
        .Filled(Theme.Shade.WithAlpha(0.6f))
        .Solid()
        .Set(_ => Rate(0));

    private Node BuildStar(int value)
    {
        var star = Kit.Icon(Icons.Star, 112, Theme.Gold).Named($"Star{value}").Bind(out Image image);
        stars.Add(image);
        return star.Tappable(() => Rate(value));
    }

    private void Rate(int value)
    {
        rating = value;
        submit.Interactable = value > 0;
        foreach (var (index, star) in stars.Index())
        {
            // The index counts from 0 and the value from 1, so a value of 3 fills the stars at 0,
            // 1 and 2.
            star.Picture = index < value ? Icons.StarFilled : Icons.Star;
        }
    }

    private void Answer(int? given)
    {
        // The stage resumes first, because completing the task can run the waiting code at once,
        // inside TrySetResult.
        Stage.Resume();
        answer.TrySetResult(given);
    }
}
