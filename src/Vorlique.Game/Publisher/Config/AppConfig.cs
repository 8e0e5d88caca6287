using System.Text.Json;

namespace Vorlique.Game.Publisher;

/// <summary>The publisher's configuration: from its hosts, else the last good copy, else the built-in one. It is applied once.</summary>
public static partial class AppConfig
{
    public const int STATE_LOADING = 0;
    public const int STATE_LOADED = 1;
    public const int STATE_FAILED = 2;
    public const int STATE_DISABLED = 3;

    public const int ACCOUNT_KORVESSA = 0;
    public const int ACCOUNT_MOSSWELD = 1;
    public const int ACCOUNT_DELLACROW = 2;
    public const int ACCOUNT_WISTREL = 3;

    public const string BUNDLE_ID_KORVESSA = "com.korvessa";
    public const string BUNDLE_ID_MOSSWELD = "com.mossweld";
    public const string BUNDLE_ID_DELLACROW = "com.dellacrow";
    public const string BUNDLE_ID_WISTREL = "com.wistrel";
    public const string BUNDLE_ID_POSTFIX_FREE = ".free";
    public const string BUNDLE_ID_POSTFIX_FULL = ".full";

    public const string PACKAGE_VERSION = "2021-02-25";

    private const string StoreDescriptorFile = "udp.json";

    private static readonly string[] AccountPrefixes = [BUNDLE_ID_KORVESSA, BUNDLE_ID_MOSSWELD, BUNDLE_ID_DELLACROW, BUNDLE_ID_WISTREL];

    private static AppConfigData? document;

    public static int state { get; private set; } = STATE_LOADING;
    public static AppConfigInfo? info => document?.info;
    public static AppConfigSettings? settings => document?.settings;
    public static IReadOnlyList<AppConfigLocation> ads => document?.ads ?? [];
    public static IReadOnlyList<AppConfigAdNetwork> ad_networks => document?.ad_networks ?? [];
    public static string platform_name { get; private set; } = "";
    public static string production_app_id => info?.production_app_id ?? PublisherSettings.ProductionAppId;
    public static string bundle_id_postfix { get; private set; } = BUNDLE_ID_POSTFIX_FREE;
    public static int account { get; private set; }
    public static bool using_embeded_config { get; private set; }

    /// <summary>The settings once the state is <see cref="STATE_LOADED"/>, and null until then.</summary>
    public static AppConfigSettings? LoadedSettings => state == STATE_LOADED ? settings : null;

    public static void Init()
    {
        var bundleId = SystemUtils.GetBundleID();
        platform_name = PlatformUtils.GetCurrentPlatformName();
        var known = Array.FindIndex(AccountPrefixes, prefix => bundleId.StartsWith(prefix, StringComparison.Ordinal));
        account = known < 0 ? ACCOUNT_KORVESSA : known;
        if (bundleId.LastIndexOf('.') is >= 0 and var dot)
        {
            bundle_id_postfix = bundleId[dot..];
            Log.Info($"Bundle ID postfix: {bundle_id_postfix}");
        }

        Request(0);
    }

    /// <summary>Takes the platform name from the descriptor that an alternative store leaves in the data folder.</summary>
    public static void UpdatePlafromNameFromUDP()
    {
        var path = Path.Combine(Device.DataFolder, StoreDescriptorFile);
        var store = File.Exists(path) ? JsonSerializer.Deserialize<UDPData>(File.ReadAllText(path))?.udpStore : null;
        platform_name = store switch
        {
            "UdpSandbox" => "udp",
            "Huawei" or "Tpay" or "OneStore" or "Apptutti" or "Htc" or "XiaomiStore" or "SamsungGalaxyStore" or "QooApp" or "Uptodown"
                or "JioGamesStore" => store.ToLowerInvariant(),
            _ => platform_name,
        };
    }

    /// <summary>Lets the services that wait for the configuration go ahead. The ad-quality start-up decides when.</summary>
    internal static void Release() => state = state == STATE_LOADING ? STATE_LOADED : state;
}

/// <summary>The descriptor of a build that an alternative store distributes.</summary>
public sealed record UDPData(string? key, string? udpStore, string? udpClientId, string? CloudProjectId);
