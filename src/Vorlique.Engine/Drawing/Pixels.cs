using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>A view of premultiplied 32-bit pixels, whose rows lie <see cref="Stride"/> pixels apart.</summary>
internal readonly ref struct Pixels(Span<byte> bytes, int stride, SKSizeI size)
{
    private const uint FaintestSeen = 8u << 24;

    public Span<uint> Data { get; } = MemoryMarshal.Cast<byte, uint>(bytes);

    public int Stride { get; } = stride;

    public int Width { get; } = size.Width;

    public int Height { get; } = size.Height;

    public Span<uint> Row(int row) => Data.Slice(row * Stride, Width);

    /// <summary>Whether nothing can be seen of the outermost pixels.</summary>
    public bool HasClearEdges()
    {
        for (var row = 0; row < Height; row++)
        {
            if ((Row(row)[0] | Row(row)[^1]) >= FaintestSeen)
            {
                return false;
            }
        }

        return !Row(0).ContainsAnyInRange(FaintestSeen, uint.MaxValue) && !Row(Height - 1).ContainsAnyInRange(FaintestSeen, uint.MaxValue);
    }
}
