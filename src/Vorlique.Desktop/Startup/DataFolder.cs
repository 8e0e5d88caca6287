using System.Security.Cryptography;
using System.Text;

namespace Vorlique.Desktop;

/// <summary>The player's folder, held against a second copy of the game for as long as this object lives.</summary>
internal sealed class DataFolder : IDisposable
{
    private readonly string root;
    private readonly FileStream claim;

    /// <exception cref="StartupException">The folder cannot be written or is in use.</exception>
    public DataFolder(string path)
    {
        try
        {
            root = Directory.CreateDirectory(path).FullName;
            File.Create(Path.Combine(root, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            claim = Claim();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new StartupException($"the data folder \"{path}\" cannot be written. {error.Message} Choose another with --data.");
        }
    }

    public static string DefaultPath => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Vorlique");

    public string LogFile => Path.Combine(root, "vorlique.log");

    /// <summary>Where the backend of solo play keeps its database.</summary>
    public string BackendFolder => Directory.CreateDirectory(Path.Combine(root, "backend")).FullName;

    /// <summary>For what only speeds the game up, and may be deleted.</summary>
    public string CacheFolder => Directory.CreateDirectory(Path.Combine(root, "cache")).FullName;

    /// <summary>The save, preferences and sign-in for one backend, so that joining a server never touches solo progress.</summary>
    public string ProfileFolder(Uri? server) =>
        Directory.CreateDirectory(Path.Combine(root, "profiles", server is null ? "solo" : ProfileName(server))).FullName;

    public void Dispose() => claim.Dispose();

    private static string ProfileName(Uri server)
    {
        var address = server.GetComponents(UriComponents.SchemeAndServer | UriComponents.Path, UriFormat.UriEscaped).TrimEnd('/');
        var host = string.Concat(server.IdnHost.Take(60).Select(letter => char.IsAsciiLetterOrDigit(letter) ? letter : '-'));
        return $"{host}-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(address)))[..16]}";
    }

    private FileStream Claim()
    {
        try
        {
            // The system drops the lock with the process, so a crash never leaves the folder locked.
            return new FileStream(Path.Combine(root, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            throw new StartupException($"another copy of the game is using \"{root}\". Close it, or choose another folder with --data.");
        }
    }
}
