/*
 * Describes how to draw one model and defers the drawing until a sheet supplies a canvas. The
 * overloads of Of end in the one that takes a pose action, and Strip calls Of for eight moments.
 * An animation of 2 s gives 0, 0.25 and so on to 1.75, so its end is not shown.
 */
using SkiaSharp;

namespace Vorlique.Tools;

/// <summary>One labelled cell of a <see cref="ShotSheet"/>; it draws in model space.</summary>
internal sealed record Shot(string Label, Action<SKCanvas> Draw)
{
    /// <summary>
    /// The four numbers are left, top, right and bottom, not a size: the full view is 780 wide and
    /// 1960 high.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, SKRect> Views = new Dictionary<string, SKRect>
    {
        ["full"] = new(110, 30, 890, 1990),
        ["wide"] = new(40, 0, 1000, 1990),
        ["upper"] = new(170, 330, 830, 1190),
        ["middle"] = new(170, 400, 830, 1400),
        ["lower"] = new(170, 700, 830, 1990),
        ["feet"] = new(330, 1400, 670, 1990),
        ["hair"] = new(270, 30, 730, 800),
        ["face"] = new(370, 170, 610, 450),
    };

    /// <summary>The model standing in a skin, or at one moment of an animation.</summary>
    public static Shot Of(string label, SkeletonData data, Skin skin, SkeletalAnimation? animation = null, float time = 0) =>
        Of(label, data, skin, skeleton =>
        {
            // Without an animation the skeleton keeps the pose it was built with. Otherwise a new
            // state is moved to the given time and only then applied, so earlier shots have no
            // influence.
            if (animation is not null)
            {
                var state = new AnimationState();
                state.SetAnimation(animation, loop: false);
                state.Update(time);
                state.Apply(skeleton);
            }
        });

    /// <summary>Eight evenly spaced frames of an animation.</summary>
    public static IEnumerable<Shot> Strip(SkeletonData data, Skin skin, SkeletalAnimation animation) => Enumerable.Range(0, 8)
        .Select(frame => animation.Duration * frame / 8)
        .Select(time => Of($"{animation.Name} {time:0.0} s", data, skin, animation, time));

    /// <summary>
    /// Each drawing builds its own skeleton, so cells do not share a pose. The skin is set before
    /// the pose action runs, and drawing comes last.
    /// </summary>
    public static Shot Of(string label, SkeletonData data, Skin skin, Action<Skeleton> pose) => new(label, canvas =>
    {
        var skeleton = new Skeleton(data);
        skeleton.SetSkin(skin);
        pose(skeleton);
        using var renderer = new SkeletonRenderer(skeleton);
        renderer.Draw(canvas);
    });
}
