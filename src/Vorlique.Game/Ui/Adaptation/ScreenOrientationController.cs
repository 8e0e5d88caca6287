using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

public enum ScreenOrientation
{
    Portrait,
    Landscape,
}

/// <summary>Reports when the screen turns. A desktop window cannot be told how to turn, so there is nothing to request.</summary>
public sealed class ScreenOrientationController : Component
{
    private ScreenOrientation previous;

    private static ScreenOrientation Current => Screen.Aspect > 1 ? ScreenOrientation.Landscape : ScreenOrientation.Portrait;

    protected override void OnEnable() => previous = Current;

    protected override void OnFrame()
    {
        if (Current != previous)
        {
            previous = Current;
            EventManager.ScreenOrientationChanged(previous);
        }
    }
}
