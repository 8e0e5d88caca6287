/*
 * Checks that save records come back unchanged, that their bytes follow the standard .NET layout,
 * and that unsuitable bytes are refused with InvalidDataException. Two tests forge their input by
 * serializing a valid save and editing the result, so their offsets depend on the exact layout the
 * serializer writes. The nested classes supply the records: one allowed for loading, one left off
 * the list.
 */
using System.Formats.Nrbf;
using System.Text;
using Vorlique.Game.Core;

namespace Vorlique.Game.Tests.Core;

public sealed class SaveSerializerTests
{
    /// <summary>
    /// Runs before the first test; without it, loading EveryKindSaveData would be refused just as
    /// UnlistedSaveData is.
    /// </summary>
    static SaveSerializerTests() => SaveRecords.Allow<EveryKindSaveData>();

    [Fact]
    public void EveryKindOfFieldComesBackAsItWas()
    {
        var record = new EveryKindSaveData
        {
            name = "Zoë ✨",
            time = long.MaxValue,
            date = new DateTime(2021, 6, 15, 12, 0, 0, DateTimeKind.Utc),
            rank = PlayerRank.Gold,
            ranks = [PlayerRank.Bronze, PlayerRank.Diamond],
            ids = [3, -1],
            names = ["a", ""],
            bytes = [1, 255],
            position = new SerializableVector3(1, 2.5f, -3),
            entries = [new() { likes = [1, 2] }, new()],
            scores = new() { [7] = 0.5, [-2] = 9 },
            unsaved = 5,
        };

        var bytes = SaveSerializer.Serialize(new() { ["all"] = record, ["blank"] = new EveryKindSaveData() });
        // Bytes after the end of the message must not disturb loading.
        var loaded = SaveSerializer.Deserialize([.. bytes, .. "the tail of an older save"u8])!;

        // The field is marked NonSerialized and comes back as 0, so the original's 5 is cleared
        // before the strict comparison.
        record.unsaved = 0;
        var copy = Assert.IsType<EveryKindSaveData>(loaded["all"]);
        Assert.Equivalent(record, copy, strict: true);
        // DateTime equality ignores Kind, which therefore needs a check of its own.
        Assert.Equal(DateTimeKind.Utc, copy.date.Kind);
        Assert.Equivalent(new EveryKindSaveData(), loaded["blank"], strict: true);
        Assert.Equal(bytes, SaveSerializer.Serialize(loaded));
    }

    [Fact]
    public void TheBytesAreAStandardDictionaryAndDoNotDependOnTheOrderOfChanges()
    {
        SaveData coins = new IntSaveData { value = 5 }, name = new StringSaveData { value = "x" };
        var bytes = SaveSerializer.Serialize(new() { ["coins"] = coins, ["name"] = name });

        Assert.Equal(bytes, SaveSerializer.Serialize(new() { ["name"] = name, ["coins"] = coins }));
        // The platform's own decoder reads the bytes here, so a mistake shared by Serialize and
        // Deserialize cannot hide. The four names are those that .NET's Dictionary uses when it
        // serializes itself.
        var root = NrbfDecoder.DecodeClassRecord(new MemoryStream(bytes));
        Assert.Equal(["Version", "Comparer", "HashSize", "KeyValuePairs"], root.MemberNames);
        var pairs = ((SZArrayRecord<SerializationRecord>)root.GetArrayRecord("KeyValuePairs")!).GetArray();
        var first = ((ClassRecord)pairs[0]!).GetClassRecord("value")!;
        Assert.Equal("IntSaveData", first.TypeName.FullName);
        Assert.Equal(["typeName", "value"], first.MemberNames);
    }

    [Fact]
    public void AClassOutsideTheAllowListIsRefused()
    {
        // Writing an unlisted class works; the refusal comes on loading, and its message must name
        // the class.
        var bytes = SaveSerializer.Serialize(new() { ["x"] = new UnlistedSaveData() });

        Assert.Contains(nameof(UnlistedSaveData), Assert.Throws<InvalidDataException>(() => SaveSerializer.Deserialize(bytes)).Message);
    }

    [Fact]
    public void AFewBytesCannotClaimAHugeArray()
    {
        const byte Text = 6, RunOfNulls = 14;
        var bytes = SaveSerializer.Serialize(new() { ["x"] = new EveryKindSaveData { names = ["mark"] } });
        // Finds the length prefix 4 followed by the text, five bytes together. Before them stand a
        // four-byte id and the record type, which is where element points.
        var mark = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes("\u0004mark"));
        var element = mark - sizeof(int) - 1;
        Assert.Equal(Text, bytes[element]);
        var huge = BitConverter.GetBytes(100_000_000);
        // The four bytes before the element hold the array's length. They become 100,000,000, and
        // the string record is replaced by one run of as many nulls, so nine bytes claim the whole
        // array.
        byte[] forged = [.. bytes[..(element - sizeof(int))], .. huge, RunOfNulls, .. huge, .. bytes[(mark + 5)..]];

        Assert.Contains("more values", Assert.Throws<InvalidDataException>(() => SaveSerializer.Deserialize(forged)).Message);
    }

    /// <summary>
    /// The limit has to hold both for one text repeated across 500 records and for 500 repeats
    /// within a single record.
    /// </summary>
    [Theory]
    [InlineData(1, 500)]
    [InlineData(500, 1)]
    public void AFewBytesCannotRepeatALongText(int records, int textsPerRecord)
    {
        const byte Text = 6, Reference = 9;
        var longText = new string('x', 1000);
        var marked = Enumerable.Range(0, records).ToDictionary(
            key => $"record{key}",
            SaveData (_) => new EveryKindSaveData { name = "~", names = [.. Enumerable.Repeat("~", textsPerRecord)] });
        var bytes = SaveSerializer.Serialize(new(marked) { ["first"] = new StringSaveData { value = longText } });
        // A length of 1000 needs two bytes in the 7-bit prefix, so the text's id ends two bytes
        // before the text.
        var idEnd = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(longText)) - 2;
        var id = bytes[(idEnd - sizeof(int))..idEnd];

        List<byte> forged = [];
        for (var at = 0; at < bytes.Length; at++)
        {
            // A marker takes seven bytes: type, four of id, length 1 and "~". The length test
            // keeps the slice within the array. Each marker becomes a five-byte reference to the
            // long text, and the extra 6 together with the loop's own step skips it whole.
            var isMark = bytes[at] == Text && bytes.AsSpan(at).Length > 6 && bytes.AsSpan(at + 5, 2).SequenceEqual("\u0001~"u8);
            forged.AddRange(isMark ? [Reference, .. id] : [bytes[at]]);
            at += isMark ? 6 : 0;
        }

        Assert.Contains("more values", Assert.Throws<InvalidDataException>(() => SaveSerializer.Deserialize([.. forged])).Message);
    }

    public class UnlistedSaveData : SaveData;

    public class Entry
    {
        public List<int> likes = [];
    }

    public class EveryKindSaveData : SaveData
    {
        public string? name;
        public long time;
        public DateTime date;
        public PlayerRank rank;
        public List<PlayerRank> ranks = [];
        public int[]? ids;
        public List<string> names = [];
        public byte[] bytes = [];
        public SerializableVector3 position;
        public List<Entry> entries = [];
        public Dictionary<int, double> scores = [];

        [NonSerialized]
        public int unsaved;
    }
}
