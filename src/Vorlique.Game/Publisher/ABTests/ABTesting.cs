/*
 * Moves from initializing to enabled or disabled, once per install. Init sets the starting state
 * from the saved data, and Update, called repeatedly, waits for AppConfig to release its settings
 * before it draws a test and a variant. The result is stored under three keys, which the
 * properties read back.
 */
namespace Vorlique.Game.Publisher;

/// <summary>Assigns a new install to one of the publisher's configured tests, for good. Web analytics hits carry the assignment.</summary>
public static class ABTesting
{
    public const int STATE_DISABLED = 0;
    public const int STATE_INITIALIZING = 1;
    public const int STATE_ENABLED = 2;

    private const string TestKey = "ab_test_id";
    private const string VariantKey = "ab_test_variant_id";
    private const string ParametersKey = "ab_test_variant_parameters";

    public static int state { get; private set; }
    public static int test_id => SavedData.GetInt(TestKey);
    public static int variant_id => SavedData.GetInt(VariantKey);
    public static string? variant_parameters => SavedData.GetString(ParametersKey, null);

    public static void Init()
    {
        // A saved test id of 0 means that no test was assigned. Outside the first run nothing is
        // drawn, so such an install stays disabled.
        var restored = test_id == 0 ? STATE_DISABLED : STATE_ENABLED;
        state = SavedData.first_run ? STATE_INITIALIZING : restored;
    }

    public static void Update()
    {
        if (state != STATE_INITIALIZING || AppConfig.LoadedSettings is not { } settings)
        {
            return;
        }

        // The draw falls into stacked shares: with tests of 0.5 and 0.25, 0.6 picks the second and
        // 0.8 picks none. No test, or one without variants, disables testing and saves nothing.
        if (settings.ab_tests.Pick(AppConfig.info!.country, Dice.Source.NextDouble()) is not { variants.Count: > 0 } test)
        {
            state = STATE_DISABLED;
            return;
        }

        var variant = Dice.Pick(test.variants);
        SavedData.SetInt(TestKey, test.test_id);
        SavedData.SetInt(VariantKey, variant.variant_id);
        SavedData.SetString(ParametersKey, variant.parameters);
        state = STATE_ENABLED;
        Log.Info($"ABTesting selected test: {test_id}, variant: {variant_id}");
    }
}
