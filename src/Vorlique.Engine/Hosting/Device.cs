namespace Vorlique.Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    /// <summary>Raised when the host hands the running game a link, which may be any text.</summary>
    public static event Action<string>? LinkActivated
    {
        add => Runtime.Current.LinkActivated += value;
        remove => Runtime.Current.LinkActivated -= value;
    }

    /// <summary>The link that launched the game or last brought it forward.</summary>
    public static string? Link => Runtime.Current.Link;

    /// <summary>The folder for this player's files.</summary>
    public static string DataFolder => Runtime.Current.Settings.DataFolder;

    public static string Clipboard
    {
        get => Runtime.Current.Settings.ReadClipboard();
        set => Runtime.Current.Settings.WriteClipboard(value);
    }

    /// <summary>Opens a web address in the player's browser; anything but http and https is refused.</summary>
    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var url) && url.Scheme is "http" or "https")
        {
            Runtime.Current.Settings.OpenUrl(url);
        }
        else
        {
            Log.Warning($"\"{address}\" is not a web address.");
        }
    }

    public static void Quit() => Runtime.Current.QuitRequested = true;
}
