using System.Buffers.Binary;
using System.Globalization;

namespace Vorlique.Postgres;

/// <summary>A <see cref="Selection"/> as a call of the SQL function that lists the selected children.</summary>
internal sealed record ChildQuery(string Function, object[] Arguments)
{
    public static ChildQuery Of(NodePath list, Selection selection, Place? beyond)
    {
        var (function, (low, high)) = selection.OrderBy is { } field
            ? ("children_by_rank", RankRange(list, field, selection.FromEnd, beyond))
            : ("children_by_key", KeyRange(RowKey.Of(list), selection, beyond?.Key));
        return new(function, [list, low, high, selection.FromEnd, selection.Limit ?? int.MaxValue]);
    }

    /// <summary>Bytes whose plain order is that of <see cref="Place.Compare(Place, Place)"/>, within one list and field.</summary>
    public static byte[] PlaceOf(NodePath list, string field, Place place) =>
        [.. StartOf(list, field), (byte)place.Rank.Kind, .. Sortable(place.Rank.Leaf), .. Driver.Bytes(RowKey.Child("", place.Key))];

    private static (byte[], byte[]) KeyRange(string parent, Selection selection, string? beyond)
    {
        var (low, high) = RowKey.Children(parent, selection.StartAt, selection.FromEnd, beyond);
        return (Driver.Bytes(low), Driver.Bytes(high));
    }

    private static (byte[], byte[]) RankRange(NodePath list, string field, bool fromEnd, Place? beyond)
    {
        var low = StartOf(list, field);
        byte[] high = [.. low, byte.MaxValue];
        return beyond is null ? (low, high) : fromEnd ? (low, PlaceOf(list, field, beyond)) : ([.. PlaceOf(list, field, beyond), 0], high);
    }

    /// <summary>No key holds a NUL, so the places of a list and of one inside it do not mix.</summary>
    private static byte[] StartOf(NodePath list, string field) => Driver.Bytes($"{RowKey.Of(list)}\0{field}\0");

    private static byte[] Sortable(object? leaf) => leaf switch
    {
        null => [],
        bool flag => [flag ? (byte)1 : (byte)0],

        // UTF-8 never uses the highest bytes, so all can move up to leave 0 for the end.
        string text => [.. Driver.Bytes(text).Select(unit => (byte)(unit + 1)), 0],

        // Large integers that round to the same double are told apart by the second half.
        _ => [.. Sortable(Convert.ToDouble(leaf, CultureInfo.InvariantCulture)), .. BigEndian((leaf as long? ?? 0) ^ long.MinValue)],
    };

    private static byte[] Sortable(double number) =>
        BigEndian(BitConverter.DoubleToInt64Bits(number) is var bits && bits < 0 ? ~bits : bits ^ long.MinValue);

    private static byte[] BigEndian(long bits)
    {
        var bytes = new byte[sizeof(long)];
        BinaryPrimitives.WriteInt64BigEndian(bytes, bits);
        return bytes;
    }
}
