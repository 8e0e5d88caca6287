/*
 * Checks that errors in JSON content can be traced and that preferences survive on disk, by
 * writing files into the test's folder and starting further runtimes on it.
 */
namespace Vorlique.Engine.Tests;

public sealed class ContentTests : EngineTest
{
    /// <summary>
    /// The rows hold a value that is no colour, a field that Hat lacks, and a missing Id.
    /// </summary>
    [Theory]
    [InlineData("""[{ "id": 1, "tint": "pink" }]""", "$[0].tint")]
    [InlineData("""[{ "id": 1, "tint": "#FF0000", "colour": 2 }]""", "colour")]
    [InlineData("""[{ "tint": "#FF0000" }]""", "Id")]
    public void AMistakeNamesItsFileAndField(string json, string field)
    {
        File.WriteAllText(Path.Combine(Folder, "hats.json"), json);

        var error = Assert.Throws<ContentException>(() => Content.Read<Hat[]>("hats.json"));

        Assert.StartsWith("hats.json", error.Message, StringComparison.Ordinal);
        Assert.Contains(field, error.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void PreferencesOutliveTheRunAndADamagedFileGivesTheDefaults()
    {
        Preferences.SetInt("votes", -3);
        Frames();
        Start();
        Assert.Equal(-3, Preferences.GetInt("votes"));

        File.WriteAllText(Path.Combine(Folder, "preferences.json"), "{\"vot");
        Start();
        // The default of 7 differs from the stored -3, so the result shows which one was used.
        Assert.Equal(7, Preferences.GetInt("votes", 7));
    }

    private sealed record Hat(int Id, Color Tint);
}
