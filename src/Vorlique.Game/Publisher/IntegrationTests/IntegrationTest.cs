/*
 * Runs four checks on a package and turns their results into lines under the test's name.
 * TestIntegration calls the virtual checks in a fixed order, and a subclass overrides those that
 * apply to it, often with HasClasses, ServesAds or Holds. The configuration check may also fill
 * network_ids, which WithIds then adds to its line. An exception from a check is not caught here
 * and reaches the caller.
 */
using Vorlique.Game.Ads;
using Vorlique.Services.Telemetry;
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

/// <summary>A self-check of one package: its code is present, its symbols are set, its configuration is loaded, it has started.</summary>
public class IntegrationTest(string name)
{
    public string name { get; } = name;
    public bool class_not_found { get; init; }
    /// <summary>
    /// Set this before the run if a subclass reads it, as IronSourceTest does to find its needed
    /// symbols.
    /// </summary>
    public IntegrationTestDataRoot integration_data { get; set; } = new();

    protected virtual IEnumerable<string> needed_scripting_symbols => [];

    /// <summary>
    /// The same list as the needed symbols unless overridden, so a missing symbol can show only
    /// where a subclass gives its own list.
    /// </summary>
    protected virtual IEnumerable<string> scripting_define_symbols => needed_scripting_symbols;

    /// <summary>What the check of the configuration found, for display. Keys go in masked.</summary>
    protected List<string> network_ids { get; } = [];

    public virtual List<IntegrationTestResult> TestIntegration()
    {
        if (class_not_found)
        {
            return Headed(name, [Failure("Could not find test class")]);
        }

        // A test can run more than once, and the ids of the last run would otherwise pile up.
        network_ids.Clear();
        // The configuration check is evaluated before WithIds reads the ids that it collects.
        List<IntegrationTestResult> lines =
        [
            Line("Packages", "added", CheckIfPackagesWereAdded()),
            Line("Scripting symbols", "added", CheckIfScriptingSymbolsWereAdded()),
            WithIds(Line("Configs", "loaded", CheckIfConfigsWereLoaded())),
            Line("Packages", "initialised", CheckIfPackagesInitialised()),
        ];
        // Lines with a warning are left out before the heading is made.
        return Headed(name, lines.FindAll(line => line.result != Result.Warning));
    }

    public IEnumerable<IntegrationTestResult> GetScriptingSymbolsResults() =>
        needed_scripting_symbols.Select(symbol => new IntegrationTestResult(symbol, Holds(scripting_define_symbols.Contains(symbol))));

    /// <summary>Looks a class up by its full name, in the game and in its services.</summary>
    internal static Type? FindClass(string fullName) =>
        typeof(IntegrationTest).Assembly.GetType(fullName) ?? typeof(LocalLog).Assembly.GetType(fullName);

    protected static Result Holds(bool condition) => condition ? Result.Succeeded : Result.Failed;

    protected static Result HasClasses(params string[] fullNames)
    {
        // Stops at the first missing name, so the log names one class even if more are absent.
        var missing = Array.Find(fullNames, fullName => FindClass(fullName) is null);
        if (missing is not null)
        {
            Log.Info($"This build has no class {missing}.");
        }

        return Holds(missing is null);
    }

    /// <summary>
    /// The service must be listed under this id and be enabled; an entry without a service object
    /// does not count.
    /// </summary>
    protected static Result ServesAds(int serviceId) =>
        Holds(AdServices.unique_ads.Exists(ad => ad.ad_network_id == serviceId && ad.ad_service?.state == AdService.STATE_ENABLED));

    /// <summary>
    /// The default is success, so a step that a package does not have cannot fail its test.
    /// </summary>
    protected virtual Result CheckIfPackagesWereAdded() => Result.Succeeded;

    protected virtual Result CheckIfScriptingSymbolsWereAdded() => WorstOf([.. GetScriptingSymbolsResults()]);

    protected virtual Result CheckIfConfigsWereLoaded() => Result.Succeeded;

    protected virtual Result CheckIfPackagesInitialised() => Result.Succeeded;

    /// <summary>Lists the keys that are set, masked.</summary>
    protected void ListKeys(params string?[] keys) => network_ids.AddRange(keys.Select(Secrets.Mask).Where(mask => mask != ""));

    /// <summary>
    /// Only Failed adds the "not": "Packages were not added" against "Packages were added".
    /// </summary>
    private static IntegrationTestResult Line(string subject, string done, Result result) =>
        new($"{subject} were {(result == Result.Failed ? "not " : "")}{done}", result);

    private IntegrationTestResult WithIds(IntegrationTestResult line) => network_ids is []
        ? line
        : line with { text = string.Join('\n', [line.text, line.result == Result.Failed ? "Info:" : "Network Ids:", .. network_ids]) };
}
