namespace Vorlique.Engine;

/// <summary>The mouse, standing in for a finger, for code that polls it. Positions are stage units from the lower left corner.</summary>
public static class Pointer
{
    public static Vector2 Position => Router.Position;

    /// <summary>The movement in this frame.</summary>
    public static Vector2 Delta => Router.FrameDelta;

    public static bool IsDown => Router.Press is not null;
    public static bool WentDown => Router.WentDown;
    public static bool WentUp => Router.WentUp;

    private static InputRouter Router => Runtime.Current.Input;

    /// <summary>The frontmost node that takes the pointer at a point of the stage.</summary>
    public static Node? HitTest(Vector2 point) =>
        Screen.Size is var size && new Rect(0, 0, size.X, size.Y).Contains(point) ? HitTest(Stage.Foreground ?? Stage.Root, point) : null;

    /// <summary>Whether the pointer could touch the middle of a node, so that nothing covers it.</summary>
    public static bool Reaches(Node node) => HitTest(node.VisibleRect.Center)?.IsWithin(node) == true;

    private static Node? HitTest(Node node, Vector2 pointInParent)
    {
        if (!node.Active || node.IgnoresPointer || !Matrix3x2.Invert(node.ToParent, out var toLocal))
        {
            return null;
        }

        var point = Vector2.Transform(pointInParent, toLocal);
        var inside = node.Rect.Contains(point);
        for (var i = node.Children.Count - 1; i >= 0 && (inside || !node.ClipsChildren); i--)
        {
            if (HitTest(node.Children[i], point) is { } hit)
            {
                return hit;
            }
        }

        for (var i = 0; inside && i < node.Components.Count; i++)
        {
            if (node.Components[i] is { IsRunning: true } and (IPointerTarget or Graphic { BlocksPointer: true }))
            {
                return node;
            }
        }

        return null;
    }
}
