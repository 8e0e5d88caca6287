using System.Security.Cryptography;
using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public static partial class PlayerProfiles
{
    private const int UploadPatienceMilliseconds = 20_000;

    /// <summary>The server copy that was last looked at or made, whether or not this device could store it.</summary>
    private static string lastSeenHash = "";

    /// <summary>The copy that was last sent, which may have landed without an answer.</summary>
    private static string lastSentHash = "";

    /// <summary>The gate that lets one upload of the save run at a time.</summary>
    public static bool UpdatingPlayerSaveData { get; private set; }

    /// <summary>The last download failed because the copy comes from a later build.</summary>
    internal static bool ServerSaveIsNewer { get; private set; }

    private static DatabaseReference ServerSave =>
        MultiplayerController.GetDatabaseReference(DatabaseShard.Progress, $"{SingleKey(MultiplayerController.LocalUserUID)}/save");

    public static DatabaseReference GetPlayerSaveDataHashReference() => ServerSave.Child(nameof(PlayerServerSaveData.hash));

    public static DatabaseReference GetPlayerSaveDataDataReference() => ServerSave.Child(nameof(PlayerServerSaveData.data));

    public static byte[] GetBytesFromData(Dictionary<string, SaveData> map) => SaveSerializer.Serialize(map);

    public static string ComputeHash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>
    /// Uploads the save, unless the server has it. False when offline, when another upload never ends, or when the server holds a copy that
    /// this device has not seen.
    /// </summary>
    public static async Task<bool> UpdatePlayerServerSaveDataAsync(Dictionary<string, SaveData> data)
    {
        if (data.Count == 0)
        {
            return true;
        }
        if (!MultiplayerController.FirebaseAvailable())
        {
            return false;
        }

        // Taken before the wait: this save must never reach an account that is signed in meanwhile.
        var target = ServerSave;
        if (!await Polling.Until(() => !UpdatingPlayerSaveData, UploadPatienceMilliseconds))
        {
            return false;
        }
        UpdatingPlayerSaveData = true;
        try
        {
            return await Replace(target, GetBytesFromData(data), SaveCount.In(data));
        }
        finally
        {
            UpdatingPlayerSaveData = false;
        }
    }

    /// <summary>The hash of the server copy; empty when there is none.</summary>
    public static async Task<string> GetPlayerServerSaveDataHashAsync() => await ReadSaveLeaf(GetPlayerSaveDataHashReference());

    /// <summary>The server copy; null when there is none.</summary>
    public static async Task<Dictionary<string, SaveData>?> GetPlayerSaveDataAsync()
    {
        ServerSaveIsNewer = false;
        var hash = await GetPlayerServerSaveDataHashAsync();
        var text = await ReadSaveLeaf(GetPlayerSaveDataDataReference());
        try
        {
            var records = text.Length == 0 ? null : SaveSerializer.Deserialize(Convert.FromBase64String(text));
            lastSeenHash = hash;
            return records;
        }
        catch (InvalidDataException error) when (SaveSerializer.MetUnknownClass(error))
        {
            ServerSaveIsNewer = true;
            throw;
        }
        catch (FormatException error)
        {
            throw new InvalidDataException("The server copy of the save is not base64.", error);
        }
    }

    /// <summary>
    /// The server copy, or null when <paramref name="currentSave"/> is known to have grown from it. The caller adds its hash to the
    /// <see cref="SaveHashHistory"/> once the copy is on disk.
    /// </summary>
    public static async Task<(Dictionary<string, SaveData> Records, string Hash)?> GetPlayerSaveDataWithHashAsync(
        Dictionary<string, SaveData> currentSave)
    {
        var hash = await GetPlayerServerSaveDataHashAsync();
        if (hash.Length == 0 || (currentSave.Count > 0 && SaveHashHistory.Knows(hash)))
        {
            return null;
        }
        if (hash == ComputeHash(GetBytesFromData(currentSave)))
        {
            SaveHashHistory.Add(hash, SaveCount.In(currentSave));
            return null;
        }
        return await GetPlayerSaveDataAsync() is { } records ? (records, hash) : null;
    }

    private static bool HasSeen(string hash) =>
        hash.Length == 0 || hash == lastSeenHash || hash == lastSentHash || SaveHashHistory.Knows(hash);

    private static async Task<bool> Replace(DatabaseReference target, byte[] bytes, int count)
    {
        var hash = ComputeHash(bytes);

        // The next start must take back from the server what could not be written here, so that copy may not pass for a known one.
        var isOnDisk = !FileDatabase.CannotSave;
        var stored = await ReadSaveLeaf(target.Child(nameof(PlayerServerSaveData.hash)));
        if (stored != hash)
        {
            if (!HasSeen(stored))
            {
                return false;
            }
            lastSentHash = hash;
            if (isOnDisk)
            {
                SaveHashHistory.NoteSending(hash);
            }
            await target.SetRecordAsync(new PlayerServerSaveData { data = Convert.ToBase64String(bytes), hash = hash, replaces = stored });
        }
        lastSeenHash = hash;
        if (isOnDisk)
        {
            SaveHashHistory.Add(hash, count);
        }
        return true;
    }

    private static async Task<string> ReadSaveLeaf(DatabaseReference leaf) => MultiplayerController.FirebaseAvailable()
        ? (await leaf.GetAsync()).AsText()
        : throw new DatabaseException(BackendError.Unreachable, "The backend is not available.");
}
