/*
 * Checks that the idles can follow the entrance, the win and one another, themselves included,
 * without a jump, and that the looping lose can follow the lose and itself. Poses are built and
 * compared inside the running player, and only text comes out, so a failure names the pairs that
 * do not fit.
 */
using Vorlique.Engine;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

public sealed class MavetteAnimationTests
{
    /// <summary>Queued animations follow each other without blending, so a pose that differs would show as a jump.</summary>
    [Fact]
    public void EachAnimationEndsInThePoseThatItsSuccessorsStartIn()
    {
        using var player = Player.Start();

        var jumps = player.Get(() =>
        {
            SkeletalAnimation[] idles = [.. MavetteAnimations.MainIdles, .. MavetteAnimations.OccasionalIdles];
            SkeletalAnimation[] beforeIdles = [MavetteAnimations.Enter, MavetteAnimations.Win, .. idles];
            return beforeIdles.SelectMany(first => idles.Select(next => (First: first, Next: next)))
                .Append((First: MavetteAnimations.Lose, Next: MavetteAnimations.LoopingLose))
                .Append((First: MavetteAnimations.LoopingLose, Next: MavetteAnimations.LoopingLose))
                .Where(pair => !PoseAt(pair.First, pair.First.Duration).SequenceEqual(PoseAt(pair.Next, 0)))
                .Select(pair => $"{pair.First} to {pair.Next}")
                .ToArray();
        });

        Assert.Empty(jumps);
    }

    private static BonePose[] PoseAt(SkeletalAnimation animation, float time)
    {
        var figure = new SkeletonAnimation(AssetBundleWrapper.ClothesBundle);
        // Without looping, a time equal to the duration stays on the last pose and does not wrap
        // round to the first.
        figure.AnimationState.SetAnimation(animation, loop: false);
        figure.Update(time);
        return figure.Skeleton.Pose.ToArray();
    }
}
