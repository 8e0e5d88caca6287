using System.Text.RegularExpressions;

namespace Vorlique.Game.Core;

/// <summary>Small helpers for numbers and names.</summary>
public static partial class Extensions
{
    /// <summary>Carries a value from one range over to another, without clamping.</summary>
    public static float Remap(this float value, float oldStart, float oldEnd, float newStart, float newEnd) =>
        newStart + (value - oldStart) / (oldEnd - oldStart) * (newEnd - newStart);

    /// <summary>The same for whole numbers; halves go to the even neighbour.</summary>
    public static int Remap(this int value, int oldStart, int oldEnd, int newStart, int newEnd) =>
        Maths.RoundToInt(((float)value).Remap(oldStart, oldEnd, newStart, newEnd));

    /// <summary>The value moved by up to <paramref name="amount"/> either way, then clamped.</summary>
    public static int Randomize(this int value, int amount, int minClamp, int maxClamp, Random? source = null) =>
        Math.Clamp(value + (source ?? Dice.Source).Next(-amount, amount + 1), minClamp, maxClamp);

    public static string SplitCamelCase(this string text) => EndOfWord().Replace(EndOfCapitals().Replace(text, "$1 $2"), "$1 $2");

    public static float AbsDifference(this float a, float b) => MathF.Abs(a - b);

    [GeneratedRegex(@"(\P{Ll})(\P{Ll}\p{Ll})")]
    private static partial Regex EndOfCapitals();

    [GeneratedRegex(@"(\p{Ll})(\P{Ll})")]
    private static partial Regex EndOfWord();
}
