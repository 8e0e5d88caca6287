/*
 * Shows the progress of a voting round as a bar with one stop for each vote. Build places the
 * stops and marks those already reached, OnWake sets the starting fill, and each
 * MoveToNextStopPoint call fills one step and then plays that stop's effect.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The bar that each vote fills by one stop.</summary>
public sealed class VoteLevelsFillImageView : Component
{
    private const float StepSeconds = 0.25f;

    private readonly List<VoteLevelsVisualsWrapper> stops = [];
    private Slider bar = null!;
    private int currentPoint = CompetitionVotingManager.VotesInRound;
    private int tween;

    public static Node Build(out VoteLevelsFillImageView view, IReadOnlyList<VoteReward> levels)
    {
        view = new VoteLevelsFillImageView();
        var node = Kit.Bar().Bind(out view.bar);
        for (var votes = 1; votes <= VotingBatch.MaxDuels; votes++)
        {
            // A vote count without a reward level gets an empty list, which makes a plain dot.
            var stop = new VoteLevelsVisualsWrapper(levels.FirstOrDefault(level => level.CorrectGuessesNeeded == votes)?.Reward ?? []);
            node.AddChild(stop.Build(reached: votes <= view.currentPoint).CenteredOn(new Vector2(ShareAt(votes), 0.5f)));
            view.stops.Add(stop);
        }

        return node.With(view);
    }

    public void MoveToNextStopPoint()
    {
        if (currentPoint < stops.Count)
        {
            Tween.Cancel(tween, complete: true);
            // The count of reached stops is also the index of the next: at 3 it takes the fourth
            // stop and fills to 4.
            var stop = stops[currentPoint++];
            tween = bar.FillTo(ShareAt(currentPoint), StepSeconds).Eased(Ease.InOutSine).Then(stop.DoEffect);
        }
    }

    protected override void OnWake() => bar.Value = ShareAt(currentPoint);

    private static float ShareAt(int votes) => (float)votes / VotingBatch.MaxDuels;
}
