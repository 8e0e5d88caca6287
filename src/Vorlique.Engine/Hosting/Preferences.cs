/*
 * Gives the game typed access to the current runtime's preference file, where each value is a
 * string. Setters change memory only; Runtime.Frame flushes at its end, and Flush does so sooner.
 */
using System.Globalization;

namespace Vorlique.Engine;

/// <summary>Small values kept on this device. Changes reach the disk by the end of the frame.</summary>
public static class Preferences
{
    private static PreferenceFile File => Runtime.Current.Preferences;

    public static bool Has(string key) => File.Read(key) is not null;

    public static string GetString(string key, string fallback = "") => File.Read(key) ?? fallback;

    /// <summary>
    /// Text that is no int, such as "1.5", gives the fallback just as a missing key does.
    /// </summary>
    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(File.Read(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static void SetString(string key, string value) => File.Write(key, value);

    public static void SetInt(string key, int value) => File.Write(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Delete(string key) => File.Write(key, null);

    public static void DeleteAll() => File.Clear();

    public static void Flush() => File.Flush();
}
