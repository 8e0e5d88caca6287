/*
 * Grades a few items by hand in the clothes test scene, lets the automation finish, and compares
 * the exported lines with the catalogue ids in ascending order.
 */
using Vorlique.Engine;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class ClothesTestSceneTests
{
    [Fact]
    public void EveryItemIsExportedOnceWithTheGradeItGotLast()
    {
        using var player = Player.Start();
        var ids = player.Get(() => Catalogue.Clothes.Where(item => !item.IsAlternative).Select(item => item.Id).Order().ToList());
        player.Do(() => Scenes.Load("ClothesTestScene"));
        // Grading moves on by one: 7 and 3 lead to the third item, two steps back return to the
        // first, and Ugly replaces its 7 with 0.
        player.Tap("#Grade 7");
        player.Tap("#Grade 3");
        player.Tap("#Previous");
        player.Tap("#Previous");
        player.Tap("#Grade Ugly");
        player.Tap("#Next");
        player.Sees($"3/{ids.Count}");
        player.Tap("#Automate");
        player.Sees("DONE!", seconds: ids.Count);

        var lines = File.ReadAllLines(Path.Combine(player.DataFolder, ClothesTestSceneController.ExportFileName));
        Assert.Equal([$"{ids[0]} 0", $"{ids[1]} 3"], lines[..2]);
        Assert.Equal(ids.Select(id => $"{id}"), lines.Select(line => line.Split(' ')[0]));
    }
}
