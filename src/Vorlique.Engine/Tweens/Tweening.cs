/*
 * Turns a property of a node or graphic, an end value and a time in seconds into a tween. Tween.Of
 * gets one delegate that reads the start value and one that writes the blend for a progress t. The
 * Vector2 properties go through Towards, which blends for them, while rotation, opacity, alpha and
 * colour call Tween.Of themselves because they need another kind of Lerp. The end value is fixed
 * by the call, unlike the start value.
 */
namespace Vorlique.Engine;

/// <summary>The usual tweens. Each starts from the value found when its delay is over, and belongs to the node that it changes.</summary>
public static class Tweening
{
    /// <summary>Moves the anchored position.</summary>
    public static Tween MoveTo(this Node node, Vector2 position, float seconds) =>
        Towards(node, seconds, () => node.Position, position, value => node.Position = value);

    public static Tween MoveLocalTo(this Node node, Vector2 position, float seconds) =>
        Towards(node, seconds, () => node.LocalPosition, position, value => node.LocalPosition = value);

    public static Tween ShiftTo(this Node node, Vector2 shift, float seconds) =>
        Towards(node, seconds, () => node.Shift, shift, value => node.Shift = value);

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds) =>
        Towards(node, seconds, () => node.Scale, scale, value => node.Scale = value);

    /// <summary>
    /// Gives both axes the same end value, so a node scaled unevenly ends up even.
    /// </summary>
    public static Tween ScaleTo(this Node node, float scale, float seconds) => node.ScaleTo(new Vector2(scale), seconds);

    public static Tween ResizeTo(this Node node, Vector2 sizeDelta, float seconds) =>
        Towards(node, seconds, () => node.SizeDelta, sizeDelta, value => node.SizeDelta = value);

    /// <summary>
    /// Blends the plain numbers and does not look for the shorter way round: from 350 to 10 it is
    /// at 180 halfway.
    /// </summary>
    public static Tween RotateTo(this Node node, float degrees, float seconds) =>
        Tween.Of(node, seconds, () => node.Rotation, (from, t) => node.Rotation = float.Lerp(from, degrees, t));

    /// <summary>Fades the node with everything below it.</summary>
    public static Tween FadeTo(this Node node, float opacity, float seconds) =>
        Tween.Of(node, seconds, () => node.Opacity, (from, t) => node.Opacity = Maths.Lerp(from, opacity, t));

    /// <summary>Fades this graphic alone.</summary>
    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.Of(graphic.Node, seconds, () => graphic.Alpha, (from, t) => graphic.Alpha = Maths.Lerp(from, alpha, t));

    public static Tween TintTo(this Graphic graphic, Color color, float seconds) =>
        Tween.Of(graphic.Node, seconds, () => graphic.Color, (from, t) => graphic.Color = Color.Lerp(from, color, t));

    /// <summary>
    /// Both components share t, so the value takes a straight path: from (0, 0) to (100, 50) it is
    /// (50, 25) when t is 0.5.
    /// </summary>
    private static Tween Towards(Node node, float seconds, Func<Vector2> read, Vector2 target, Action<Vector2> write) =>
        Tween.Of(node, seconds, read, (from, t) => write(Vector2.Lerp(from, target, t)));
}
