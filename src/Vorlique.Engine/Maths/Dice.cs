namespace Vorlique.Engine;

/// <summary>The game's shared source of chance. The host seeds it, so a headless run repeats exactly.</summary>
public static class Dice
{
    public static Random Source => Runtime.Current.Random;

    /// <summary>Starts the source afresh, so that the same draws follow.</summary>
    public static void Seed(int seed) => Runtime.Current.Random = new Random(seed);

    /// <summary>A whole number from <paramref name="min"/> to just below <paramref name="max"/>; min when they are equal.</summary>
    public static int Range(int min, int max) => max <= min ? min : Source.Next(min, max);

    /// <summary>A number from <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public static float Range(float min, float max) => min + (max - min) * (Source.Next((1 << 24) + 1) / (float)(1 << 24));

    public static T Pick<T>(IReadOnlyList<T> choices) => choices[Source.Next(choices.Count)];
}
