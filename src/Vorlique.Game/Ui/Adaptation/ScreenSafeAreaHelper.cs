namespace Vorlique.Game.Ui;

/// <summary>What notches cover of the screen, and where its shape lies between the narrowest and the widest.</summary>
public static class ScreenSafeAreaHelper
{
    public static readonly Vector2 NARROWEST_RESOLUTION = new(832, 2268);
    public static readonly Vector2 WIDEST_RESOLUTION = new(1768, 2208);

    /// <summary>1 on the narrowest screen, 0 on the widest.</summary>
    public static float Narrowness => Maths.InverseLerp(Screen.WidestAspect, Screen.NarrowestAspect, Screen.Aspect);

    public static float TopNotchHeight() => Screen.SafeAreaInsets.Top;

    public static float BottomNotchHeight() => Screen.SafeAreaInsets.Bottom;

    /// <summary>How far something at that side must move to clear the notch.</summary>
    public static Vector2 NotchOffset(Side side) => side switch
    {
        Side.Top => new(0, -TopNotchHeight()),
        Side.Bottom => new(0, BottomNotchHeight()),
        _ => Vector2.Zero,
    };
}
