/*
 * Writes samples as a WAV file, the header field by field and then the data.
 */
using System.Runtime.InteropServices;

namespace Vorlique.Tools;

internal static class Wave
{
    /// <summary>Writes interleaved stereo as 16-bit PCM.</summary>
    public static void Write(string path, float[] stereo)
    {
        // The full path is taken first, so that a bare file name also has a folder.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        const int frameBytes = Mixer.Channels * sizeof(short);
        // A sample of 1 becomes 32767; fractions are cut off.
        var data = MemoryMarshal.AsBytes<short>(Array.ConvertAll(stereo, sample => (short)(sample * short.MaxValue)));
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write("RIFF"u8);
        // Counts what follows this field: 4 bytes for WAVE, 24 for the format chunk, 8 for the
        // data chunk's header, and the data.
        writer.Write(36 + data.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)Mixer.Channels);
        writer.Write(Mixer.SampleRate);
        writer.Write(Mixer.SampleRate * frameBytes);
        writer.Write((short)frameBytes);
        writer.Write((short)(8 * sizeof(short)));
        writer.Write("data"u8);
        writer.Write(data.Length);
        writer.Write(data);
    }
}
