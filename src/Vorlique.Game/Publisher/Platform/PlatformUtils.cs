namespace Vorlique.Game.Publisher;

public static class PlatformUtils
{
    /// <summary>The platform that this build reports and loads its configuration for; a build setting.</summary>
    public static string GetCurrentPlatformName(string defaultValue = "android") =>
        PublisherSettings.PlatformName is { Length: > 0 } name ? name : defaultValue;
}
