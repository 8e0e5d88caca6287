/*
 * Plays against a real server process that is killed and started again, to check that neither a
 * crash nor a return to an older backup costs coins. The constructor serves a temporary data
 * folder, and the tests later serve the same address again so that the devices can reconnect.
 * Dispose stops the process before deleting the folder it works in.
 */
using System.Diagnostics;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Server;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

/// <summary>Two devices on the real server, in a process of its own.</summary>
[Collection(nameof(RealTime))]
public sealed class ServerRestartTests : IDisposable
{
    private readonly DirectoryInfo data = Directory.CreateTempSubdirectory("vorlique-");
    private ChildServer server;

    /// <summary>
    /// Port 0 lets the system choose a free port; restarts use server.Url, which holds the chosen
    /// one.
    /// </summary>
    public ServerRestartTests() => server = Serve("http://127.0.0.1:0");

    public void Dispose()
    {
        server.Dispose();
        data.Delete(recursive: true);
    }

    [Fact]
    public void AKilledServerCostsNothingAtTheNextChangeOfDevice()
    {
        using var world = World.OnServer(server.Url);
        var (first, second) = (world.Join(), world.Join());
        first.Register();
        first.Earn(1000);
        var together = first.Coins + second.Coins;

        server.Dispose();
        // The loss has to be noticed first, or the wait for availability below could pass on the
        // state from before the kill.
        first.Until(() => !BackendClient.Current.IsReachable);
        server = Serve(server.Url.ToString());
        Array.ForEach([first, second], player => player.Until(MultiplayerController.FirebaseAvailable, seconds: 60));
        second.SwitchToRegistered();

        Assert.Equal((together, together), (second.Coins, second.CoinsOnServer));
        first.Sees("Logged out");
    }

    [Fact]
    public void ARestoredBackupCostsNothingThatHerDeviceStillHas()
    {
        using var world = World.OnServer(server.Url);
        var player = world.Join();
        player.Register();
        var backup = Path.Combine(data.FullName, "backup");
        using (var command = Process.Start("dotnet", [typeof(GameServer).Assembly.Location, "backup", backup, "--data", data.FullName]))
        {
            command.WaitForExit();
        }

        // These uploads come after the backup, so the restored server is behind the device and the
        // device has to bring it up to date.
        player.UploadMoreOftenThanADeviceRemembers();
        var coins = player.Coins;
        server.Dispose();
        server = Serve(server.Url.ToString(), backup);

        player.Relaunching(() => { });
        Assert.Equal((coins, coins), (player.Coins, player.CoinsOnServer));
        Assert.Empty(player.Popups);
    }

    private ChildServer Serve(string url, string? folder = null) =>
        new(typeof(GameServer).Assembly, ["--data", folder ?? data.FullName], ("ASPNETCORE_URLS", url));
}
