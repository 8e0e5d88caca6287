/*
 * Chooses one variant for the player and switches it on once the save is available. Enabling an
 * active system hands Assign to FileDatabase, and Assign gets the saved or freshly drawn variant
 * and passes it to InitTestable, which also announces its letter. Two saved records, the test's id
 * and the variant's index, keep the choice the same from run to run.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <summary>Splits players between the variants of one feature. The assignment lives in the save, until the test's id changes.</summary>
public sealed class ABTestSystem(string testId, IReadOnlyList<IABTestable> testables, bool active = true) : MonoSingleton<ABTestSystem>
{
    public const string PREVIOUS_AB_TEST_SAVE_ID = "ABTestID";
    public const string LOCAL_TEST_SAVE_ID = "LocalTestSaveID";

    private readonly SavedRecord<StringSaveData> assignedTest = new(PREVIOUS_AB_TEST_SAVE_ID);
    private readonly SavedRecord<IntSaveData> assignedIndex = new(LOCAL_TEST_SAVE_ID);

    public bool Active => active;

    /// <summary>
    /// Keeps only ASCII letters and digits, in lower case: "Shop Test-2" becomes "shoptest2". A
    /// change of case or punctuation alone therefore does not cause a new draw.
    /// </summary>
    public string ABTestID { get; } = string.Concat(testId.Where(char.IsAsciiLetterOrDigit)).ToLowerInvariant();

    public List<IABTestable> Testables => active ? [.. testables] : [];

    public static string GetLetterFromInt(int value) => value is >= 0 and < 26
        ? ((char)('A' + value)).ToString()
        : throw new ArgumentOutOfRangeException(nameof(value), "[AB TEST SYSTEM] Alphabet ran out of values");

    /// <summary>
    /// The variant must be in Testables: for any other, the index is -1 and GetLetterFromInt throws
    /// after the variant has been switched on. Index 0 is announced as "A".
    /// </summary>
    public void InitTestable(IABTestable testable)
    {
        testable.Init();
        EventManager.ABTestVariantChanged(ABTestID, GetLetterFromInt(Testables.IndexOf(testable)));
    }

    public IABTestable GetRandomIABTestable() => Dice.Pick(testables);

    public IABTestable GetAssignedIABTestable()
    {
        // A new draw happens only without a saved test or under another id. The index is then
        // replaced along with the id, because an old index means nothing in a new test.
        if (!assignedTest.Exists || assignedTest.Data.value != ABTestID)
        {
            assignedTest.Change(record => record.value = ABTestID);
            assignedIndex.Change(record => record.value = Testables.IndexOf(GetRandomIABTestable()));
        }

        // A saved index outside the list gives null here, as 3 does with two variants. The last
        // variant then stands in, and the save keeps its index.
        if (testables.ElementAtOrDefault(assignedIndex.Data.value) is { } assigned)
        {
            return assigned;
        }

        Log.Warning("[AB TEST SYSTEM] Previously saved local AB test ID is greater than count of testables!");
        return testables[^1];
    }

    protected override void OnEnable()
    {
        if (active)
        {
            FileDatabase.WhenLoaded(Assign);
        }
    }

    protected override void OnDisable() => FileDatabase.OnDataLoaded -= Assign;

    private void Assign()
    {
        if (testables.Count < 2)
        {
            Log.Error("[AB TEST SYSTEM] Less than 2 AB test implementations don't make logical sense. Aborting.");
            return;
        }

        InitTestable(GetAssignedIABTestable());
    }
}
