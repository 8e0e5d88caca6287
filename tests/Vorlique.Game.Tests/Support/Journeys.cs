using Vorlique.Tools;

namespace Vorlique.Game.Tests;

internal static class Journeys
{
    /// <summary>Plays one of the scripts under tests/journeys to its end, and gives its players.</summary>
    public static Cast Play(this Cast cast, string journey)
    {
        using var script = File.OpenText(Path.Combine(AppContext.BaseDirectory, "journeys", $"{journey}.txt"));
        var output = new StringWriter();
        Assert.True(new PlayScript(cast, output).Run(script), output.ToString());
        return cast;
    }
}
