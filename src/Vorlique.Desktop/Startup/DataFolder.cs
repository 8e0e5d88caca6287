using System.Security.Cryptography;
using System.Text;
using Vorlique.Services;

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
        Directory.CreateDirectory(PathOf(server is null ? "solo" : ProfileOf(server))).FullName;

    /// <summary>
    /// From now on a server has the profile of its former address. What it had before stays on the disk, and comes back when the server's
    /// own address is given as the former one.
    /// </summary>
    /// <exception cref="StartupException">The former address has no profile.</exception>
    public void MoveProfile(Uri formerly, Uri server)
    {
        var own = NameOf(server);
        var profile = NameOf(formerly) == own ? own : ProfileOf(formerly);
        if (!Directory.Exists(PathOf(profile)))
        {
            throw new StartupException(
                $"you have not played on {formerly} with this computer. Check the address after --formerly, or leave it out to begin anew.");
        }

        PrivateFile.Replace(NoteOf(own), Encoding.UTF8.GetBytes(profile));
    }

    public void Dispose() => claim.Dispose();

    private static string NameOf(Uri server)
    {
        var address = server.GetComponents(UriComponents.SchemeAndServer | UriComponents.Path, UriFormat.UriEscaped).TrimEnd('/');
        var host = string.Concat(server.IdnHost.Take(60).Select(letter => char.IsAsciiLetterOrDigit(letter) ? letter : '-'));
        return $"{host}-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(address)))[..16]}";
    }

    private string PathOf(string profile) => Path.Combine(root, "profiles", profile);

    /// <summary>Names the profile of a server that has moved.</summary>
    private string NoteOf(string name) => PathOf(name) + ".moved";

    private string ProfileOf(Uri server) => File.Exists(NoteOf(NameOf(server))) ? File.ReadAllText(NoteOf(NameOf(server))) : NameOf(server);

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
