namespace Vorlique.Backend.Tests;

public static class ClientExtensions
{
    public static DatabaseReference At(this BackendClient client, string path)
    {
        var node = NodePath.Parse(path);
        return node.Keys.Aggregate(client.Database.Root(node.Shard), (parent, key) => parent.Child(key));
    }

    /// <summary>A round trip: when it ends, the client has heard all that the backend sent before.</summary>
    public static Task SettleAsync(this BackendClient client) => client.At("Default/live/Info/settings").GetAsync();

    public static async Task<string> JsonAsync(this Query query) => (await query.GetAsync()).Json;

    public static async Task<string> KeysAsync(this Query query) => string.Join(' ', (await query.GetAsync()).Children.Select(c => c.Key));

    /// <summary>Collects a query's values as JSON, and an error by its name.</summary>
    public static List<string> Values(this Query query)
    {
        var heard = new List<string>();
        query.ValueChanged += (_, e) => heard.Add(e.Snapshot?.Json ?? e.Error!.Error.ToString());
        return heard;
    }

    /// <summary>Collects what a follower hears as "+key" and "-key", and an error by its name.</summary>
    public static List<string> News(this ListFollower follower)
    {
        var heard = new List<string>();
        follower.ChildAdded += (_, e) => heard.Add(e.Error?.Error.ToString() ?? $"+{e.Snapshot!.Key}");
        follower.ChildRemoved += (_, e) => heard.Add($"-{e.Snapshot!.Key}");
        return heard;
    }

    /// <summary>Collects a query's child events as "-key=json", "+key=json" and "~key=json".</summary>
    public static List<string> ChildEvents(this Query query)
    {
        var heard = new List<string>();
        query.ChildRemoved += Note('-');
        query.ChildAdded += Note('+');
        query.ChildChanged += Note('~');
        return heard;

        EventHandler<DatabaseEventArgs> Note(char sign) => (_, e) => heard.Add($"{sign}{e.Snapshot!.Key}={e.Snapshot.Json}");
    }
}
