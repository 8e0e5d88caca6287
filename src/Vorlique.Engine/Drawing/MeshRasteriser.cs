using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Draws a textured mesh without a GPU. Skia can too, but its general pipeline takes several times as long.</summary>
/// <remarks>Its loops are optimised at once: the runtime would put that off for as long as new code keeps coming.</remarks>
internal sealed class MeshRasteriser : IDisposable
{
    private const float FixedOne = 1 << 16;

    /// <summary>How many rows before they are drawn texels are called for, since a texture seldom fits the nearest cache.</summary>
    private const float RowsAhead = 4;

    private readonly SKPaint paint = new();
    private SKBitmap? frame;
    private SKImage? frameImage;

    /// <summary>Draws the mesh at the given positions, which it overwrites, under the canvas's matrix and clip.</summary>
    public void Draw(
        SKCanvas canvas, Pixels source, ReadOnlySpan<Vector2> texels, ReadOnlySpan<ushort> triangles, Span<Vector2> positions, SKColor fade)
    {
        var area = MoveToFrame(canvas, positions);
        if (area.Width <= 0 || area.Height <= 0)
        {
            return;
        }

        var target = ClearFrame(area.Size);
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            if (Matrix3x2.Invert(Basis(positions[a], positions[b], positions[c]), out var toTriangle))
            {
                Fill(target, source, positions[a], positions[b], positions[c], toTriangle * Basis(texels[a], texels[b], texels[c]));
            }
        }

