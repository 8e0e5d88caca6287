/*
 * Starts an Xvfb server on a Linux machine where neither DISPLAY nor WAYLAND_DISPLAY is set, and
 * kills it on disposal.
 */
using System.Diagnostics;

namespace Vorlique.Tools;

/// <summary>An Xvfb server, for a machine that has no display.</summary>
internal sealed class VirtualDisplay : IDisposable
{
    private readonly Process server = Process.Start(
        new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x1080x24 -nolisten tcp -noreset") { RedirectStandardOutput = true })!;

    /// <summary>
    /// With -displayfd 1 the server picks a free display number and writes it to its output once it
    /// is ready, so this read also waits for it: "99" becomes ":99".
    /// </summary>
    private VirtualDisplay() => Name = ":" + server.StandardOutput.ReadLine();

    public string Name { get; }

    public static VirtualDisplay? StartIfNeeded() =>
        OperatingSystem.IsLinux() && IsUnset("DISPLAY") && IsUnset("WAYLAND_DISPLAY") ? new VirtualDisplay() : null;

    public void Dispose()
    {
        server.Kill();
        server.Dispose();
    }

    private static bool IsUnset(string variable) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
}
