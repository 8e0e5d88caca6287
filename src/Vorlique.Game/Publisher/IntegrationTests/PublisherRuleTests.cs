/*
 * Turns the publisher's rules into outcomes that IntegrationTestController collects. The tests
 * compare build parameters, the account, the bundle id or the package's contents with what is
 * allowed, and Headed lifts the worst line into the header. The choice of severity matters: a
 * Failure makes the controller try again later, while a Warning lets the attempt pass. Tests that
 * read integration_data need it set before TestIntegration is called.
 */
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

// The tests that every build runs: the publisher's rules for its accounts.
public sealed class CompliantIntegrationTest() : IntegrationTest("Compliant Test")
{
    public override List<IntegrationTestResult> TestIntegration()
    {
        List<IntegrationTestResult> broken = [];
        var isWistrel = AppConfig.account == AppConfig.ACCOUNT_WISTREL;
        var isKorvessaOnIos = AppConfig.account == AppConfig.ACCOUNT_KORVESSA && AppConfig.platform_name == "ios";
        // IsFirstOn looks only at the first entry with this argument, so a later enabled duplicate
        // does not count, and a missing entry is off. With Pangle on, Korvessa passes on ios and
        // fails on android, while Wistrel passes on both.
        if (integration_data.IsFirstOn("ironsource_mediation_pangle") && !isWistrel && !isKorvessaOnIos)
        {
            broken.Add(Failure("Make sure IS Pangle is only allowed on Wistrel games and Korvessa games for iOS"));
        }

        if (integration_data.IsFirstOn("iron_source_mediation_facebook") && !isWistrel)
        {
            broken.Add(Failure("Make sure IS Facebook is only enabled on Wistrel games"));
        }

        // No broken rule means no lines, and WorstOf gives Succeeded for an empty list.
        return Headed(broken is [] ? "Compliant test passed" : "Compliant test failed", broken);
    }
}

public sealed class DefaultPackagesIntegrationTest() : IntegrationTest("Default Packages Test")
{
    public override List<IntegrationTestResult> TestIntegration()
    {
        List<IntegrationTestResult> lines =
        [
            Line("singular", "Singular", "Singular package is added"),
            Line("firebase_analytics", "Firebase Analytics"),
            Line("engine_analytics", "Engine Analytics"),
            Line("google_analytics", "Google Analytics"),
        ];
        return Headed(WorstOf(lines) == Result.Succeeded ? "All default packages are added" : "Missing some default packages", lines);
    }

    /// <summary>
    /// Any enabled entry is enough here. A missing package is only a Warning and cannot hold back
    /// the controller's pass.
    /// </summary>
    private IntegrationTestResult Line(string argument, string package, string? whenAdded = null) => integration_data.IsAnyOn(argument)
        ? new(whenAdded ?? $"{package} is added", Result.Succeeded)
        : new($"{package} package is not added", Result.Warning);
}

public sealed class AdNetworkIntegrationTest() : IntegrationTest("Ad Networks Test")
{
    public override List<IntegrationTestResult> TestIntegration() =>
        BundleNames(AppConfig.BUNDLE_ID_KORVESSA) || BundleNames(AppConfig.BUNDLE_ID_MOSSWELD)
            ? Headed("Wrong Ad Networks added", [Failure("AppLovin should be disabled on Korvessa games")])
            : Headed("Correct Ad Networks added", []);

    private static bool BundleNames(string prefix) => SystemUtils.GetBundleID().Contains(prefix, StringComparison.Ordinal);
}

/// <summary>The advertising id should be on for the developer's games, and must be off for all others.</summary>
public sealed class AdvertisingIDIntegrationTest() : IntegrationTest("Advertising ID Test")
{
    /// <summary>
    /// The permission line asks the native bridge, which answers false on a platform that does not
    /// implement the call. On ios a Wistrel game therefore gets the AD_ID warning.
    /// </summary>
    public override List<IntegrationTestResult> TestIntegration() => Headed(name,
    [
        Judge(
            integration_data.IsFirstOn("advertising_id"),
            right: "Advertising ID setting is set correctly in Generator settings",
            missing: "It is recommended to enable Advertising ID in Generator settings for Wistrel games",
            forbidden: "Advertising ID setting should be disabled in Generator settings"),
        Judge(
            KorvTools.instance!.ContainsDataInPackage("com.google.android.gms.permission.AD_ID"),
            right: "AD_ID permission is set correctly in Android Manifest settings",
            missing: "It is recommended to add AD_ID permission in Android Manifest for Wistrel games",
            forbidden: "AD_ID permission should not be present in Android Manifest"),
    ]);

    /// <summary>
    /// The setting should be on exactly when the account is Wistrel. Off for Wistrel compares false
    /// with true, skips the middle branch and gives a Warning; on for another account fails.
    /// </summary>
    private static IntegrationTestResult Judge(bool isOn, string right, string missing, string forbidden) =>
        isOn == (AppConfig.account == AppConfig.ACCOUNT_WISTREL) ? new(right, Result.Succeeded)
        : isOn ? Failure(forbidden)
        : new(missing, Result.Warning);
}
