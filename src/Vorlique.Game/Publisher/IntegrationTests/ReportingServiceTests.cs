/*
 * Supplies the answers of single services for tests that the data file names by class: whether
 * their classes are in the build, their keys are in AppConfig.settings and their wrappers have
 * started. IntegrationTestController creates such tests by reflection, so each needs a public
 * constructor without parameters, and a renamed class must be renamed in the list too. The checks
 * read the current state at each call, so a wrapper that starts late can pass in a later attempt.
 */
using Vorlique.Services.Telemetry;
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

// These need keys in the configuration, or cannot pass, so the shipped list leaves them off.
public sealed class FacebookTest() : IntegrationTest("Facebook")
{
    protected override Result CheckIfConfigsWereLoaded()
    {
        network_ids.Add(PublisherSettings.SocialNetworkAppId);
        // The pattern is also false while settings is still null.
        return Holds(AppConfig.settings is { fb_app_id: not "" });
    }

    protected override Result CheckIfPackagesInitialised() => Holds(SocialNetwork.IsInitialized);
}

public sealed class SingularTest() : IntegrationTest("Singular")
{
    protected override IEnumerable<string> needed_scripting_symbols => ["GEN_SINGULAR"];

    /// <summary>
    /// The classes are named by text, so the compiler will not notice when one is renamed or moved.
    /// </summary>
    protected override Result CheckIfPackagesWereAdded() =>
        HasClasses("Vorlique.Game.Publisher.SingularWrapper", "Vorlique.Services.Telemetry.Attribution");

    protected override Result CheckIfConfigsWereLoaded()
    {
        ListKeys(AppConfig.settings?.singular_api_key);
        // The secret is checked here too, but only the key is passed to ListKeys.
        return Holds(AppConfig.settings is { singular_api_key: not "", singular_api_secret: not "" });
    }

    protected override Result CheckIfPackagesInitialised() => Holds(SingularWrapper.is_initialized);
}

public sealed class SoomlaTest() : IntegrationTest("Soomla")
{
    protected override IEnumerable<string> needed_scripting_symbols => ["GEN_SOOMLA"];

    protected override Result CheckIfPackagesWereAdded() =>
        HasClasses("Vorlique.Game.Publisher.SoomlaWrapper", "Vorlique.Services.Telemetry.AdQuality");

    protected override Result CheckIfConfigsWereLoaded()
    {
        ListKeys(AppConfig.settings?.soomla_app_key);
        return Holds(AppConfig.settings is { soomla_app_key: not "" });
    }

    protected override Result CheckIfPackagesInitialised() => Holds(SoomlaWrapper.is_initialized);
}

public sealed class EngineAnalyticsTest() : IntegrationTest("Engine Analytics")
{
    protected override IEnumerable<string> needed_scripting_symbols => ["GEN_HAS_ENGINE_ANALYTICS", "GEN_ENGINE_ANALYTICS_PACKAGE"];

    protected override IEnumerable<string> scripting_define_symbols => ["GEN_ENGINE_ANALYTICS_PACKAGE"];

    protected override Result CheckIfPackagesInitialised() => Result.Failed;
}
