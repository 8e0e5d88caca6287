using Vorlique.Game.Social;

namespace Vorlique.Tools;

internal sealed class ChatScenes : IFrameScenes
{
    public IEnumerable<FrameScene> Scenes =>
    [
        new("A full chat room, scrolling to ten messages a second", player =>
        {
            var crowd = new Crowd(player);
            crowd.Say(ChatMessageList.MostViews);

            // The world's clock moves between the timed frames, so the backend's work is not counted as the game's.
            player.World.Time.CreateTimer(_ => crowd.Say(1), null, TimeSpan.Zero, TimeSpan.FromSeconds(0.1));
        }),
    ];
}
