namespace Vorlique.Engine;

/// <summary>Trees that can be built by path, such as popups.</summary>
public static class Templates
{
    public static IEnumerable<string> Paths => Runtime.Current.Templates.Keys;

    public static void Register(string path, Func<Node> build) => Runtime.Current.Templates.Add(path, build);

    /// <summary>A new copy of the tree, off stage and named after the last segment of its path.</summary>
    public static Node Build(string path) => Runtime.Current.Templates.TryGetValue(path, out var build)
        ? build().Named(Path.GetFileName(path))
        : throw new KeyNotFoundException($"There is no template at \"{path}\".");
}
