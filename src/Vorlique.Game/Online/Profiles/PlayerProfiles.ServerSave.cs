using System.Security.Cryptography;
using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public static partial class PlayerProfiles
{
    private const int UploadPatienceMilliseconds = 20_000;

    private static int uploads;

    /// <summary>The gate that lets one upload of the save run at a time.</summary>
    private static bool replacing;

    /// <summary>An upload of the save runs, or waits for its turn.</summary>
    public static bool UpdatingPlayerSaveData => uploads > 0;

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
        uploads++;
        try
        {
            return await Polling.Until(() => !replacing, UploadPatienceMilliseconds) && await Replace(target, data);
        }
        finally
        {
            uploads--;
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
            SaveLineage.NoteRead(hash);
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
    /// The server copy, or null when <paramref name="currentSave"/> is known to have grown from it. The caller notes
    /// that the copy is shared once it has been taken.
    /// </summary>
    public static async Task<(Dictionary<string, SaveData> Records, string Hash)?> GetPlayerSaveDataWithHashAsync(
        Dictionary<string, SaveData> currentSave)
    {
        var hash = await GetPlayerServerSaveDataHashAsync();
        if (hash.Length == 0 || SaveLineage.LivesOnIn(currentSave, hash))
        {
            return null;
        }
        if (hash == ComputeHash(GetBytesFromData(currentSave)))
        {
            SaveLineage.NoteShared(hash, SaveLineage.CountIn(currentSave));
            return null;
        }
        return await GetPlayerSaveDataAsync() is { } records ? (records, hash) : null;
    }

    private static async Task<bool> Replace(DatabaseReference target, Dictionary<string, SaveData> data)
    {
        replacing = true;
        try
        {
            var (bytes, count) = (GetBytesFromData(data), SaveLineage.CountIn(data));
            var hash = ComputeHash(bytes);
            var stored = await ReadSaveLeaf(target.Child(nameof(PlayerServerSaveData.hash)));
            if (stored != hash)
            {
                if (SaveLineage.IsNews(stored))
                {
                    return false;
                }
                SaveLineage.NoteSending(hash);
                await target.SetRecordAsync(new PlayerServerSaveData { data = Convert.ToBase64String(bytes), hash = hash, replaces = stored });
            }
            SaveLineage.NoteShared(hash, count);
            return true;
        }
        finally
        {
            replacing = false;
        }
    }

    private static async Task<string> ReadSaveLeaf(DatabaseReference leaf) => MultiplayerController.FirebaseAvailable()
        ? (await leaf.GetAsync()).AsText()
        : throw new DatabaseException(BackendError.Unreachable, "The backend is not available.");
}
