using Vorlique.Game.Clubs;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

/// <summary>Whatever breaks off a step of hers, and at whatever moment, it pays once and counts once.</summary>
public sealed class AccidentTests(TwoServers servers) : IClassFixture<TwoServers>, IDisposable
{
    private const string Map = SceneNames.COMPETITIONMAP_SCENE_NAME;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vorlique-");

    public enum Accident { LostConnection, KilledGame, KilledBackend, DeadBattery }

    public static IEnumerable<object[]> Table =>
        from step in Steps.Keys
        from accident in Enum.GetValues<Accident>()
        from onCluster in TwoServers.CanRun ? new[] { false, true } : [false]
        select new object[] { step, accident, onCluster };

    private static Dictionary<string, Step> Steps { get; } = new()
    {
        ["vote"] = new(
            player => player.SeedDuels(1),
            player =>
            {
                player.StartVoting();
                player.Tap("Let's vote");
            },
            "#LeftLook",
            player => player.Coins,
            player =>
            [
                .. DataJson.Parse(player.Stored(Competition.Duels.Node("A"))).Children.Values.SelectMany(duel => new[]
                {
                    (int)duel["sc"].Integer!,
                    (int)duel["usrs"].Children.Values.Sum(user => user["lc"].Integer!.Value),
                }),
            ]),
        ["result"] = new(
            player =>
            {
                player.Found("Velvet").Choose(Guild.ChallengeDifficulty.hard);
                player.UnlockLeaderboards();
            },
            player =>
            {
                player.OpenResults(likes: 8, rivalLikes: 2);
                player.Tap("Next");
            },
            "Collect",
            player => player.Coins,
            player =>
            [
                Number(player, $"Leaderboards/live/Daily/2026-3-4/{player.Uid}/CW"),
                Number(player, $"Guilds/live/Challenges/challenge10/Velvet/{player.Uid}/starsCollected"),
            ]),
    };

    [Theory]
    [MemberData(nameof(Table))]
    public void AStepPaysOnceAndCountsOnce(string name, Accident accident, bool onCluster)
    {
        using var world = new World(folder.FullName, configure: onCluster ? servers.Configure : null);
        Func<ITransport, ITransport> connect = line => onCluster ? servers.Connect() : line;
        world.Intercept = connect;
        var options = new PlayerOptions { WaitsForLoading = false };
        var (step, player, spare) = (Steps[name], world.Join(options), world.Join(options));
        player.FinishesLoading();
        spare.FinishesLoading();
        player.Register();
        player.Close();
        spare.SwitchToRegistered();
        spare.Close();
        Open(player);
        step.Stage(player);
        var start = (Paid: step.Paid(player), Counted: step.Counted(player));
        Take(step, player);
        var (fee, counts) = (step.Paid(player) - start.Paid, step.Counted(player).Zip(start.Counted, (now, then) => now - then).ToArray());
        Assert.All(counts.Append(fee), change => Assert.NotEqual(0, change));

        for (var (moment, taken) = (0, 2); ; moment++, taken++)
        {
            var breaker = new Breaker(moment);
            step.Prepare(player);
            Assert.True(player.Await(FileDatabase.ForceSaveAsync));
            world.Intercept = line => breaker.Guard(connect(line));
            player.GoOffline();
            player.GoOnline();
            player.Wait(1);
            world.Intercept = connect;
            breaker.Arm();
            player.Tap(step.Button, thenWait: 0);
            world.RunUntil(() => breaker.HasBroken, seconds: 40);
            var before = start.Paid + (taken - 1) * fee;
            if (breaker.HasBroken)
            {
                (player, spare) = Suffer(accident, player, spare);
                Settle(player);
                if (step.Paid(player) == before)
                {
                    Take(step, player);
                }
            }

            Assert.Equal((moment, before + fee), (moment, step.Paid(player)));
            Assert.Equal(start.Counted.Zip(counts, (then, each) => then + taken * each), step.Counted(player));
            if (!breaker.HasBroken)
            {
                return;
            }

            player.ClosePopups();
            player.GoTo(Map);
        }
    }

    public void Dispose() => folder.Delete(recursive: true);

    private static void Take(Step step, Player player)
    {
        step.Prepare(player);
        player.Tap(step.Button, thenWait: 0);
        Settle(player);
        player.ClosePopups();
        player.GoTo(Map);
    }

    private static (Player Player, Player Spare) Suffer(Accident accident, Player player, Player spare)
    {
        switch (accident)
        {
            case Accident.LostConnection:
                player.GoOffline();
                player.Wait(1);
                player.GoOnline();
                break;
            case Accident.KilledGame:
                player.Kill();
                Open(player);
                break;
            case Accident.KilledBackend:
                player.World.RestartBackend();
                player.GoOffline();
                player.GoOnline();
                break;
            case Accident.DeadBattery:
                player.Kill();
                Open(spare);
                return (spare, player);
        }

        return (player, spare);
    }

    private static void Open(Player player)
    {
        player.Open();
        while (!player.World.RunUntil(() => player.Get(HeadlessGame.HasLoaded), seconds: 1))
        {
            if (player.CanTap("OK"))
            {
                player.Tap("OK");
            }
        }
    }

    private static int Number(Player player, string path) => (int)(DataJson.Parse(player.Stored(path)).Integer ?? 0);

    private static void Settle(Player player)
    {
        player.Wait(2);
        player.Until(() => !Outbox.All<Outgoing>().Any(), seconds: 60);
        player.Wait(2);
    }

    /// <param name="Prepare">Brings her to the step from the map.</param>
    /// <param name="Paid">What the step changes in her save.</param>
    /// <param name="Counted">What it changes on the backend.</param>
    private sealed record Step(
        Action<Player> Stage, Action<Player> Prepare, string Button, Func<Player, int> Paid, Func<Player, int[]> Counted);
}
