/*
 * Checks backend services that differ only in name, class and symbols, which each concrete test
 * hands to the shared base. The base turns them into the overrides that TestIntegration calls.
 */
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

/// <summary>Checks one of the backend provider's services, all of which one wrapper starts.</summary>
public abstract class BackendServiceTest(string name, string serviceClass, params string[] symbols) : IntegrationTest(name)
{
    protected override IEnumerable<string> needed_scripting_symbols => symbols;

    /// <summary>
    /// Both the wrapper and the service's own class must be found.
    /// </summary>
    protected override Result CheckIfPackagesWereAdded() => HasClasses("Vorlique.Game.Publisher.FirebaseWrapper", serviceClass);

    /// <summary>
    /// One flag answers for the whole group, so these tests pass or fail this step together.
    /// </summary>
    protected override Result CheckIfPackagesInitialised() => Holds(FirebaseWrapper.is_initialized);
}

public sealed class FirebaseAnalyticsTest()
    : BackendServiceTest("Firebase Analytics", "Vorlique.Services.Telemetry.HostedAnalytics", "GEN_FIREBASE_ANALYTICS");

/// <summary>
/// Passes no symbols, so the symbol check has nothing to compare.
/// </summary>
public sealed class FirebaseAuthTest() : BackendServiceTest("Firebase Auth", "Vorlique.Services.AccountClient");

public sealed class FirebaseCrashlyticsTest() : BackendServiceTest("Firebase Crashlytics", "Vorlique.Services.CrashReports");

public sealed class FirebaseMessagingTest()
    : BackendServiceTest("Firebase Messaging", "Vorlique.Services.PushMessaging", "GEN_FIREBASE_MESSAGING");

public sealed class FirebaseRealtimeDatabaseTest() : BackendServiceTest("Firebase Realtime Database", "Vorlique.Services.DatabaseClient");
