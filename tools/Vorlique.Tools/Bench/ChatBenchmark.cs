/*
 * Checks that a chat room kept open does not grow as messages stream through it. The same load
 * runs twice: the first round brings the game to a steady state, and the second is measured
 * against the figures taken in between. Receive posts through the crowd, advances a frame and
 * draws it, so the messages are rendered as well as received.
 */
using SkiaSharp;
using Vorlique.Game.Social;

namespace Vorlique.Tools;

internal sealed class ChatBenchmark : IBenchmark
{
    private const int Messages = 10_000;
    private const int MessagesPerFrame = 2;
    private const double ManagedNoiseMegabytes = 2;
    private const double NoiseMegabytes = 20;

    public string Name => "chat";

    public string Description => "What memory 10,000 messages leave in a game that has a full room open and draws them all.";

    public Task RunAsync(BenchReport report)
    {
        using var surface = SKSurface.Create(new SKImageInfo(540, 960));
        using var player = Player.Start(new PlayerOptions { FullSpeed = true });
        var crowd = new Crowd(player);

        // The first round fills the caches, which are bounded. The backend, which shares this process, then prunes it to make room.
        Receive(player, crowd, surface.Canvas);
        player.Skip(TimeSpan.FromDays(2));
        player.Wait(5);
        // Forcing a collection here and again at the end keeps garbage out of the managed figure.
        var (resident, managed, nodes) = (Memory.ResidentMegabytes(), GC.GetTotalMemory(true), Nodes(player));
        Receive(player, crowd, surface.Canvas);

        // Guards against an empty measurement: with no message list on the stage the count is 0,
        // which misses the limit.
        report.AtLeast("messages on the screen", player.Get(() => Stage.Find<ChatMessageList>()?.Views.Count ?? 0), 100, "");
        report.AtMost("nodes gained by 10,000 more", Nodes(player) - nodes, 0, "");
        report.AtMost("managed memory gained", (GC.GetTotalMemory(true) - managed) / 1e6, ManagedNoiseMegabytes, "MB");
        report.AtMost("resident memory gained", Memory.ResidentMegabytes() - resident, NoiseMegabytes, "MB");
        return Task.CompletedTask;
    }

    /// <summary>
    /// Inactive nodes count too, so views that are hidden but kept still show up as growth.
    /// </summary>
    private static int Nodes(Player player) => player.Get(() => Stage.Find<ChatPopup>()!.Node.Descendants(includeInactive: true).Count);

    private static void Receive(Player player, Crowd crowd, SKCanvas canvas)
    {
        for (var sent = 0; sent < Messages; sent += MessagesPerFrame)
        {
            crowd.Say(MessagesPerFrame);
            player.Wait(World.FrameTime.TotalSeconds);
            player.Do(() => Runtime.Current.Draw(canvas));
        }
    }
}
