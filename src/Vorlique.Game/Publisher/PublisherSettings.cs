using Vorlique.Game.Setup;

namespace Vorlique.Game.Publisher;

/// <summary>The build settings that say who this app is and where it may report. Nothing is sent to an address that is not set.</summary>
public static class PublisherSettings
{
    public static string BundleId => Read("BundleId", $"{AppConfig.BUNDLE_ID_WISTREL}.vorlique.free");

    public static string PlatformName => Read("PlatformName");

    public static string ProductionAppId => Read("ProductionAppId", "0");

    public static string SocialNetworkAppId => Read("SocialNetworkAppId", "0");

    /// <summary>The base addresses that serve the configuration, in the order they are asked.</summary>
    public static IReadOnlyList<string> ConfigHosts => [BaseAddress("PrimaryConfigHost"), BaseAddress("SecondaryConfigHost")];

    public static string ErrorReportAddress => BaseAddress("ErrorReportAddress");

    public static string WebAnalyticsAddress => BaseAddress("WebAnalyticsAddress");

    /// <summary>The policy page of a publisher account. Without one the built-in policy is shown.</summary>
    public static string PrivacyPolicyAddress(int account) => Read($"PrivacyPolicyAddress{account}");

    private static string BaseAddress(string name) => Read(name).TrimEnd('/') + "/";

    private static string Read(string name, string fallback = "") => GameHost.Current.Setting(name) ?? fallback;
}
