/*
 * Stores the pairs in a main file, with a temporary and a backup file beside it. A save runs on
 * the queue: it writes the temporary file, reads it back, and only then puts it in the main file's
 * place, with the old main file kept as the backup. Loading takes the first of the three that
 * parses. Both paths share ReadOrReport, which logs damage and sends a limited number of reports.
 */
using System.Text.Json;
using Vorlique.Services.Web;

namespace Vorlique.Game.Publisher;

public static partial class SavedData
{
    public const string SAVED_DATA_FILE = "saved_data.json";
    public const string SAVED_DATA_FILE_TEMP = "saved_data_temp.json";
    public const string SAVED_DATA_FILE_BACKUP = "saved_data_backup.json";
    public const int ERROR_LIMIT = 5;

    /// <summary>
    /// The order decides which copy wins on loading. A sound temporary file left by an interrupted
    /// swap is newer than the backup, so it comes before it.
    /// </summary>
    private static readonly string[] FilesNewestFirst = [SAVED_DATA_FILE, SAVED_DATA_FILE_TEMP, SAVED_DATA_FILE_BACKUP];

    private static int errorCounter;

    /// <summary>Writes pairs in the store's format, at once. The destination is touched only when the text reads back.</summary>
    public static void Export(IDictionary<string, string> pairsToSave, string destination)
    {
        // A fresh name for each export, so two exports cannot write to the same temporary file.
        var temporary = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.json");
        try
        {
            if (WriteAndValidate(temporary, SavedDataParserPairs.Format(pairsToSave)))
            {
                File.Copy(temporary, destination, overwrite: true);
            }
        }
        finally
        {
            // Also runs when the write failed early; deleting a file that does not exist does not
            // throw.
            File.Delete(temporary);
        }
    }

    /// <summary>Deletes the files and forgets the pairs. The mirror in the device preferences stays.</summary>
    public static void Clear()
    {
        // A write still in the queue could otherwise bring the files back after they are deleted.
        FileQueue.WaitUntilEmpty();
        foreach (var name in FilesNewestFirst.Where(name => File.Exists(PathOf(name))))
        {
            Log.Info($"Data cleared from {name}");
            File.Delete(PathOf(name));
        }

        // The dictionary is emptied but not set to null, so a later Init still returns early and
        // loads nothing.
        pairs?.Clear();
    }

    /// <summary>Null when the file is missing, and after an error report when it is damaged.</summary>
    public static SavedDataParserPairs? ReadSavedData(string path) =>
        File.Exists(path) ? ReadOrReport(path, $"SavedData::GetSavedData: Failed To read {path} ") : null;

    private static string PathOf(string name) => Path.Combine(Device.DataFolder, name);

    /// <summary>
    /// Evaluated lazily: a later file is read only if those before it are missing or damaged. When
    /// none can be used the result is an empty dictionary.
    /// </summary>
    private static Dictionary<string, string> ReadNewestSoundFile() =>
        FilesNewestFirst.Select(name => ReadSavedData(PathOf(name))).FirstOrDefault(document => document is not null)?.ToDictionary() ?? [];

    private static void QueueWrite(string text)
    {
        // Read here, on the caller's thread, and handed to the worker as a plain value.
        var folder = Device.DataFolder;
        // The work touches all three files but is queued under the main path alone, so saves run
        // one after another and never share the temporary file.
        FileQueue.Enqueue(PathOf(SAVED_DATA_FILE), () => TryWrite(folder, text));
    }

    private static bool TryWrite(string folder, string text)
    {
        var main = Path.Combine(folder, SAVED_DATA_FILE);
        var temporary = Path.Combine(folder, SAVED_DATA_FILE_TEMP);
        try
        {
            // Text that does not read back ends the save here, with the main and backup files
            // untouched.
            if (!WriteAndValidate(temporary, text))
            {
                return false;
            }

            if (File.Exists(main))
            {
                // Moves the temporary file into place and the old main file to the backup, so no
                // temporary file remains.
                File.Replace(temporary, main, Path.Combine(folder, SAVED_DATA_FILE_BACKUP));
            }
            else
            {
                // With no main file there is nothing to back up. The copy leaves the temporary
                // file as a second sound version.
                File.Copy(temporary, main);
            }

            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning("Failed saving data.", error);
            return false;
        }
    }

    private static bool WriteAndValidate(string path, string text)
    {
        File.WriteAllText(path, SavedDataParserPairs.Pad(text));
        // Reads from the disk again and not from memory, so a file that was cut short or malformed
        // is caught before it replaces a good one.
        return ReadOrReport(path, "SavedData::IsJsonFileValid: ") is not null;
    }

    private static SavedDataParserPairs? ReadOrReport(string path, string reportPrefix)
    {
        try
        {
            return JsonSerializer.Deserialize<SavedDataParserPairs>(File.ReadAllText(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            SendError(reportPrefix + error.Message);
            return null;
        }
    }

    // Also called by the worker that writes the files.
    private static void SendError(string message)
    {
        Log.Warning(message);
        // Atomic because the main thread and the worker may both report. The first five errors of
        // a run are sent, the later ones only logged.
        if (Interlocked.Increment(ref errorCounter) <= ERROR_LIMIT)
        {
            var query = QueryString.Of(
                ("title", "test"),
                ("bundle_id", SystemUtils.GetBundleID()),
                ("param1", "saved_data_error_v2"),
                ("param2", "error_message"),
                ("event_data", message));
            _ = WebRequests.GetAsync($"{PublisherSettings.ErrorReportAddress}v3/insert/temp_event?{query}");
        }
    }
}
