namespace Vorlique.Engine;

/// <summary>A stretch of a piece with its chords, one for each bar.</summary>
public sealed record Section(string Name, string[] Chords)
{
    internal const int BeatsPerBar = 4;

    public int Beats => Chords.Length * BeatsPerBar;

    /// <summary>What is written for a section. A'' plays what A' does unless it has its own, and A' what A does.</summary>
    internal static T? Find<T>(string name, IReadOnlyDictionary<string, T> parts) where T : class =>
        parts.GetValueOrDefault(name) ?? (name is [.., '\''] ? Find(name[..^1], parts) : null);

    /// <summary>Two chords written "Dm7,G7" share a bar.</summary>
    internal string? ChordAt(double beat)
    {
        if (Chords.Length == 0)
        {
            return null;
        }

        var bar = Chords[(int)(beat / BeatsPerBar + 1e-6)].Split(',');
        return bar[(int)(beat % BeatsPerBar * bar.Length / BeatsPerBar + 1e-6) % bar.Length];
    }
}
