using System.Security.Cryptography;

namespace Vorlique.Game.Core;

/// <summary>
/// One save file and its optional backup. A write never touches the last good save until the new one is whole on disk, and a
/// checksum after the message exposes damage that would still parse.
/// </summary>
public sealed class SaveFile(string path, string? backupPath, Action<Exception> onFailure)
{
    private const int WriteAttempts = 10;
    private const int CopiesKept = 5;

    /// <summary>Where the newest file lies that <see cref="Read"/> found damaged; null when none was.</summary>
    public string? DamagedFile { get; private set; }

    public bool Exists => File.Exists(path);

    private static ReadOnlySpan<byte> ChecksumMarker => "VQSUM1"u8;

    private static int TrailerLength => ChecksumMarker.Length + SHA256.HashSizeInBytes;

    private string TemporaryPath => path + ".tmp";

    /// <summary>The newest readable save, or an empty map. An unreadable file is set aside rather than overwritten later.</summary>
    /// <exception cref="NewerSaveException">The file is left as it is.</exception>
    public Dictionary<string, SaveData> Read()
    {
        if (TryRead(path) is { } records)
        {
            return records;
        }
        if (backupPath is not null && TryRead(backupPath) is { } backup)
        {
            Attempt(() => File.Copy(backupPath, path, overwrite: true));
            return backup;
        }
        return [];
    }

    /// <summary>Stores the records, keeping the save they replace as the backup. False when every attempt has failed.</summary>
    public bool Write(Dictionary<string, SaveData> records)
    {
        var message = SaveSerializer.Serialize(records);
        byte[] bytes = [.. message, .. ChecksumMarker, .. SHA256.HashData(message)];
        for (var attempt = 1; attempt <= WriteAttempts; attempt++)
        {
            if (Attempt(() => Replace(bytes), report: attempt == WriteAttempts))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Gives the save another name, and numbers the last few that had it. Unlike a copy, this works on a full disk.</summary>
    public bool MoveTo(string target) => Exists && Attempt(() =>
    {
        // No further than to a free number, or a move that keeps failing would drop them all.
        for (var age = Enumerable.Range(0, CopiesKept - 1).FirstOrDefault(age => !File.Exists(Aged(age)), CopiesKept - 1); age > 0; age--)
        {
            File.Move(Aged(age - 1), Aged(age), overwrite: true);
        }

        File.Move(path, target);

        string Aged(int age) => age == 0 ? target : FormattableString.Invariant($"{target}.{age}");
    });

    public void Delete()
    {
        foreach (var file in new[] { path, backupPath }.OfType<string>())
        {
            File.Delete(file);
            File.Delete(DamagedPath(file));
        }
        File.Delete(TemporaryPath);
    }

    private static string DamagedPath(string file) => file + ".damaged";

    private static bool HasChecksum(ReadOnlySpan<byte> bytes) =>
        bytes.Length >= TrailerLength && bytes[^TrailerLength..].StartsWith(ChecksumMarker);

    private static bool ChecksumMatches(ReadOnlySpan<byte> bytes) =>
        bytes.EndsWith(SHA256.HashData(bytes[..^TrailerLength]));

    private static Dictionary<string, SaveData> Decode(byte[] bytes) =>
        HasChecksum(bytes) && !ChecksumMatches(bytes)
            ? throw new InvalidDataException("The save does not match its checksum.")
            : SaveSerializer.Deserialize(bytes) ?? throw new InvalidDataException("The file holds no save.");

    private static Dictionary<string, SaveData> Load(string file)
    {
        var bytes = File.ReadAllBytes(file);
        try
        {
            return Decode(bytes);
        }
        catch (InvalidDataException error) when (HasChecksum(bytes) && ChecksumMatches(bytes))
        {
            throw new NewerSaveException(file, error);
        }
    }

    private void Replace(byte[] bytes)
    {
        using (var file = File.Create(TemporaryPath))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        if (backupPath is not null && File.Exists(path) && IsSound(File.ReadAllBytes(path)))
        {
            File.Move(path, backupPath, overwrite: true);
        }
        File.Move(TemporaryPath, path, overwrite: true);
    }

    private bool IsSound(byte[] bytes) => HasChecksum(bytes) ? ChecksumMatches(bytes) : Attempt(() => Decode(bytes));

    private Dictionary<string, SaveData>? TryRead(string file)
    {
        Dictionary<string, SaveData>? records = null;
        if (File.Exists(file) && !Attempt(() => records = Load(file)))
        {
            var moved = Attempt(() => File.Move(file, DamagedPath(file), overwrite: true));
            DamagedFile ??= moved ? DamagedPath(file) : file;
        }
        return records;
    }

    private bool Attempt(Action action, bool report = true)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            if (report)
            {
                onFailure(error);
            }
            return false;
        }
    }
}
