/*
 * Supplies the frame benchmark with the voting scene, reached with one seeded duel.
 */
namespace Vorlique.Tools;

internal sealed class VotingScenes : IFrameScenes
{
    public IEnumerable<FrameScene> Scenes =>
    [
        new("The voting scene", player =>
        {
            player.SeedDuels(1);
            player.StartVoting();
            player.Tap("Let's vote");
        }),
    ];
}
