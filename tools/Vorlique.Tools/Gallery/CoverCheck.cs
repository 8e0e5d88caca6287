using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Finds controls that something lies over, other than a popup that has dimmed them. It runs inside the game.</summary>
public static class CoverCheck
{
    /// <summary>How far a neighbour, a badge or a scroll bar may reach over a control's edge.</summary>
    private const float Fringe = 24;

    /// <summary>The same for a bubble, which hides what it touches.</summary>
    private const float BubbleFringe = 4;

    public static string[] Faults()
    {
        var nodes = ScreenReader.Front.Descendants().Where(ScreenReader.IsVisible).ToList();
        var inFront = nodes[(nodes.FindLastIndex(IsBarrier) + 1)..];
        var bubbles = inFront.FindAll(node => node.Get<TutorialHintBox>() is not null);
        return
        [
            .. from control in inFront
               where ScreenReader.IsControl(control) && TakesPointer(control) && !IsScenery(control)
               let cover = CoverOf(control) ?? bubbles.Find(bubble => bubble.WorldRect.Overlaps(control.VisibleRect.Inflate(-BubbleFringe)))
               where cover is not null
               select $"the control {control} is covered by {cover}",
        ];
    }

    private static Node? CoverOf(Node control)
    {
        var area = control.VisibleRect.Inflate(-Fringe);
        Vector2[] spots = area.IsEmpty ? [] : [area.Center, area.Min, area.Max, new(area.Left, area.Top), new(area.Right, area.Bottom)];
        return spots.Select(Pointer.HitTest)
            .FirstOrDefault(hit => hit is not null && !hit.IsWithin(control) && !control.IsWithin(hit) && hit.Get<ScrollBar>() is null);
    }

    /// <summary>What fills the screen and keeps the pointer from all behind it.</summary>
    private static bool IsBarrier(Node node) =>
        node.Get<TutorialOverlayPopup>() is not null
        || (LayoutCheck.IsBackdrop(node) && TakesPointer(node) && node.Components.Any(IsPointerTarget));

    private static bool IsPointerTarget(Component component) =>
        component is { IsRunning: true } and (IPointerTarget or Graphic { BlocksPointer: true });

    /// <summary>Markers and gifts pass under everything as the map moves. The panels and the note that stand on it should not.</summary>
    private static bool IsScenery(Node node) =>
        node.FindAbove<Camera>() is not null && node.FindAbove<Popup>() is null && node.FindAbove<NextUnlockedCityIndicator>() is null;

    private static bool TakesPointer(Node? node) => node is null || (!node.IgnoresPointer && TakesPointer(node.Parent));
}
