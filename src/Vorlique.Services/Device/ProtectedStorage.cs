/*
 * Keeps secrets by key in one JSON file, which each call reads anew through DeviceFiles; an
 * unknown key gives null, and a failed write is only traced.
 */
namespace Vorlique.Services;

/// <summary>The device's store for credentials.</summary>
public static class ProtectedStorage
{
    public const string FileName = "credentials.json";

    public static string? Get(string key) => DeviceFiles.Read<Dictionary<string, string>>(FileName).GetValueOrDefault(key);

    public static void Set(string key, string secret) => DeviceFiles.Change<Dictionary<string, string>>(FileName, all => all[key] = secret);

    public static void Erase(string key) => DeviceFiles.Change<Dictionary<string, string>>(FileName, all => all.Remove(key));
}
