/*
 * Repeats one step that pays her something, breaking it off at a later moment in every round, and
 * checks that an interruption neither loses nor doubles the effect. Steps holds the delegates that
 * set up, prepare, take, measure and undo each step, and AStepPaysOnceAndCountsOnce drives them.
 * Its first round is left alone and yields the expected change; in later rounds a Breaker on the
 * connection triggers an accident, after which the change must be the same. The loop ends with the
 * first moment that comes too late to break anything.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Online;

/// <summary>Whatever breaks off a step of hers, and at whatever moment, it pays once and counts once.</summary>
public sealed class AccidentTests(TwoServers servers) : IClassFixture<TwoServers>, IDisposable
{
    /// <summary>
    /// Names Bea because the friend joins the world under that name.
    /// </summary>
    private const string Declined = "Bea declined your challenge";

    /// <summary>
    /// Opening must not wait for the game to load, since a game that was killed may first stop at a
    /// message. Open taps such messages away.
    /// </summary>
    private static readonly PlayerOptions Hurried = new() { WaitsForLoading = false };

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vorlique-");

    /// <summary>
    /// The order and the count matter: on two servers the accident is chosen by casting moment % 4.
    /// </summary>
    public enum Accident { LostConnection, KilledGame, KilledBackend, DeadBattery }

    /// <summary>On two servers, the accidents take turns.</summary>
    public static IEnumerable<object?[]> Accidents =>
        from step in Steps.Keys
        from accident in Enum.GetValues<Accident>().Cast<Accident?>().Append(null)
        where accident is not null || TwoServers.CanRun
        select new object?[] { step, accident };

    /// <summary>
    /// Shared by all cases, so the delegates keep nothing between runs and get the players handed
    /// in. The keys serve as test names and must match the lookup in the test.
    /// </summary>
    private static Dictionary<string, Step> Steps { get; } = new()
    {
        ["vote"] = new()
        {
            Stage = (player, _) => player.SeedDuels(1),
            Prepare = (player, _) =>
            {
                player.Do(() => CompetitionVotingManager.VotesInRound = 0); // Each goal pays something else.
                player.StartVoting();
                player.Tap("Let's vote");
            },
            Take = (player, _) => player.Tap("#LeftLook", thenWait: 0),
            Paid = player => player.Coins,
            Counted = (player, _) => DataJson.Parse(player.Stored(Node("A"))).Children.Values.Single() is var duel
                ? [duel["sc"], duel["usrs"].Children.Values.Sum(user => user["lc"].Integer!.Value)]
                : [],
        },
        ["result, with stars for her club"] = new()
        {
            Stage = (player, _) =>
            {
                player.Found("Velvet").Choose(Guild.ChallengeDifficulty.hard);
                player.UnlockLeaderboards();

                // From the second time on, the same clothes win the same.
                player.TakeResult(stars: 4);
                player.Wait(3);
                player.ClosePopups();
            },
            Prepare = (player, _) =>
            {
                // The same likes in every round, so that every round pays the same coins and
                // stars.
                player.OpenResults(likes: 8, rivalLikes: 2);
                player.Tap("Next");
            },
            Take = (player, _) => player.Tap("Collect", thenWait: 0),
            Paid = player => player.Coins,
            Counted = (player, _) =>
            [
                DataJson.Parse(player.Stored($"Leaderboards/live/Daily/2026-3-4/{player.Uid}/CW")),
                DataJson.Parse(player.Stored($"Guilds/live/Challenges/challenge10/Velvet/{player.Uid}/starsCollected")),
            ],
        },
        ["challenge"] = new()
        {
            Stage = Befriend,
            Prepare = (player, _) => player.Do(() => Brunch.PayForCompetition(_ => { })),
            Take = SendChallenge,
            Paid = player => player.Get(() => Brunch.IsOwned()) ? 0 : 1,
            Counted = (player, friend) => [player.Stored($"{ChallengesOf(friend)}/received/{player.Uid}/101") == "null" ? 0 : 1],
            Reset = (player, friend) =>
            {
                // Once the friend has declined, tapping the notice gives the payment back. That
                // frees her to pay and challenge again.
                Decline(friend);
                FindDecline(player);
                player.Tap(Declined, thenWait: 2);
            },
        },
        ["refund"] = new()
        {
            Stage = Befriend,
            Prepare = (player, friend) =>
            {
                // Prepare runs twice in a round whose accident came before the payment. The
                // declined challenge is then still there, and sending another would falsify the
                // count.
                if (player.Stored(ChallengesOf(player)) == "null")
                {
                    player.Do(() => Brunch.PayForCompetition(_ => { }));
                    SendChallenge(player, friend);
                    Decline(friend);
                }

                FindDecline(player);
            },
            Take = (player, _) => player.Tap(Declined, thenWait: 0),
            Paid = player => player.Cherries,
            Counted = (player, _) => [player.Stored(ChallengesOf(player)) == "null" ? 1 : 0],
        },
        ["acceptance"] = new()
        {
            Stage = Befriend,
            Prepare = (player, friend) =>
            {
                // Guards against a second challenge when Prepare is repeated, because Single in
                // Take throws if there are two.
                if (player.Stored($"{ChallengesOf(player)}/received") == "null")
                {
                    friend.Challenge(player);
                }
            },
            Take = (player, _) => player.Do(() =>
            {
                var challenge = CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().Single();
                // Started but not awaited, so that the accident can fall into the middle of it.
                Brunch.FinalizeEnteringWithFriendOpponent(Look(), challenge).Forget();
            }),
            Paid = player => player.Get(() => Brunch.GetAllEntries().Count),
            Counted = (player, friend) => [player.Stored(player.DuelWith(friend)) == "null" ? 0 : 1],
            Reset = (player, friend) =>
            {
                var duel = player.DuelWith(friend);
                // Both sides finish their entries before the duel is removed from the server, so
                // the next round begins with no entry and no duel.
                Array.ForEach([player, friend], each => each.Do(() => Brunch.GetAllEntries().ForEach(entry =>
                    Brunch.SubmitCompetitionOutcome(CompetitionOutcome.Win, entry, Look(), 5, [], 0))));
                player.Store(duel, "null");
            },
        },
        ["founding of a club"] = new()
        {
            Stage = (player, _) => player.Do(() => BucksSystem.Wallet.Add(100_000)),
            Take = (player, _) => player.Do(() =>
            {
                var club = new Guild("Satin") { guildCore = new GuildCore("", MultiplayerController.LocalUserUID) };
                GuildsLoader.TryCreateGuildAsync(club, ClubTable.Instance.CreateGuildCost).Forget();
            }),
            Paid = player => player.Bucks,
            Counted = (player, _) => [player.Stored("Guilds/live/Guilds/Satin") == "null" ? 0 : 1],
            Reset = (player, _) =>
            {
                // The club reaches her game only after a while, and disbanding needs it. The
                // second wait makes sure that the next founding starts without one.
                player.Until(() => GuildsLoader.playerGuild is not null);
                player.Await(() => GuildsLoader.GuildDisbanded(GuildsLoader.playerGuild!));
                player.Until(() => GuildsLoader.playerGuild is null);
            },
        },
    };

    [LongTheory]
    [MemberData(nameof(Accidents))]
    public void AStepPaysOnceAndCountsOnce(string name, Accident? accident)
    {
        using var world = new World(folder.FullName, configure: accident is null ? servers.Configure : null);
        // Without a named accident the world's own line is ignored and a connection to the two
        // servers takes its place.
        Func<ITransport, ITransport> connect = line => accident is null ? servers.Connect() : line;
        world.Intercept = connect;
        var (step, player, friend) = (Steps[name], world.Join(Hurried), world.Join("Bea"));
        player.FinishesLoading();
        player.Called("Ana");
        player.Register();
        player.Close();
        // A second device with the same account, which takes over when the battery of the first
        // dies. The first is closed while this one signs in.
        var spare = world.Join(Hurried);
        spare.FinishesLoading();
        spare.SwitchToRegistered();
        spare.Close();
        Open(player);
        step.Stage(player, friend);

        // The first time, nothing happens.
        int[]? change = null;
        // Round -1 only measures. There is no upper bound: if 4 is the last moment that can break
        // the step, round 5 passes undisturbed and returns.
        for (var moment = -1; ; moment++)
        {
            var breaker = new Breaker(moment);
            Prepare();
            // Everything before the step has to be on the server, so that an accident can only
            // touch what the step itself does.
            Assert.True(player.Await(FileDatabase.ForceSaveAsync));
            var before = Measure();
            // The guard applies to connections made from now on, so she has to reconnect to get
            // one. Afterwards the plain line is put back, and the connections made after the
            // accident are not guarded.
            world.Intercept = line => breaker.Guard(connect(line));
            player.GoOffline();
            player.GoOnline();
            player.Wait(1);
            world.Intercept = connect;
            if (change is not null)
            {
                // Armed only now, so that reconnecting uses up no moments, and not at all in the
                // first round.
                breaker.Arm();
            }

            step.Take(player, friend);
            if (world.RunUntil(() => breaker.HasBroken, seconds: change is null ? 0 : 40))
            {
                // On two servers moment 0 loses the connection, 1 kills the game, 2 kills the
                // backend, 3 empties the battery, and 4 begins again.
                Suffer(accident ?? (Accident)(moment % 4));
                Settle(player);
                // If nothing was paid, the step did not happen and she takes it again, as a player
                // would. If it was paid, repeating it would itself pay twice.
                if (step.Paid(player) == before[0])
                {
                    Prepare();
                    step.Take(player, friend);
                }
            }

            Settle(player);
            // Compares value by value: [100, 0] before and [120, 1] after give [20, 1].
            var now = Measure().Zip(before, (after, then) => after - then).ToArray();
            change ??= now;
            // A zero would mean that a measure does not notice the step, and then equal changes
            // would prove nothing.
            Assert.DoesNotContain(0, now.AsEnumerable());
            // The moment stands on both sides only to appear in the message of a failure.
            Assert.Equal((moment, string.Join(' ', change)), (moment, string.Join(' ', now)));
            if (moment >= 0 && !breaker.HasBroken)
            {
                return;
            }

            GoHome();
            step.Reset(player, friend);
        }

        void GoHome()
        {
            player.ClosePopups();
            player.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }

        void Prepare()
        {
            GoHome();
            step.Prepare(player, friend);
            // Lets messages from the preparation drain, so that neither the measurement nor the
            // breaker meets them.
            Settle(player);
        }

        // The payment has to stay first, because the check after an accident reads before[0].
        int[] Measure() => [step.Paid(player), .. step.Counted(player, friend).Select(count => (int)(count.Integer ?? 0))];

        void Suffer(Accident accident)
        {
            // Swaps the captured variables, so everything from here on, later rounds included,
            // plays on the other device. Both games are killed below and only the new one is
            // opened.
            if (accident == Accident.DeadBattery)
            {
                (player, spare) = (spare, player);
            }

            if (accident == Accident.KilledBackend)
            {
                world.RestartBackend();
                // The friend's line went down with the old backend as well. The player reconnects
                // further down.
                friend.GoOffline();
                friend.GoOnline();
            }

            if (accident is Accident.DeadBattery or Accident.KilledGame)
            {
                spare.Kill();
                player.Kill();
                Open(player);
            }
            else
            {
                player.GoOffline();
                player.Wait(1);
                player.GoOnline();
            }
        }
    }

    public void Dispose() => folder.Delete(recursive: true);

    private static void Befriend(Player player, Player friend)
    {
        Array.ForEach([player, friend], each => each.Do(() => Progress.HaveEntered(10)));
        player.Befriend(friend);
    }

    private static void SendChallenge(Player player, Player friend)
    {
        // Read from the friend's game before the step enters the player's.
        var receiver = friend.Uid;
        player.Do(() => Brunch.SendChallengeToSpecificPlayer(receiver, Look()).Forget());
    }

    private static void Decline(Player friend)
    {
        // The challenge takes time to arrive, and Single would throw on an empty list.
        friend.Until(() => CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().Any());
        friend.Await(() => CompetitionPlayerChallenges.DeclineCompetitionChallengeFromPlayer(
            CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().Single()));
    }

    /// <summary>The list opens by itself only for the first notice of a text.</summary>
    private static void FindDecline(Player player)
    {
        player.Wait(3);
        if (!player.CanSee(Declined))
        {
            player.Tap("#Notifications");
        }

        player.Sees(Declined);
    }

    private static CompetitionUserData Look() => CompetitionEnterManager.GetUserDataFromLoadout(Catalogue.PlayerLook);

    private static string ChallengesOf(Player player) => $"Default/live/Players/{player.Uid}/challenges";

    private static void Settle(Player player)
    {
        // The first wait gives the step time to put its messages in the outbox, as an outbox that
        // is still empty would look finished. The last one leaves time for what the messages set
        // off.
        player.Wait(2);
        player.Until(() => !Outbox.All<Outgoing>().Any(), seconds: 60);
        player.Wait(2);
    }

    private static void Open(Player player)
    {
        player.Open();
        // Checks once a second and confirms a message that holds up the loading. It gives up only
        // when the game has loaded.
        while (!player.World.RunUntil(() => player.Get(HeadlessGame.HasLoaded), seconds: 1))
        {
            if (player.CanTap("OK"))
            {
                player.Tap("OK");
            }
        }
    }

    /// <summary>
    /// The first player is always the one who takes the step, the second her friend. Stage runs
    /// once per test; Prepare, Take and the measures run in every round, and Reset between rounds.
    /// </summary>
    private sealed class Step
    {
        public required Action<Player, Player> Stage { get; init; }

        /// <summary>Brings her from the map to the step, also for a second time.</summary>
        public Action<Player, Player> Prepare { get; init; } = (_, _) => { };

        /// <summary>
        /// Has to return while the step is still under way, so it taps without waiting or starts a
        /// task and forgets it. Otherwise the breaker would come too late.
        /// </summary>
        public required Action<Player, Player> Take { get; init; }

        /// <summary>What the step changes in her save.</summary>
        public required Func<Player, int> Paid { get; init; }

        /// <summary>What it changes on the backend.</summary>
        public required Func<Player, Player, DataValue[]> Counted { get; init; }

        /// <summary>Makes it possible once more.</summary>
        public Action<Player, Player> Reset { get; init; } = (_, _) => { };
    }
}
