namespace Vorlique.Game.Wardrobe;

/// <summary>Counts who shows which picture, and unloads a picture some seconds after its last user let go.</summary>
public sealed class TimedUnloader<T>(float graceSeconds, Action<T> unload)
    where T : notnull
{
    private readonly OrderedDictionary<T, Usage> usages = [];

    public void Register(T picture, int user)
    {
        usages.TryAdd(picture, new Usage());
        usages[picture].Users.Add(user);
        usages[picture].IdleSeconds = 0;
    }

    public void Unregister(T picture, int user) => usages.GetValueOrDefault(picture)?.Users.Remove(user);

    public void ForgetUsers()
    {
        foreach (var usage in usages.Values)
        {
            usage.Users.Clear();
        }
    }

    /// <summary>Unloads at most one picture, the newest that is due, to spread the work over frames.</summary>
    public void Advance(float seconds)
    {
        var due = -1;
        for (var i = 0; i < usages.Count; i++)
        {
            if (usages.GetAt(i).Value is { Users.Count: 0 } idle)
            {
                idle.IdleSeconds += seconds;
                due = idle.IdleSeconds >= graceSeconds ? i : due;
            }
        }

        if (due >= 0)
        {
            Unload(usages.GetAt(due).Key);
        }
    }

    public void UnloadUnused() => usages.Where(pair => pair.Value.Users.Count == 0).ToList().ForEach(pair => Unload(pair.Key));

    private void Unload(T picture)
    {
        usages.Remove(picture);
        Log.Guard(unload, picture);
    }

    private sealed class Usage
    {
        public HashSet<int> Users { get; } = [];

        public float IdleSeconds { get; set; }
    }
}
