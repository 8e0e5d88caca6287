namespace Vorlique.Game.Core;

public static class ListExtensions
{
    /// <summary>Any element, or the default for a missing or empty list.</summary>
    public static T? GetRandom<T>(this IReadOnlyList<T>? list) => list is { Count: > 0 } ? Dice.Pick(list) : default;

    /// <summary>The element that a seed always picks, or the default for a missing or empty list.</summary>
    public static T? GetRandom<T>(this IReadOnlyList<T>? list, int seed) =>
        list is { Count: > 0 } ? list[new Random(seed).Next(list.Count)] : default;

    /// <summary>
    /// Shuffles in place. No extension, since without this namespace's import LINQ's would be called unnoticed, and leave the list alone.
    /// </summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (var last = list.Count - 1; last > 0; last--)
        {
            var other = Dice.Range(0, last + 1);
            (list[other], list[last]) = (list[last], list[other]);
        }
    }
}
