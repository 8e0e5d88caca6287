using Microsoft.Extensions.Logging;
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Server;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Competition;

/// <summary>Two games on a server without house players. They talk over a socket, so they play in real time.</summary>
[Collection(nameof(RealTime))]
public sealed class SharedServerTests
{
    [Fact]
    public async Task OnePlayersVoteBecomesTheLikesInAnothersResult()
    {
        await using var server = GameServer.Build(new(), "http://127.0.0.1:0", logging => logging.ClearProviders());
        await server.StartAsync();
        using var world = World.OnServer(new Uri(server.Urls.Single()));
        var (entrant, voter) = (world.Join(), world.Join());
        entrant.Do(() => PlayerUsername.Username = "Entrant");
        entrant.EnterDirectly();

        voter.Do(() => CompetitionVotingManager.SetVotingPower(3));
        voter.StartVoting();
        voter.Sees("1/1");
        voter.Tap("Let's vote");
        voter.Tap("Entrant");
        voter.Tap("Continue");
        voter.Until(() => Scenes.ActiveName == SceneNames.COMPETITIONMAP_SCENE_NAME);

        // A server's clock cannot be moved on, so the entry's start is moved back.
        entrant.Do(() => Brunch.LocalEntry!.entryTimestamp -= Brunch.RawDuration);
        entrant.Tap("TAP TO CHECK RESULTS");
        entrant.Tap("Next");
        entrant.Tap("#Collect");
        entrant.Until(() => Scenes.ActiveName == SceneNames.COMPETITIONMAP_SCENE_NAME);

        Assert.Equal((5, 3), entrant.Get(() => ((int)Brunch.StarsHighScore, Brunch.LikesGathered)));
    }
}
