namespace Vorlique.Engine;

/// <summary>The named screens of the game, of which one is on the stage at a time.</summary>
public static class Scenes
{
    /// <summary>Raised with the scene's name once its components have woken and been enabled, before their first frame.</summary>
    public static event Action<string>? Loaded
    {
        add => Book.Loaded += value;
        remove => Book.Loaded -= value;
    }

    public static string ActiveName => Book.ActiveName;

    public static IEnumerable<string> Names => Book.Builders.Keys;

    private static SceneBook Book => Runtime.Current.Scenes;

    public static void Register(string name, Func<Node> build) => Book.Builders.Add(name, build);

    /// <summary>Replaces the current scene within the call.</summary>
    public static void Load(string name)
    {
        if (!Book.Builders.TryGetValue(name, out var build))
        {
            Log.Error($"There is no scene named \"{name}\".");
            return;
        }

        Stage.DestroySceneRoots();
        Book.ActiveName = name;
        Book.Loads++;
        var scene = Stage.Add(build().Named(name));
        foreach (var handler in Delegate.EnumerateInvocationList(Book.Loaded))
        {
            // The scene itself, or an earlier handler, may have gone on to another one.
            if (scene.Exists())
            {
                Log.Guard(handler, name);
            }
        }
    }
}

internal sealed class SceneBook
{
    public Dictionary<string, Func<Node>> Builders { get; } = [];
    public string ActiveName { get; set; } = "";
    public int Loads { get; set; }
    public Action<string>? Loaded { get; set; }
}
