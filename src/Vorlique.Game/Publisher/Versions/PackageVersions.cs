/*
 * Lists the publisher's packages with their versions and passes them to the debug console. Init
 * hands over one row at a time: the package itself with a fixed version and date, then an entry
 * for each type that does its work here. Role reads the version of such an entry from the type's
 * assembly, so only the package lines need editing by hand.
 */
using Vorlique.Game.Ads;
using Vorlique.Services;
using Vorlique.Services.Advertising;
using Vorlique.Services.Native;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>The publisher's packages in this build, each followed by what serves it on a desktop.</summary>
public static class PackageVersions
{
    /// <summary>
    /// The rows are built anew each time this is read. A package that no type serves has a row of
    /// one entry.
    /// </summary>
    private static PackageVersion[][] All =>
    [
        [new("Social Network Package", "1.1.2", new(2022, 3, 22)), Role("Social event recorder", typeof(SocialNetwork))],
        [new("Hosted Analytics Package", "1.1.8", new(2022, 7, 7)), Role("Analytics recorder", typeof(HostedAnalytics))],
        [new("Authentication Package", "1.1.6", new(2022, 7, 7)), Role("Account client", typeof(AccountClient))],
        [new("Crash Report Package", "1.1.5", new(2022, 5, 26)), Role("Crash report file", typeof(CrashReports))],
        [new("Push Messaging Package", "1.1.9", new(2022, 7, 7)), Role("Push registration file", typeof(PushMessaging))],
        [new("Realtime Database Package", "1.1.6", new(2022, 7, 7)), Role("Database client", typeof(DatabaseClient))],
        [new("Mediation Package", "1.1.33", new(2022, 6, 21)), Role("House mediation", typeof(HouseMediation))],
        [new("Attribution Package", "1.0.0", new(2022, 8, 1)), Role("Attribution recorder", typeof(Attribution))],
        [new("Ad Quality Package", "1.1.5", new(2022, 5, 26)), Role("Ad quality recorder", typeof(AdQuality))],
        [
            new("Korv Ads Package", "1.1.45", new(2022, 7, 25)),
            Role("House ad library", typeof(KorvAdsLibrary)),
            Role("House ad player", typeof(HouseAdPlayer)),
        ],
        [new("Korvessa Base Package", "1.3.78", new(2022, 8, 8))],
        [new("Engine Analytics Package", "1.0.1", new(2022, 5, 27)), Role("Game event recorder", typeof(EngineAnalytics))],
    ];

    public static void Init() => Array.ForEach(All, DebugConsole.AddSDKVersion);

    private static PackageVersion Role(string name, Type servedBy) => new(name, servedBy.Assembly.GetName().Version!.ToString(3));
}
