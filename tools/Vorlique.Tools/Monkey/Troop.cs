/*
 * Lets several monkeys play in one shared world, one after another, until each has reached the
 * wanted number of taps. Play begins them all, steps those still short of the target round by
 * round, puts a Lull after every 200 rounds, and closes with a restart and a last Lull. Play and
 * Lull pass their acts through InTurn, which checks for refusals after each act and turns any
 * exception into a PlayException. The troop owns the world and disposes of it.
 */
namespace Vorlique.Tools;

/// <summary>Monkeys who take turns in one world.</summary>
internal sealed class Troop : IDisposable
{
    public const int SeedsApart = 100_000;

    private const int TurnsBetweenLulls = 200;

    public Troop(int seed, StartingSave save, int players = 1, TextWriter? tracer = null)
    {
        World.Pace = TimeSpan.FromSeconds(1) / 20;
        Refusals = new Refusals(World);
        // Seeds lie far apart so that neighbours do not share one: seed 7 gives 7, 100007, 200007.
        Monkeys = [.. Enumerable.Range(0, players).Select(index => new Monkey(this, seed + SeedsApart * index, save, tracer))];
    }

    public World World { get; } = World.WithHousePlayers();

    public Refusals Refusals { get; }

    public IReadOnlyList<Monkey> Monkeys { get; }

    /// <summary>The operator asks everyone for a newer build.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>Plays until each has tapped that often. Whatever goes wrong throws a <see cref="PlayException"/>.</summary>
    public void Play(int tapCount)
    {
        InTurn(Monkeys, monkey => monkey.Begin());
        for (var turn = 1; Monkeys.Where(monkey => monkey.Taps < tapCount).ToList() is [_, ..] playing; turn++)
        {
            // With a tapCount of 1000 this is true while the monkey has fewer than 800 taps, and
            // false for the last fifth.
            InTurn(playing, monkey => monkey.Step(sparingTheSave: monkey.Taps < tapCount * 0.8));
            if (turn % TurnsBetweenLulls == 0)
            {
                Lull();
            }
        }

        InTurn(Monkeys, monkey => monkey.Restart());
        Lull();
    }

    public void CollectStars()
    {
        foreach (var monkey in Monkeys)
        {
            monkey.CollectStars();
        }
    }

    public void Dispose() => World.Dispose();

    private void Lull()
    {
        InTurn(Monkeys, monkey => monkey.Calm());
        // The agreement concerns all players at once, so it is awaited once, after everyone is
        // calm. It passes through InTurn with a single monkey so that a failure gets the same
        // report.
        InTurn(Monkeys.Take(1), _ => Agreement.Await(World, [.. Monkeys.Select(monkey => monkey.Player)]));
        InTurn(Monkeys, monkey => monkey.CheckCounts());
    }

    private void InTurn(IEnumerable<Monkey> monkeys, Action<Monkey> act)
    {
        foreach (var monkey in monkeys)
        {
            try
            {
                act(monkey);
                Refusals.Check();
            }
            catch (Exception error)
            {
                // Every game runs during anyone's turn, so the fault may be another's.
                var complaint = error is PlayException ? error.Message : error.ToString();
                var accounts = string.Join('\n', Monkeys.Select(each => each.Account()));
                throw new PlayException($"After {monkey.Taps} taps: {complaint}\n{accounts}");
            }
        }
    }
}
