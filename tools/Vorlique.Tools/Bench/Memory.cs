using Vorlique.Desktop;

namespace Vorlique.Tools;

internal static class Memory
{
    /// <summary>What this process holds once all its garbage has been given back.</summary>
    public static double ResidentMegabytes()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        NativeHeap.Trim();
        return Environment.WorkingSet / 1e6;
    }
}
