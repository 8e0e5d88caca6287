/*
 * Counts down in OnFrame, and each time the timer runs out Attempt builds the list of tests if
 * there is none yet, runs them and files each outcome in outcomes under its header text. An
 * exception becomes a failed outcome instead of escaping: one from GetTests in Attempt, one from a
 * test in OutcomeOf. The list joins four fixed classes with the enabled entries of the data file,
 * and later attempts use the same test objects again.
 */
using Vorlique.Game.Core;
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

/// <summary>Runs the build's self-checks for the debug console, after pauses that double, until one attempt passes.</summary>
public sealed class IntegrationTestController : MonoSingleton<IntegrationTestController>
{
    private readonly OrderedDictionary<string, List<IntegrationTestResult>> outcomes = [];
    private List<IntegrationTest>? tests;
    /// <summary>
    /// The pause after the current one. The pauses run 5, 10, 20 and 40 seconds, so attempts fall
    /// at about 5, 15, 35 and 75 seconds.
    /// </summary>
    private float nextTimer = 10;

    /// <summary>Seconds until the next attempt.</summary>
    public float timer { get; private set; } = 5;

    public bool all_tests_passed { get; private set; }

    /// <summary>The latest outcome under each header, in the order in which the headers first came.</summary>
    public IReadOnlyList<List<IntegrationTestResult>> Outcomes => outcomes.Values;

    // Where the console cannot be opened, nobody could read the results.
    protected override void OnFirstFrame() => Enabled = DebugConsole.HasPassword;

    protected override void OnFrame()
    {
        if (!all_tests_passed && (timer -= TimeUtils.capped_unscaled_delta_time) < 0)
        {
            (timer, nextTimer) = (nextTimer, nextTimer * 2);
            all_tests_passed = Attempt();
        }
    }

    private static List<IntegrationTest> GetTests()
    {
        if (!Content.Exists(IntegrationTestDataRoot.ContentPath))
        {
            const string Missing = "No test integration data file found!";
            Log.Info(Missing);
            throw new FileNotFoundException(Missing);
        }

        var root = Content.Read<IntegrationTestDataRoot>(IntegrationTestDataRoot.ContentPath);
        List<IntegrationTest> listed =
        [
            new CompliantIntegrationTest(),
            new DefaultPackagesIntegrationTest(),
            new AdNetworkIntegrationTest(),
            new AdvertisingIDIntegrationTest(),
            .. root.data.Where(entry => entry is { enabled: true, test_class: not "" }).Select(entry => Create(entry.test_class)),
        ];
        listed.ForEach(test => test.integration_data = root);
        return listed;
    }

    /// <summary>
    /// An unknown class keeps a place in the list, as a plain test with class_not_found set. A
    /// class that exists but does not derive from IntegrationTest throws, and that costs the whole
    /// list for this attempt.
    /// </summary>
    private static IntegrationTest Create(string className) => IntegrationTest.FindClass(className) switch
    {
        null => new IntegrationTest(className) { class_not_found = true },
        var type when type.IsSubclassOf(typeof(IntegrationTest)) => (IntegrationTest)Activator.CreateInstance(type)!,
        _ => throw new InvalidDataException($"{className} is not a test."),
    };

    private static List<IntegrationTestResult> OutcomeOf(IntegrationTest test)
    {
        try
        {
            return test.TestIntegration();
        }
        catch (Exception error)
        {
            return Headed(test.name == "" ? "Failed test" : test.name, [Failure(error.ToString())]);
        }
    }

    private bool Attempt()
    {
        try
        {
            // A throw leaves tests null, so the next attempt reads the file again.
            tests ??= GetTests();
        }
        catch (Exception error)
        {
            Report(Headed("Could not load the list of tests", [Failure(error.Message)]));
            return false;
        }

        var results = tests.ConvertAll(OutcomeOf);
        results.ForEach(Report);
        Report(Headed("Scripting Define Symbols", [.. tests.SelectMany(test => test.GetScriptingSymbolsResults())]));
        // Only Failed holds back the pass; warnings do not, and the symbols reported above are
        // left out. Index 0 is the header, so a test must not return an empty list.
        return results.TrueForAll(outcome => outcome[0].result != Result.Failed);
    }

    private void Report(List<IntegrationTestResult> outcome) => outcomes[outcome[0].text] = outcome;
}
