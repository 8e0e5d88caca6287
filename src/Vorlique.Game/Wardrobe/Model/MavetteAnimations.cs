/*
 * Looks up animations in the clothes bundle by fixed names, again on each read; Mavette draws her
 * idle chain from the two lists.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>The model's animations by their role.</summary>
public static class MavetteAnimations
{
    public static SkeletalAnimation Enter => Named("enter");

    public static SkeletalAnimation Win => Named("win");

    public static SkeletalAnimation Lose => Named("lose");

    public static SkeletalAnimation LoopingLose => Named("lose-loop");

    public static IReadOnlyList<SkeletalAnimation> MainIdles => [Named("idle-breathe"), Named("idle-sway")];

    /// <summary>
    /// Keep at least two: Mavette leaves out the last one played, so three leave two to pick from.
    /// </summary>
    public static IReadOnlyList<SkeletalAnimation> OccasionalIdles => [Named("idle-glance"), Named("idle-shift"), Named("idle-pose")];

    /// <summary>
    /// A missing animation throws on first use instead of returning null.
    /// </summary>
    private static SkeletalAnimation Named(string name) =>
        AssetBundleWrapper.ClothesBundle.FindAnimation(name)
        ?? throw new ContentException($"model/animations/{name}.json", null, "it is missing");
}
