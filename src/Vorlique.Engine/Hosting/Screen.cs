namespace Vorlique.Engine;

/// <summary>The part of the window that shows the game: at least 1080 × 1920 units, and longer on one side to fill it.</summary>
public static class Screen
{
    public const float NarrowestAspect = 832f / 2268;
    public const float WidestAspect = 1768f / 2208;

    public static Vector2 ReferenceSize => new(1080, 1920);

    /// <summary>In units. Pointer positions and world positions are measured in these too.</summary>
    public static Vector2 Size => Stage.Root.Size;

    public static float Width => Size.X;
    public static float Height => Size.Y;
    public static float Aspect => Width / Height;
    public static float PixelsPerUnit => Runtime.Current.PixelsPerUnit;

    /// <summary>Whether the frame drawn last lacked a picture or a change of clothes, which a worker is still preparing.</summary>
    public static bool IsCatchingUp => Runtime.Current.IsCatchingUp;

    /// <summary>Repeated over what the game leaves of a very wide or very narrow window.</summary>
    public static Picture? Wallpaper
    {
        get => Runtime.Current.Wallpaper;
        set => Runtime.Current.Wallpaper = value;
    }

    /// <summary>What a notch or a home bar covers; nothing on a desktop.</summary>
    public static Insets SafeAreaInsets
    {
        get => Runtime.Current.SafeAreaInsets;
        set => Runtime.Current.SafeAreaInsets = value;
    }
}
