using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Finds text that does not fit, blank images, and controls too small or off screen. It runs inside the game.</summary>
internal static class LayoutCheck
{
    private const float Tolerance = 2;

    public static string[] Faults()
    {
        var texts = ScreenReader.Labels(ScreenReader.Front).Where(label => ScreenReader.IsVisible(label.Node)).Select(FaultOf);
        var controls = ScreenReader.Front.Descendants()
            .Where(node => ScreenReader.IsControl(node) && ScreenReader.IsVisible(node) && !IsBackdrop(node))
            .Select(FaultOf);
        var images = ScreenReader.Front.FindAll<Image>().Where(IsBlank).Select(image => $"the image {image.Node} has no picture");
        return [.. texts.Concat(controls).Concat(images).OfType<string>().Distinct()];
    }

    public static bool IsBackdrop(Node node) => Holds(node.WorldRect, Stage.Root.WorldRect);

    private static string? FaultOf(Node control) => control switch
    {
        _ when control.Get<ButtonLook>() is not null && MathF.Min(control.Width, control.Height) < Theme.TapSize - Tolerance =>
            $"the control {control} is too small for a finger",
        _ when !Moves(control) && !Holds(Stage.Root.WorldRect, control.WorldRect) => $"the control {control} is partly off screen",
        _ => null,
    };

    private static string? FaultOf(Label label)
    {
        // Text that players wrote may be of any length: it ends in an ellipsis, or scrolls in its field.
        var fault = label switch
        {
            _ when label.Node.FindAbove<TextField>() is not null => null,
            { Overflows: true } => "overflows its box",
            { IsCut: true, Rich: true } => "is cut short",
            _ when !Moves(label.Node) && !Holds(label.Node.VisibleRect, label.Node.WorldRect) => "is cut off",
            _ => null,
        };
        return fault is null ? null : $"the text \"{ScreenReader.TextOf(label)}\" {fault} ({label.Node})";
    }

    private static bool IsBlank(Image image) =>
        image is { Picture: null, IsRunning: true, Alpha: > 0 } && ScreenReader.IsVisible(image.Node);

    /// <summary>Whatever scrolls or lies on a map is meant to pass the edges.</summary>
    private static bool Moves(Node node) => node.FindAbove<ScrollView>() is not null || node.FindAbove<Camera>() is not null;

    private static bool Holds(Rect outer, Rect inner) =>
        outer.Inflate(Tolerance).Contains(inner.Min) && outer.Inflate(Tolerance).Contains(inner.Max);
}