        var saves = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(area);
        paint.Color = fade;
        canvas.DrawImage(frameImage, area.Left, area.Top, SKSamplingOptions.Default, paint);
        canvas.RestoreToCount(saves);
    }

    public void Dispose()
    {
        paint.Dispose();
        frameImage?.Dispose();
        frame?.Dispose();
    }

    private static Matrix3x2 Basis(Vector2 a, Vector2 b, Vector2 c) => new(b.X - a.X, b.Y - a.Y, c.X - a.X, c.Y - a.Y, a.X, a.Y);

    /// <summary>Finds the visible pixels that the mesh spans, and makes the positions relative to their corner.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static SKRectI MoveToFrame(SKCanvas canvas, Span<Vector2> positions)
    {
        var view = canvas.TotalMatrix;
        var toDevice = new Matrix3x2(view.ScaleX, view.SkewY, view.SkewX, view.ScaleY, view.TransX, view.TransY);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref var position in positions)
        {
            position = Vector2.Transform(position, toDevice);
            (min, max) = (Vector2.Min(min, position), Vector2.Max(max, position));
        }

        var area = SKRectI.Intersect(SKRectI.Ceiling(new SKRect(min.X, min.Y, max.X, max.Y), outwards: true), canvas.DeviceClipBounds);
        foreach (ref var position in positions)
        {
            position -= new Vector2(area.Left, area.Top);
        }

        return area;
    }

    // A pixel belongs to the triangle that holds its centre. Neighbours work out their shared edge alike, so they leave no seam.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Fill(Pixels target, Pixels source, Vector2 top, Vector2 middle, Vector2 bottom, in Matrix3x2 toTexture)
    {
        static int Pixel(float at, int limit) => Math.Clamp(float.ConvertToIntegerNative<int>(MathF.Ceiling(at - 0.5f)), 0, limit);
        static float EdgeAt(Vector2 from, Vector2 to, float y) => from.X + (to.X - from.X) * (y - from.Y) / (to.Y - from.Y);

        (top, middle) = top.Y <= middle.Y ? (top, middle) : (middle, top);
        (middle, bottom) = middle.Y <= bottom.Y ? (middle, bottom) : (bottom, middle);
        (top, middle) = top.Y <= middle.Y ? (top, middle) : (middle, top);
        var step = (Fixed(toTexture.M11), Fixed(toTexture.M12));
        var ahead = (int)(RowsAhead * toTexture.M22) * source.Stride + (int)(RowsAhead * toTexture.M21);

        // Each row is worked out while the one above it is drawn, since the processor can do both at once.
        var (left, length, start) = (0, 0, (0, 0));
        for (int row = Pixel(top.Y, target.Height), end = Pixel(bottom.Y, target.Height); row <= end; row++)
        {
            var y = row + 0.5f;
            var one = Pixel(EdgeAt(top, bottom, y), target.Width);
            var other = Pixel(y < middle.Y ? EdgeAt(top, middle, y) : EdgeAt(middle, bottom, y), target.Width);
            var next = Math.Min(one, other);
            var texel = Vector2.Transform(new Vector2(next + 0.5f, y), toTexture) - new Vector2(0.5f);
            if (length > 0)
            {
                Blend(target.Row(row - 1).Slice(left, length), source, start, step, ahead);
            }

            (left, length, start) = (next, Math.Abs(one - other), (Fixed(texel.X), Fixed(texel.Y)));
        }
    }

    /// <summary>Lays a line of smoothly sampled, premultiplied texels over a run of pixels.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static unsafe void Blend(Span<uint> run, Pixels source, (int U, int V) start, (int U, int V) step, int ahead)
    {
        var (u, v) = start;
        var (width, last) = (source.Stride, source.Data.Length - source.Stride - 1);
        ref var texels = ref MemoryMarshal.GetReference(source.Data);
        var later = (uint*)Unsafe.AsPointer(ref texels) + ahead;
        foreach (ref var pixel in run)
        {
            var at = (v >> 16) * width + (u >> 16);
            var (across, down) = ((ushort)(byte)(u >> 8), (ushort)(byte)(v >> 8));
            (u, v) = (u + step.U, v + step.V);
            if ((uint)at >= last)
            {
                continue;
            }

            if (Sse.IsSupported)
            {
                Sse.Prefetch0(later + at);
            }

            var (upper, lower) = (Pair(ref texels, at), Pair(ref texels, at + width));
            if ((upper | lower) == 0)
            {
                continue;
            }

            var column = Mix(Channels(upper), Channels(lower), down);
            var colour = Mix(column, Vector128.Shuffle(column.AsUInt64(), Vector128.Create(1ul, 1)).AsUInt16(), across);
            var seenThrough = Vector128.Create((ushort)256) - Vector128.Shuffle(colour, Vector128.Create((ushort)3));
            colour += Channels(pixel) * seenThrough >> 8;
            pixel = Vector128.Narrow(colour, colour).AsUInt32().ToScalar();
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static int Fixed(float at) => float.ConvertToIntegerNative<int>(at * FixedOne);

    /// <summary>A texel and its right neighbour. The caller has checked that both exist.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ulong Pair(ref uint texels, int at) =>
        Unsafe.ReadUnaligned<ulong>(ref Unsafe.As<uint, byte>(ref Unsafe.Add(ref texels, at)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Channels(ulong pixels) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixels).AsByte());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Mix(Vector128<ushort> from, Vector128<ushort> to, ushort share) =>
        (from << 8) + (to - from) * share >> 8;

    private Pixels ClearFrame(SKSizeI size)
    {
        if (frame is null || frame.Width < size.Width || frame.Height < size.Height)
        {
            var (width, height) = (frame?.Width ?? 0, frame?.Height ?? 0);
            frameImage?.Dispose();
            frame?.Dispose();

            // Some room to move in, so that a gesture does not ask for a new frame at every step.
            frame = new SKBitmap(Math.Max(width, size.Width * 9 / 8), Math.Max(height, size.Height * 33 / 32));
            frameImage = SKImage.FromPixels(frame.Info, frame.GetPixels());
        }

        var pixels = new Pixels(frame.GetPixelSpan(), frame.Width, size);
        for (var row = 0; row < size.Height; row++)
        {
            pixels.Row(row).Clear();
        }

        return pixels;
    }
}
