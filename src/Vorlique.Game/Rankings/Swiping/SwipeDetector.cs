using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>Holds each touch anywhere on the screen against some rules, and fires every rule that it matches.</summary>
public sealed class SwipeDetector(params IReadOnlyList<OnSwipeSettings> swipeSettings) : Component
{
    private Vector2 fingerDown;
    private double fingerDownTime;

    protected override void OnFrame()
    {
        if (Pointer.WentDown)
        {
            (fingerDown, fingerDownTime) = (Pointer.Position, Clock.RealTime);
        }

        if (Pointer.WentUp)
        {
            CheckSwipes();
        }
    }

    private void CheckSwipes()
    {
        var seconds = (float)(Clock.RealTime - fingerDownTime);
        foreach (var rule in swipeSettings.Where(rule => rule.Matches(fingerDown, Pointer.Position, seconds)))
        {
            rule.RaiseEvent();
        }
    }
}
