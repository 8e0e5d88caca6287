/*
 * Checks how the desktop program starts and how it keeps its data. The refusal tests run the built
 * assembly as a separate process through AssertRefuses, while the others mostly call DataFolder
 * and LogFile directly. A test instance has its own temporary folder, which the test and the
 * process it starts can both try to hold.
 */
using System.Diagnostics;
using Microsoft.Extensions.Logging;

namespace Vorlique.Desktop.Tests;

public sealed class StartupTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("vorlique-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void RefusesToStartWithoutADisplay() => AssertRefuses("no display", "--data", folder);

    [Theory]
    [InlineData("nonsense")]
    [InlineData("file:///etc")]
    public void RefusesAServerThatIsNoWebAddress(string server) => AssertRefuses("--server", "--data", folder, "--server", server);

    [Fact]
    public void RefusesAFolderThatItCannotWrite()
    {
        // No directory can be created beneath an ordinary file, so this path fails whatever rights
        // the tests run with.
        File.WriteAllText(Path.Combine(folder, "file"), "");
        AssertRefuses("cannot be written", "--data", Path.Combine(folder, "file", "data"));
    }

    [Fact]
    public void RefusesAFolderThatAnotherCopyHoldsAndLeavesItAlone()
    {
        using (new DataFolder(folder))
        {
            var before = Directory.GetFileSystemEntries(folder);
            AssertRefuses("another copy", "--data", folder);
            Assert.Equal(before, Directory.GetFileSystemEntries(folder));
        }

        // Taking the folder once more succeeds only if the first holder let go of it on disposal.
        new DataFolder(folder).Dispose();
    }

    [Fact]
    public void EachBackendHasItsOwnProfile()
    {
        using var data = new DataFolder(folder);
        string?[] servers =
            [null, "http://solo", "http://a.b", "http://a-b", "http://a.b:81", "https://a.b", "http://a.b/..%2Fx", "http://[::1]"];
        var profiles = servers.Select(server => data.ProfileFolder(server is null ? null : new Uri(server))).ToList();

        Assert.Distinct(profiles);
        // The parent must be exactly "profiles", so the encoded "../" in one of the addresses
        // cannot lead to a folder elsewhere.
        Assert.All(profiles, profile => Assert.Equal(Path.Combine(folder, "profiles"), Path.GetDirectoryName(profile)));
        Assert.Contains(data.ProfileFolder(new Uri("HTTP://A.B:80/")), profiles);
    }

    [Fact]
    public void AServerThatMovesFindsTheProfileOfItsFormerAddress()
    {
        using var data = new DataFolder(folder);
        Uri first = new("http://a.b:5170"), second = new("https://a.b"), third = new("https://c.d");
        // The second address is asked for its folder before the move, because the last comparison
        // needs the one it had of its own.
        var (profile, begunAnew) = (data.ProfileFolder(first), data.ProfileFolder(second));

        data.MoveProfile(first, second);
        // Repeating a move must leave the result as it was.
        data.MoveProfile(first, second);
        data.MoveProfile(second, third);
        Assert.Equal([profile, profile, profile], new[] { first, second, third }.Select(data.ProfileFolder));

        // Moving an address onto itself gives it back its own folder, while the first and third
        // keep the shared one.
        data.MoveProfile(second, second);
        Assert.Equal([profile, begunAnew, profile], new[] { first, second, third }.Select(data.ProfileFolder));
        Assert.Throws<StartupException>(() => data.MoveProfile(new("http://a.b:5171"), second));
    }

    [Fact]
    public void AFullDiskUnderStandardErrorChangesNoExitCode()
    {
        if (File.Exists("/dev/full"))
        {
            // The shell puts the assembly's path in $0, and exec replaces the shell, so the exit
            // code is the game's own. Writes to /dev/full fail as on a full disk.
            using var game = Process.Start("sh", ["-c", "exec dotnet \"$0\" --server nonsense 2> /dev/full", typeof(DataFolder).Assembly.Location]);
            game.WaitForExit();
            Assert.Equal(1, game.ExitCode);
        }
    }

    [Fact]
    public void LogStaysBoundedAndKeepsTheNewestEntries()
    {
        var path = Path.Combine(folder, "log");
        var log = new LogFile(path, maxBytes: 1000);
        for (var i = 0; i < 200; i++)
        {
            log.LogError(new InvalidOperationException($"cause {i}"), "It failed.");
        }

        Assert.Contains("cause 199", File.ReadAllText(path));
        // The sum takes in whatever the log leaves in the folder, so files it sets aside count
        // towards the bound of twice maxBytes.
        Assert.InRange(Directory.GetFiles(folder).Sum(file => new FileInfo(file).Length), 1000, 2000);
    }

    private static void AssertRefuses(string reason, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(DataFolder).Assembly.Location, .. arguments]) { RedirectStandardError = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        using var game = Process.Start(start)!;
        if (!game.WaitForExit(TimeSpan.FromMinutes(1)))
        {
            game.Kill();
            Assert.Fail("The game started.");
        }

        // TrimEnd removes the final line break, which would otherwise yield a second, empty
        // element and fail Assert.Single.
        Assert.Contains(reason, Assert.Single(game.StandardError.ReadToEnd().TrimEnd().Split('\n')));
        Assert.Equal(1, game.ExitCode);
    }
}
