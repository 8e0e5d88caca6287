using Vorlique.Game.Social;

namespace Vorlique.Tools;

internal sealed class ChatScenes : IFrameScenes
{
    /// <summary>Every sixth frame reads, filters and shapes a new message.</summary>
    private const int ReceivingBytes = 16 * 1024;

    /// <summary>Held, since a timer that nothing refers to is collected and stops.</summary>
    private ITimer? talking;

    public IEnumerable<FrameScene> Scenes =>
    [
        new("A full chat room, scrolling to ten messages a second", player =>
        {
            var crowd = new Crowd(player);
            crowd.Say(ChatMessageList.MostViews);

            // The world's clock moves between the timed frames, so the backend's work is not counted as the game's.
            talking?.Dispose();
            talking = player.World.Time.CreateTimer(_ => crowd.Say(1), null, TimeSpan.Zero, TimeSpan.FromSeconds(0.1));
        })
        {
            Bytes = ReceivingBytes,
        },
    ];
}
