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
        Assert.All(profiles, profile => Assert.Equal(Path.Combine(folder, "profiles"), Path.GetDirectoryName(profile)));
        Assert.Contains(data.ProfileFolder(new Uri("HTTP://A.B:80/")), profiles);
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

        Assert.Contains(reason, Assert.Single(game.StandardError.ReadToEnd().TrimEnd().Split('\n')));
        Assert.Equal(1, game.ExitCode);
    }
}
