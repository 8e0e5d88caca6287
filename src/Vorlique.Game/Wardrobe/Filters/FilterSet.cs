/*
 * Gives each Filter member one bit of a 128-bit number, so that unions, intersections and tests
 * are plain bit operations. Two static tables translate both ways: BitByValue from a tag to its
 * bit, Members from a bit's position back to the tag. The struct is immutable, and its default is
 * the empty set.
 */
using System.Collections;

namespace Vorlique.Game.Wardrobe;

/// <summary>A set of tags held in one bit each, so that matching thousands of items allocates nothing.</summary>
public readonly record struct FilterSet : IEnumerable<Filter>
{
    /// <summary>
    /// Enum.GetValues sorts by value. This field must stay above BitByValue, because static fields
    /// initialise in textual order and AssignBits reads it.
    /// </summary>
    private static readonly Filter[] Members = Enum.GetValues<Filter>();
    private static readonly UInt128[] BitByValue = AssignBits();

    private readonly UInt128 bits;

    private FilterSet(UInt128 bits) => this.bits = bits;

    internal static int HighestValue => (int)Members[^1];

    public bool IsEmpty => bits == 0;

    public static FilterSet Of(params IEnumerable<Filter> filters) => filters.Aggregate(default(FilterSet), (set, tag) => set.With(tag));

    public static FilterSet operator |(FilterSet left, FilterSet right) => new(left.bits | right.bits);

    public static FilterSet operator &(FilterSet left, FilterSet right) => new(left.bits & right.bits);

    public FilterSet With(Filter filter) => new(bits | BitByValue[(int)filter]);

    public FilterSet Except(FilterSet other) => new(bits & ~other.bits);

    public bool Contains(Filter filter) => (bits & BitByValue[(int)filter]) != 0;

    /// <summary>
    /// An empty other gives true, so a selection without exclusive tags demands none.
    /// </summary>
    public bool ContainsAll(FilterSet other) => (bits & other.bits) == other.bits;

    public bool Overlaps(FilterSet other) => (bits & other.bits) != 0;

    /// <summary>The tags in ascending order.</summary>
    public IEnumerator<Filter> GetEnumerator()
    {
        // Clears the lowest set bit each round: 0110 yields position 1, becomes 0100, yields
        // position 2 and ends at 0.
        for (var rest = bits; rest != 0; rest &= rest - 1)
        {
            yield return Members[(int)UInt128.TrailingZeroCount(rest)];
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => string.Join(", ", this);

    /// <summary>Adds one to the count of each tag, without the cost of an enumerator.</summary>
    internal void CountInto(int[] countByValue)
    {
        for (var rest = bits; rest != 0; rest &= rest - 1)
        {
            countByValue[(int)Members[(int)UInt128.TrailingZeroCount(rest)]]++;
        }
    }

    private static UInt128[] AssignBits()
    {
        var bitByValue = new UInt128[HighestValue + 1];
        foreach (var (index, member) in Members.Index())
        {
            // The bit is the member's position, not its value, so gaps between values cost
            // nothing. Beyond 128 members the shift would wrap and tags would share bits.
            bitByValue[(int)member] = UInt128.One << index;
        }

        return bitByValue;
    }
}
