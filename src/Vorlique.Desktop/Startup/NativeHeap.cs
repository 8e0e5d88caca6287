using System.Runtime.InteropServices;

namespace Vorlique.Desktop;

/// <summary>Sets up the C library's allocator, which holds the pixels of every picture.</summary>
internal static unsafe class NativeHeap
{
    private const int MapThreshold = -3;
    private const int MostArenas = -8;

    /// <summary>
    /// Left to itself, glibc learns to keep freed bitmaps in a heap for each thread, and those creep up with every scene change.
    /// With these limits a large block goes straight back to the system. Other C libraries need nothing.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libc.so.6", out var library)
            && NativeLibrary.TryGetExport(library, "mallopt", out var address))
        {
            var setOption = (delegate* unmanaged<int, int, int>)address;
            setOption(MapThreshold, 128 * 1024);
            setOption(MostArenas, 2);
        }
    }
}
