namespace Vorlique.Tools;

/// <summary>Monkeys who take turns in one world.</summary>
internal sealed class Troop : IDisposable
{
    public Troop(int seed, StartingSave save, int players = 1, TextWriter? tracer = null)
    {
        World.Pace = TimeSpan.FromSeconds(1) / 20;
        Monkeys = [.. Enumerable.Range(0, players).Select(index => new Monkey(this, seed + 100_000 * index, save, tracer))];
    }

    public World World { get; } = World.WithHousePlayers();

    public IReadOnlyList<Monkey> Monkeys { get; }

    /// <summary>The operator asks everyone for a newer build.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>Plays until each has tapped that often. Whatever goes wrong throws a <see cref="PlayException"/>.</summary>
    public void Play(int tapCount)
    {
        InTurn(Monkeys, monkey => monkey.Begin());
        while (Monkeys.Where(monkey => monkey.Taps < tapCount).ToList() is [_, ..] playing)
        {
            InTurn(playing, monkey => monkey.Step(sparingTheSave: monkey.Taps < tapCount * 0.8));
        }

        InTurn(Monkeys, monkey => monkey.Restart());
    }

    public void Dispose() => World.Dispose();

    private void InTurn(IEnumerable<Monkey> monkeys, Action<Monkey> act)
    {
        foreach (var monkey in monkeys)
        {
            try
            {
                act(monkey);
            }
            catch (Exception error)
            {
                // Every game runs during anyone's turn, so the fault may be another's.
                var complaint = error is PlayException ? error.Message : error.ToString();
                throw new PlayException($"After {monkey.Taps} taps: {complaint}\n{string.Join('\n', Monkeys.Select(each => each.Account()))}");
            }
        }
    }
}
