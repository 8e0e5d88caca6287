/*
 * Hands each file operation to FileQueue and keeps its task, with the callback, in a list on the
 * instance. OnFrame takes finished entries from the front of that list, so callbacks come in the
 * order of the requests even across different paths. Attempt turns exceptions into an error
 * result, which lets OnFrame read a task's result without a throw. Without an instance the work
 * still runs, but no callback follows.
 */
using System.Text;
using System.Text.Json;
using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Publisher;

/// <summary>Reads and writes whole text files off the main thread and calls back on it. Written files are owner-only.</summary>
public sealed class FileWrapper : MonoSingleton<FileWrapper>
{
    /// <summary>
    /// The serializer leaves public fields out unless told to include them.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    private readonly List<(Task<FileData> Work, Action<FileData> Report)> pending = [];

    /// <summary>
    /// The error text does not reach the callback, which gets an empty string with any code but
    /// success.
    /// </summary>
    public static void ReadFileAsync(string? path, OnFileReadCallback callback) =>
        Start(path, Read, data => callback(data.code, data.code == FileTaskCode.Success ? data.contents : ""));

    public static void WriteFileAsync(string? path, string contents, OnFileSavedCallback? callback = null) =>
        Start(path, file => Replace(file, contents), data => callback?.Invoke(data.code));

    public static void AppendFileAsync(string? path, string contents, OnFileSavedCallback? callback = null) =>
        Start(path, file => Append(file, contents), data => callback?.Invoke(data.code));

    /// <summary>
    /// The value is serialized on the worker thread, so the caller should leave it unchanged until
    /// the callback. A failure to serialize arrives as the error code.
    /// </summary>
    public static void Serialize(string? path, object value, Action<FileTaskCode>? callback) =>
        Start(path, file => Replace(file, JsonSerializer.Serialize(value, Json)), data => callback?.Invoke(data.code));

    /// <summary>Calls back with null when the file is missing or does not hold a <typeparamref name="T"/>.</summary>
    public static void Deserialize<T>(string? path, Action<T?> callback)
        where T : class
    {
        // Shared between the worker, which sets it, and the callback, which reads it after the
        // task has completed.
        T? value = null;
        Start(path, ReadAndParse, _ => callback(value));

        FileData ReadAndParse(string file)
        {
            var data = Read(file);
            // Text that does not parse throws into Attempt, so value stays null and the callback
            // still comes.
            value = data.code == FileTaskCode.Success ? JsonSerializer.Deserialize<T>(data.contents, Json) : null;
            return data;
        }
    }

    protected override void OnFrame()
    {
        // Stops at the first unfinished entry: a quick read requested after a slow write is
        // reported after it.
        while (pending.Count > 0 && pending[0] is { Work.IsCompleted: true } done)
        {
            // Removed before its callback runs, so new requests made by the callback join a list
            // that no longer holds this entry.
            pending.RemoveAt(0);
            Log.Guard(done.Report, done.Work.Result);
        }
    }

    private static void Start(string? path, Func<string, FileData> operation, Action<FileData> report)
    {
        // Reported at once, inside the caller's own call and not on a later frame.
        if (string.IsNullOrEmpty(path))
        {
            report(new FileData("", "", FileTaskCode.FileNotFound));
            return;
        }

        var work = FileQueue.Enqueue(path, () => Attempt(path, operation));
        instance?.pending.Add((work, report));
    }

    private static FileData Attempt(string path, Func<string, FileData> operation)
    {
        try
        {
            return operation(path);
        }
        catch (Exception error)
        {
            return new FileData(path, error.ToString(), FileTaskCode.Error);
        }
    }

    private static FileData Read(string path) =>
        File.Exists(path) ? new FileData(path, File.ReadAllText(path)) : new FileData(path, "File not found", FileTaskCode.FileNotFound);

    private static FileData Replace(string path, string contents)
    {
        // A missing folder is not created but gives the error code.
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is var folder && !Directory.Exists(folder))
        {
            return new FileData(path, $"There is no folder {folder}.", FileTaskCode.Error);
        }

        PrivateFile.Replace(path, Encoding.UTF8.GetBytes(contents));
        return new FileData(path, contents);
    }

    private static FileData Append(string path, string contents)
    {
        // Creates the file if there is none. The result holds just the added text, not the whole
        // file.
        File.AppendAllText(path, contents);
        return new FileData(path, contents);
    }
}
