/*
 * Keeps each pair in two dictionaries, one for each direction, so a lookup from either side is a
 * single hash lookup. Add writes to both and is what keeps them mirror images, while the indexer
 * setters write to one of them and leave that duty to the caller. Enumeration walks the
 * first-to-second side.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vorlique.Game.Ui;

/// <summary>A one-to-one map that is read from either side.</summary>
public sealed class TwoWayDictionary<TFirst, TSecond>(
    IEqualityComparer<TFirst>? firstComparer = null,
    IEqualityComparer<TSecond>? secondComparer = null) : IEnumerable<KeyValuePair<TFirst, TSecond>>
    where TFirst : notnull
    where TSecond : notnull
{
    private readonly Dictionary<TFirst, TSecond> firstToSecond = new(firstComparer);
    private readonly Dictionary<TSecond, TFirst> secondToFirst = new(secondComparer);

    /// <summary>Setting changes this direction only.</summary>
    public TSecond this[TFirst first]
    {
        get => firstToSecond[first];
        set => firstToSecond[first] = value;
    }

    /// <summary>Setting changes this direction only.</summary>
    public TFirst this[TSecond second]
    {
        get => secondToFirst[second];
        set => secondToFirst[second] = value;
    }

    public void Add(TFirst first, TSecond second)
    {
        // Both sides are checked before either is written, so a refused pair leaves the two maps
        // as they were. After Add("a", 1), both Add("a", 2) and Add("b", 1) throw.
        if (firstToSecond.ContainsKey(first) || secondToFirst.ContainsKey(second))
        {
            throw new ArgumentException("Duplicate first or second");
        }

        firstToSecond.Add(first, second);
        secondToFirst.Add(second, first);
    }

    public bool TryGetByFirst(TFirst first, [MaybeNullWhen(false)] out TSecond second) => firstToSecond.TryGetValue(first, out second);

    public bool TryGetBySecond(TSecond second, [MaybeNullWhen(false)] out TFirst first) => secondToFirst.TryGetValue(second, out first);

    public IEnumerator<KeyValuePair<TFirst, TSecond>> GetEnumerator() => firstToSecond.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
