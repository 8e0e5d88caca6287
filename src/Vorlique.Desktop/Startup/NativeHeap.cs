using System.Runtime.InteropServices;

namespace Vorlique.Desktop;

/// <summary>Looks after glibc's allocator, which holds the pixels of every picture. Other C libraries need nothing.</summary>
internal static unsafe class NativeHeap
{
    private const int MapThreshold = -3;
    private const int MostArenas = -8;

    private static readonly TimeSpan TimeBetweenTrims = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Left to itself, glibc learns to keep freed bitmaps in a heap for each thread, and those creep up with every scene change.
    /// From here on a large block goes straight back to the system, and the gaps between small ones do so now and then.
    /// </summary>
    public static IDisposable KeepSmall()
    {
        var setOption = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (setOption is not null)
        {
            setOption(MapThreshold, 128 * 1024);
            setOption(MostArenas, 2);
        }

        return new Timer(_ => Trim(), null, TimeBetweenTrims, TimeBetweenTrims);
    }

    /// <summary>Gives back the free pages in the middle of the heap, of which a run of try-ons leaves some 50 MB.</summary>
    public static void Trim()
    {
        var trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
        if (trim is not null)
        {
            trim(0);
        }
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, function, out var address)
            ? address
            : 0;
}
