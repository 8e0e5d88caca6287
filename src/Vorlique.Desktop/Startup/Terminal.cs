using System.Runtime.InteropServices;

namespace Vorlique.Desktop;

internal static partial class Terminal
{
    private const int ParentProcess = -1;

    /// <summary>On Windows a windowed program has no console. This lets it print to the one that started it, if one did.</summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
        {
            AttachConsole(ParentProcess);
        }
    }

    [LibraryImport("kernel32")]
    private static partial void AttachConsole(int process);
}
