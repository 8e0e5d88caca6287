/*
 * Builds a throwaway copy of the shipped content tree on construction, so that With can change
 * files there without touching the shipped ones, until Dispose deletes the whole folder.
 */
namespace Vorlique.Tools;

/// <summary>A temporary copy of the game's content, to play on with files added or changed.</summary>
public sealed class ContentCopy : IDisposable
{
    public ContentCopy()
    {
        foreach (var file in Directory.EnumerateFiles(Shipped, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(Folder, Path.GetRelativePath(Shipped, file));
            // File.Copy creates no folders, so the file's parent must exist first.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public static string Shipped => Path.Combine(AppContext.BaseDirectory, "content");

    public string Folder { get; } = Directory.CreateTempSubdirectory("vorlique-content-").FullName;

    public ContentCopy With(string path, string text)
    {
        // Replaces a file of that path; a new one needs an existing folder.
        File.WriteAllText(Path.Combine(Folder, path), text);
        return this;
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
