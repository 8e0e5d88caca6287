/*
 * Guards the layering of the game's source folders by reading the sources as text. Each file
 * belongs to the area named by its top folder, and Floors ranks the areas from the lowest up. A
 * file may name its own floor or a lower one, either through a namespace or through a member of
 * EventManager, which counts as the area whose file declares it.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Vorlique.Game.Tests.Setup;

public sealed partial class FloorTests
{
    private static readonly string[][] Floors =
    [
        ["Core", "Ui"],
        ["Online", "Publisher", "Ads"],
        ["Wardrobe", "Dressup", "Economy", "Competitions", "Competition", "Map", "Identity"],
        ["Rankings", "Social", "Duels", "Clubs"],
        ["Setup", "Tutorial", "Analytics"],
    ];

    [Fact]
    public void No_area_names_a_higher_one_or_its_events()
    {
        var folder = GameFolder();
        var sources = Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(path => (Path: Path.GetRelativePath(folder, path), Text: File.ReadAllText(path)))
            .Select(file => (file.Path, file.Text, Area: file.Path.Split(Path.DirectorySeparatorChar)[0]))
            .Where(file => file.Area is not ("bin" or "obj"))
            .ToList();
        // EventManager is spread over several areas, so each member is mapped to the folder that
        // declares it. A name declared twice makes ToDictionary throw.
        var hubAreas = sources.Where(file => Path.GetFileName(file.Path).StartsWith("EventManager.", StringComparison.Ordinal))
            .SelectMany(file => Captures(HubDeclaration(), file.Text).Select(member => (member, file.Area)))
            .ToDictionary();

        var upward =
            from file in sources
            from area in Captures(AreaName(), file.Text).Concat(Captures(HubUse(), file.Text).Select(member => hubAreas[member]))
            where FloorOf(area) > FloorOf(file.Area)
            select $"{file.Path} uses {area}";

        // Without this, a pattern that no longer matches would let the test pass unnoticed.
        Assert.NotEmpty(hubAreas);
        Assert.Equal("", string.Join('\n', upward));
    }

    /// <summary>
    /// An area absent from Floors, or listed twice, makes Single throw, so a new folder needs a
    /// floor.
    /// </summary>
    private static int FloorOf(string area) => Floors.Index().Single(floor => floor.Item.Contains(area)).Index;

    private static IEnumerable<string> Captures(Regex pattern, string text) =>
        pattern.Matches(text).Select(match => match.Groups[1].Value).Distinct();

    /// <summary>
    /// The compiler fills in the path of this source file; three steps up from its folder is the
    /// root that holds src.
    /// </summary>
    private static string GameFolder([CallerFilePath] string here = "") =>
        Path.GetFullPath("../../../src/Vorlique.Game", Path.GetDirectoryName(here)!);

    [GeneratedRegex(@"Vorlique\.Game\.(\w+)")]
    private static partial Regex AreaName();

    [GeneratedRegex(@"static (?:void|readonly .*?) (\w+)(?:\(| =)")]
    private static partial Regex HubDeclaration();

    [GeneratedRegex(@"\bEventManager\.(\w+)")]
    private static partial Regex HubUse();
}
