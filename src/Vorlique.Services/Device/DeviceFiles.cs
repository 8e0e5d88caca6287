using System.Diagnostics;
using System.Text.Json;

namespace Vorlique.Services;

/// <summary>The files in which a desktop keeps what a phone would hand to its system services. Only their owner can read them.</summary>
public static class DeviceFiles
{
    private static readonly JsonSerializerOptions Json = new() { WriteIndented = true };

    private static string? folder;

    internal static TimeProvider Time { get; private set; } = TimeProvider.System;

    public static void Open(string dataFolder, TimeProvider time) => (folder, Time) = (dataFolder, time);

    /// <summary>A missing or damaged file reads as empty.</summary>
    internal static T Read<T>(string name) where T : new()
    {
        try
        {
            return File.Exists(PathOf(name)) ? JsonSerializer.Deserialize<T>(File.ReadAllBytes(PathOf(name))) ?? new() : new();
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            Trace.TraceWarning($"{name} could not be read: {error.Message}");
            return new();
        }
    }

    /// <summary>Gives the changed content.</summary>
    internal static T Change<T>(string name, Action<T> change) where T : new()
    {
        var value = Read<T>(name);
        change(value);
        try
        {
            PrivateFile.Replace(PathOf(name), JsonSerializer.SerializeToUtf8Bytes(value, Json));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Trace.TraceWarning($"{name} could not be written: {error.Message}");
        }

        return value;
    }

    private static string PathOf(string name) =>
        Path.Combine(folder ?? throw new InvalidOperationException("The game has not been given a data folder."), name);
}
