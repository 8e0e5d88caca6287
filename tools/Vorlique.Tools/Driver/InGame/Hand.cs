namespace Vorlique.Tools;

/// <summary>Sends the same pointer and key events as the window does.</summary>
internal static class Hand
{
    private static Vector2 position;

    /// <summary>In real seconds of the game; long ago before the first press.</summary>
    public static double LastPressAt { get; private set; } = double.NegativeInfinity;

    private static InputRouter Input => Runtime.Current.Input;

    public static void Press(Vector2 pixel)
    {
        LastPressAt = Clock.RealTime;
        Input.PointerDown(position = pixel);
    }

    public static void MoveTo(Vector2 pixel) => Input.PointerMove(position = pixel);

    public static void Release() => Input.PointerUp(position);

    /// <summary>Leaves the window, so that nothing stays hovered.</summary>
    public static void Withdraw() => MoveTo(-Vector2.One);

    public static void Type(string text) => Input.Type(text);

    public static void Press(Key key) => Input.KeyDown(key);

    public static void TurnWheel(Vector2 pixel, float notches)
    {
        MoveTo(pixel);
        Input.Wheel(new Vector2(0, notches));
    }

    /// <summary>Turns the wheel a little towards the target, and tells whether its middle is in view already.</summary>
    public static bool ScrollTowards(string target)
    {
        if (ScreenReader.Matches(target).FirstOrDefault() is not { } node)
        {
            return false;
        }

        for (var list = node.FindAbove<ScrollView>(); list is not null; list = list.Node.Parent?.FindAbove<ScrollView>())
        {
            var (view, middle) = (list.Node.VisibleRect, node.WorldRect.Center);
            var beyond = middle - Vector2.Clamp(middle, view.Min, Vector2.Max(view.Min, view.Max));
            var notches = list.Axis == Axis.Horizontal ? -beyond.X : beyond.Y;
            if (!view.IsEmpty && notches != 0)
            {
                TurnWheel(Runtime.Current.ToWindow(view.Center), MathF.CopySign(0.15f, notches));
                return false;
            }
        }

        return ScreenReader.IsVisible(node);
    }
}
