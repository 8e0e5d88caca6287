using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <summary>The build settings that say who this app is and where it may report. Nothing is sent to an address that is not set.</summary>
public static class PublisherSettings
{
    public static string BundleId => Read("bundle-id", $"{AppConfig.BUNDLE_ID_WISTREL}.vorlique.free");

    public static string PlatformName => Read("platform-name");

    public static string ProductionAppId => Read("production-app-id", "0");

    public static string SocialNetworkAppId => Read("social-network-app-id", "0");

    /// <summary>The SHA-512 digest of the debug console's password, in hexadecimal. Without one the console cannot be opened.</summary>
    public static string ConsolePasswordDigest => Read("console-password-digest").Trim();

    /// <summary>The base addresses that serve the configuration, in the order they are asked.</summary>
    public static IReadOnlyList<string> ConfigHosts => [BaseAddress("primary-config-host"), BaseAddress("secondary-config-host")];

    public static string ErrorReportAddress => BaseAddress("error-report-address");

    public static string WebAnalyticsAddress => BaseAddress("web-analytics-address");

    /// <summary>The policy page of a publisher account. Without one the built-in policy is shown.</summary>
    public static string PrivacyPolicyAddress(int account) => Read($"privacy-policy-address-{account}");

    private static string BaseAddress(string name) => Read(name).TrimEnd('/') + "/";

    private static string Read(string name, string fallback = "") => GameHost.Current.Setting(name) ?? fallback;
}
