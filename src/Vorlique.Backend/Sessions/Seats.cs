namespace Vorlique.Backend;

/// <summary>
/// What each address's connections are charged to. A connection takes over the seat that one before it has left, debts and all, so
/// connecting again gains nothing.
/// </summary>
/// <param name="create">Is given another seat of the same address, if there is one.</param>
public sealed class Seats<T>(Func<T?, T> create, int maxPerAddress, TimeProvider time)
    where T : class
{
    /// <summary>By then a seat that was left is as good as new.</summary>
    private static readonly TimeSpan Memory = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, Row> rows = [];
    private readonly Lock gate = new();
    private long sweptAt = time.GetTimestamp();

    /// <summary>Null when the address has all its seats in use.</summary>
    public T? Take(string peer)
    {
        lock (gate)
        {
            Sweep();
            var row = rows.TryGetValue(peer, out var known) ? known : rows[peer] = new Row();
            if (row.InUse == maxPerAddress)
            {
                return null;
            }

            row.InUse++;
            return row.Free.TryDequeue(out var seat) ? seat : row.Newest = create(row.Newest);
        }
    }

    public void Leave(string peer, T seat)
    {
        lock (gate)
        {
            var row = rows[peer];
            row.InUse--;
            row.LeftAt = time.GetTimestamp();
            row.Free.Enqueue(seat);
        }
    }

    private void Sweep()
    {
        if (time.GetElapsedTime(sweptAt) > Memory)
        {
            sweptAt = time.GetTimestamp();
            foreach (var (peer, _) in rows.Where(row => row.Value.InUse == 0 && time.GetElapsedTime(row.Value.LeftAt) > Memory))
            {
                rows.Remove(peer);
            }
        }
    }

    private sealed class Row
    {
        public Queue<T> Free { get; } = [];

        public T? Newest { get; set; }

        public int InUse { get; set; }

        public long LeftAt { get; set; }
    }
}
