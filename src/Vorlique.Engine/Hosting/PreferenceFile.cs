/*
 * Keeps string preferences in memory and saves them as one JSON object. The first access loads the
 * file; Write and Clear only mark a change, which Flush then puts on disk. A failed save is
 * remembered apart from changes, so only a later change or a flush with retries tries again.
 */
using System.Text.Json;

namespace Vorlique.Engine;

internal sealed class PreferenceFile(string path)
{
    private bool changed;
    private bool failed;

    private Dictionary<string, string> Values => field ??= Load();

    public string? Read(string key) => Values.GetValueOrDefault(key);

    public void Write(string key, string? value)
    {
        // Compared before the store, so writing an equal value causes no save.
        changed |= Read(key) != value;
        if (value is null)
        {
            Values.Remove(key);
        }
        else
        {
            Values[key] = value;
        }
    }

    public void Clear()
    {
        Values.Clear();
        changed = true;
    }

    /// <param name="retries">Also repeats a write that failed, which would be too much for every frame.</param>
    public void Flush(bool retries = false)
    {
        if (!changed && !(retries && failed))
        {
            return;
        }

        changed = failed = false;
        try
        {
            // The text goes to a neighbouring file first, so a write that fails halfway leaves the
            // earlier preferences whole.
            File.WriteAllText(path + ".tmp", JsonSerializer.Serialize(Values));
            File.Move(path + ".tmp", path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            failed = true;
            Log.Warning("The preferences could not be saved.", error);
        }
    }

    private Dictionary<string, string> Load()
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            Log.Warning("The preferences could not be read; the defaults apply.", error);
            return [];
        }
    }
}
